namespace Overdrift.Game;

/// <summary>The first driving lessons have no menu, as there is enough to look at. Escape asks whether the player has had enough of them.</summary>
public sealed partial class GuideProcess
{
    const string Enough = "不上驾驶课了？直接去大厅也行，老秦不记仇。";

    bool isAsking;

    void offerWayOut()
    {
        bool escapes = Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.Start);
        if (isAsking)
        {
            isAsking = CommonViewManager.Instance.PopNode.Children.Count > 0;
            if (!isAsking) remuse();
            else if (escapes || Input.WasPressed(PadButton.East)) BackKey.goBack();
        }
        else if (escapes && !isPause && state._gameState == RaceControllerBase.GAMESTATE.RACING && BusinessManager.Instance._raceBiz.Kind.IsLesson)
        {
            stopRace();
            isAsking = true;
            CommonViewManager.Instance.showPopBoxView(Enough, leaveSchool);
            CommonViewManager.Instance._popBoxView!.setButtonTexts("去大厅", "接着学");
        }
    }

    static void leaveSchool()
    {
        state._unfinish.Clear();
        state.save();
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
    }
}
