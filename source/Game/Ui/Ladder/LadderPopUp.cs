using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>What the ladder's lobby opens one at a time: it closes the last one with that one's own event, and wakes when one has closed.</summary>
/// <param name="closeEvent">With it the lobby closes this one.</param>
public abstract class LadderPopUp(int closeEvent) : PopUpBaseView
{
    Node? _down;
    Scrollbar? _bar;

    protected void bind(string template, string closeButton)
    {
        bindTarget(template);
        listen(closeButton, close);
    }

    /// <summary>This sign says that there is more below, until the list or text has come to its end.</summary>
    protected void hint(string down, Scrollbar bar) => (_down, _bar) = (_viewObj.Need(down)!, bar);

    public override void onUpdate()
    {
        base.onUpdate();
        if (_down.IsAlive()) setAcitive(_bar!.Value != 0 && _bar.Part < 1);
    }

    void setAcitive(bool isShow)
    {
        if (_down!.Active != isShow) _down.Active = isShow;
    }

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        if (e._eventType == closeEvent) close();
    }

    public override void close()
    {
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_SHOWADD);
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_CLOSE_BLUR);
        base.close();
    }
}
