namespace Overdrift.Tools;

/// <summary>One kind of player. Skill is what a better car would have to make up for, in PR.</summary>
public sealed record Player(string Name, float Skill, bool ComesBack = false, int Diamonds = 0)
{
    public static readonly Player[] All =
    [
        new("a beginner in one sitting", -5),
        new("a good driver in one sitting", 20),
        new("ten races a day, with every sign-in", 10, ComesBack: true),
        new("a beginner with a month card from the start", -5, ComesBack: true, Diamonds: 100),
    ];

    const int MostRaces = 200;

    /// <summary>From the first start to the last stage. Driven races take seconds for a career, drawn ones no time.</summary>
    public CareerCurve Play(int seed, bool isDriven = false, int most = MostRaces)
    {
        HeadlessGame.Start();
        RandomUtil.Repeat(seed);
        return new CareerRun(this, isDriven ? new DrivenRaces(this, seed) : new DrawnRaces(this, seed)).Play(most);
    }
}
