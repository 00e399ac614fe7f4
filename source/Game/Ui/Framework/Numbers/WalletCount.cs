namespace Overdrift.Game;

/// <summary>Put it on a text: it shows how much the player has of something, and runs to the new amount when that changes.</summary>
public sealed class WalletCount : Component
{
    const float Time = 0.6f;

    Routine? running;
    int shown, goal;

    public UserConstant.PropType Of { get; set; } = UserConstant.PropType.GOLD;

    int amount => EntityManager.Instance._userEntity?._propMap[Of] ?? 0;

    public override void OnShown()
    {
        running?.Stop();
        goal = amount;
        write(goal);
    }

    public override void OnFrame()
    {
        if (amount == goal) return;
        running?.Stop();
        running = Tween.Count(this, Time, shown, goal = amount, write, unscaled: true);
    }

    void write(int count)
    {
        shown = count;
        if (Node.Get<Text>() is { } text) text.text = Amount.Of(count);
    }
}
