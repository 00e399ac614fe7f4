/*
 * Shows queued news about players one by one. The queue belongs to _ladderProtocalBiz; onUpdate
 * takes an entry from it once the pause is over, and dequeue turns it into coloured text and plays
 * the animation. hide and show stop and resume this without touching the queue.
 */
namespace Overdrift.Game;

/// <summary>The lobby's line of news about other players: one after another, never two at once.</summary>
[View(ViewConstant.ViewId.MARQUEE, Stays = true)]
public sealed class PopMarquee : PopUpBaseView
{
    const string YELLOW = "<color=#ffba00>{0}</color>", BLUE = "<color=#00b4ff>{0}</color>", GREEN = "<color=#89f300>{0}</color>";
    /// <summary>Seconds from one to the next.</summary>
    const float _cd = 8;

    Animator _ani = null!;
    Text _info = null!;
    /// <summary>
    /// Starts full, so the first news need not wait.
    /// </summary>
    float _timer = _cd;
    bool _isCanContinue = true;

    static Queue<MarqueeData> queue => BusinessManager.Instance._ladderProtocalBiz._marqueeQueue;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Marquee/Marquee");
        (_ani, _info) = (_viewObj.Get<Animator>()!, find<Text>("BG/Text"));
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // While hidden the pause stands still too: hidden at 3 seconds, it has 5 left when shown
        // again.
        if (!_isCanContinue) return;
        // Counting stops once 8 is reached, so news that arrives after a long silence is shown in
        // the same update.
        if (_timer < _cd) _timer += Clock.Delta;
        if (queue.Count == 0 || _timer < _cd) return;
        _timer = 0;
        dequeue();
    }

    void dequeue()
    {
        var news = queue.Dequeue();
        // The name comes from a player and goes into rich text, hence Text.Plain before the colour
        // tags are put round it.
        string name = string.Format(BLUE, Text.Plain(news._playerName));
        // An unknown type gives an empty line, but its entry is still used up and the pause
        // begins.
        _info.text = news._marqueeType switch
        {
            MarqueeType.RISE => $"{name}成功晋级{string.Format(YELLOW, gradeOf(news))}",
            MarqueeType.LOGIN => $"{string.Format(YELLOW, gradeOf(news))}{name}玩家登录",
            MarqueeType.BUY => $"玩家{name}购买获得{string.Format(GREEN, BusinessManager.Instance._mountBiz.getCarName((short)news._carId))}",
            _ => "",
        };
        _ani.Play("Marquee");
    }

    /// <summary>A newer server may know grades that this game does not.</summary>
    static string gradeOf(MarqueeData news)
        => DaoManager.Instance._ladderDao._smallMap.ContainsKey(news._grade) ? BusinessManager.Instance._ladderBiz.getGradeDes(news._grade) : "";

    public override void hide()
    {
        base.hide();
        _isCanContinue = false;
    }

    public override void show()
    {
        base.show();
        _isCanContinue = true;
    }
}
