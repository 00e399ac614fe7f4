/*
 * Asks whether to go to the garage for a new car. init takes the car's id from the notification
 * centre. Cancel only closes this window and sends the car event once more, while confirm closes
 * the popups, posts the id again and lets closeFirstView choose the way to the garage by the
 * screen that lies beneath.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>A new car waits in the garage: shall we go and look at it?</summary>
[View(ViewId.RETURN_GARAGE_POPVIEW)]
public sealed class ReturnGarageView : PopUpBaseView
{
    /// <summary>Null when nobody said which car it is.</summary>
    short? _carId;

    static ViewManager views => ViewManager.Instance;
    static NotificationCenter mail => NotificationCenter.getInstance();

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Garage/ReturnGarageView");
        listen("Bg/ConfirmBtn", confirmBtnOnClick);
        listen("Bg/CancelBtn", cancelBtnOnClick);
        hideOrShowWonCar();
        // The cast gives null for a missing message or one that isn't a short, and confirm then
        // posts nothing.
        _carId = mail.recvMessage(Event.GAIN_CAR_RETURANGARAGE) as short?;
    }

    /// <summary>The car on the result of a licence test would be drawn over this.</summary>
    static void hideOrShowWonCar() => EventCenter.Instance.send(ViewId.LICENSE_SETTEL, ViewEventConstant.END_LICENSE_HIDE_CAR);

    void confirmBtnOnClick()
    {
        // Asked before the popups are closed, since the settlement views would no longer be found
        // in the list afterwards.
        bool isRaceOver = views._popUpViewManager._popUp2DViewList.Exists(view => view._viewID is ViewId.ITEM_SETTLE or ViewId.LICENSE_SETTEL or ViewId.RACESETTLE);
        closeAllPopView();
        if (_carId is { } car) mail.postMessage(Event.GAIN_CAR_RETURANGARAGE, car);
        closeFirstView(isRaceOver);
    }

    static void closeAllPopView()
    {
        // Walks a copy from the end backwards, as close may take views out of the list meanwhile.
        foreach (var view in views._popUpViewManager._popUp2DViewList.ToArray().Reverse())
            if (view._viewID is not (ViewId.RESOURCE_BAR or ViewId.MARQUEE)) view.close();
    }

    static void closeFirstView(bool isRaceOver)
    {
        switch (views._firstViewManager._curView?._viewID)
        {
            case ViewId.MAIN:
                MainSceneManager.Current?.changeMainSceneCar(EntityManager.Instance._mountEntity.getLastCar());
                MainSceneManager.Current?.hideOrShowGarage(true);
                views.getView(ViewId.GARAGE, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY));
                break;
            case ViewId.MANY_PEOPLE_RANK:
                LobbyBar.Tell(ViewEventConstant.RES_BAR_LADDER);
                views.getView(ViewId.GARAGE, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LADDER));
                break;
            // The lobby begins in the garage then.
            default:
                // Over any other first view nothing more happens, unless a settlement view was
                // open when confirm was pressed.
                if (!isRaceOver) return;
                views._viewId = ViewId.GARAGE;
                SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
                break;
        }
    }

    void cancelBtnOnClick()
    {
        close();
        hideOrShowWonCar();
    }
}
