namespace Overdrift.Game;

/// <summary>A driving test begins with a car that drives itself: counts down to the moment in which the player takes the wheel.</summary>
sealed class TakeOverSign(Node sign)
{
    const float StaysFor = 1.5f;
    const int Sun = 0xFFC21A;

    readonly Just4Test? race = Scenes.FindAll<Just4Test>().FirstOrDefault();
    readonly Text text = sign.Need("Text")!.Get<Text>()!;
    int counted;
    double end;

    /// <summary>False when all is said.</summary>
    public bool update()
    {
        if (race is not { IsRacing: true, controller: RaceControllerLiscense test }) return race != null;
        if (test._isGameEnd != 0 || end > 0 && Clock.Now > end) return sign.Active = false;
        if (end > 0 || test._eclipseTime < TipDistanceOfTheFrontCat.GoShownFor) return true;
        int left = (int)MathF.Ceiling(test.SelfDrivingLeft);
        if (left != counted) count(left);
        return true;
    }

    void count(int left)
    {
        // The result, which waits hidden, lends its place.
        sign.Parent!.Active = sign.Active = true;
        counted = left;
        text.text = left > 0 ? $"考官陪你起步，{left} 秒后你来开" : "方向盘交给你了！";
        if (left > 0) return;
        (text.Color, end) = (Colors.Hex(Sun), Clock.Now + StaysFor);
        AudioManager.Instance.play(AudioManager.SOUND_COUNTDOWN_1);
    }
}
