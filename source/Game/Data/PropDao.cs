namespace Overdrift.Game;

/// <summary>How each thing in the wallet is shown, and which car or driver it stands for.</summary>
public sealed class PropDao
{
    public Dictionary<UserConstant.PropType, PropData> _propMap { get; } = [];

    public bool isCar(UserConstant.PropType type) => _propMap.GetValueOrDefault(type)?._kind == PropKind.CAR;

    public void loadPropData()
    {
        foreach (var row in TableFile.Load<PropData>("System/prop_data.qv")) _propMap.Add(row._id, row);
    }
}
