namespace Overdrift.Game;

/// <summary>An amount that runs up from nothing when it is won: "x1178".</summary>
public sealed class CountUp : Component
{
    const float Time = 0.6f;

    Routine? running;

    /// <summary>What it counts to, and says at the end.</summary>
    public int Amount { get; private set; }

    public void Show(int amount, float delay = 0)
    {
        running?.Stop();
        Amount = amount;
        write(0);
        running = Tween.Count(this, Time, 0, amount, write, delay);
    }

    /// <summary>Whoever leaves early has seen what was won.</summary>
    public void Finish()
    {
        running?.Stop();
        write(Amount);
    }

    void write(int amount)
    {
        string text = $"x{amount}";
        if (Node.Get<DigitText>() is { } digits) digits.text = text;
        else if (Node.Get<Text>() is { } letters) letters.text = text;
    }
}
