namespace Overdrift.Game;

/// <summary>A score as stars: up to three within a tier, the crown for the top.</summary>
static class LadderStars
{
    const int Crown = 4;

    /// <param name="row">Has the stars 1 to 3 and, as 4, the crown.</param>
    public static void Show(Node row, int score)
    {
        int stars = BusinessManager.Instance._ladderBiz.getStar(score);
        for (int star = 1; star <= Crown; star++) row.Need($"{star}")!.Active = stars == 0 ? star == Crown : star <= stars;
    }
}
