namespace Overdrift.Game;

/// <summary>How each thing in the wallet is shown, and which car or driver it stands for.</summary>
public sealed class PropDao
{
    public Dictionary<UserConstant.PropType, PropData> _propMap { get; } = [];

    /// <summary>What is said of each car to own besides its driving.</summary>
    public List<OwnCarData> _carList { get; private set; } = [];

    public static List<PropData> Things() => TableFile.Load<PropData>("System/prop_data.qv");

    public void loadPropData()
    {
        foreach (var row in Things()) _propMap.Add(row._id, row);
        _carList = TableFile.Load<OwnCarData>("Car/own_cars.qv");
    }

    /// <summary>The car that a thing in the wallet stands for; null for anything else.</summary>
    public OwnCarData? carOf(UserConstant.PropType type) => _carList.Find(car => car._thing == type);
}
