namespace Overdrift.Game;

/// <summary>What a player does with the controls of a race.</summary>
public interface IRaceLinklayer
{
    void OnClickStartDirft();
    void OnClickEndDirft();
    void OnClickAcc();
    /// <param name="i">1 right, −1 left, anything else straight on.</param>
    void OnClickCarTurn(int i);
    void OnClickPause();
}
