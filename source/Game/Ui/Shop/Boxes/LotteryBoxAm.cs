namespace Overdrift.Game;

/// <summary>Hears when the parts box flies open, and when its prize is to be seen.</summary>
public interface ILotteryBoxAm
{
    void lotteryAmCallBack();
    void setDelete(OpenBoxView.LotteryAmHandler opened);
    void awardShowCallBack();
    void setAwardDelete(OpenBoxView.LotteryAmHandler shown);
}

/// <summary>Lies on the box's model and passes on what its clip tells.</summary>
public sealed class LotteryBoxAm : Component, ILotteryBoxAm
{
    OpenBoxView.LotteryAmHandler? delete, awardDelete;

    public override void OnStart() => Node.Get<Animator>()!.Reached += what =>
    {
        if (what == nameof(lotteryAmCallBack)) lotteryAmCallBack();
        else if (what == nameof(awardShowCallBack)) awardShowCallBack();
    };

    public void lotteryAmCallBack() => delete?.Invoke();
    public void setDelete(OpenBoxView.LotteryAmHandler opened) => delete = opened;
    public void awardShowCallBack() => awardDelete?.Invoke();
    public void setAwardDelete(OpenBoxView.LotteryAmHandler shown) => awardDelete = shown;
}
