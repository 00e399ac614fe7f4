namespace Overdrift.Game;

/// <summary>Writes down what the player does. As errors, so that it stands out in a device's log.</summary>
public sealed class RaceLinklayer : IRaceLinklayer
{
    public void OnClickStartDirft() => D.e("【按下漂移键】");
    public void OnClickEndDirft() => D.e("【抬起漂移键】");
    public void OnClickAcc() => D.e("【抬起加速键】");
    public void OnClickCarTurn(int i) => D.e(i switch { 1 => "【右转】", -1 => "【左转】", _ => "【不转了】" });
    public void OnClickPause() => D.e("【按下暂停】");
}
