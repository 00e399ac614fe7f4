/*
 * Shows the track, the fastest time and the drivers of a ladder race while it loads. init takes
 * the race data from the mailbox, fills in the track and deals the drivers to random cards with
 * rising delays. onUpdate then polls the cards until each has turned up.
 */
using System.Globalization;

namespace Overdrift.Game;

/// <summary>The track of a ladder race while it is loaded, and the six cars one after another.</summary>
[View(ViewConstant.ViewId.LADDER_LOADING, Stays = true)]
public sealed class PopLoadingView : RaceLoadingScreen
{
    const string lengtString = "赛道长度:   <color=#ffaa00>{0}</color> ", timeString = "最快纪录:   <color=#ffaa00>{0}</color> ", NoTime = "-- -- --";
    const int Cars = 6;
    const float Apart = 0.5f;

    readonly List<CarLoadingInfo> _carLoadingInfoMap = [];

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/Loading/LadderLoading");
        showTip("BGs/Loading");
        find<Text>("Info/Time").text = string.Format(timeString, fastest());
        // The data must be in the mailbox before the view opens. Without it the tip and the record
        // still show, but no track details are filled in and no cards dealt.
        if (NotificationCenter.getInstance().recvMessage(Event.EVENT_LOADINGINFO) is not RaceDataPVE race) return;
        showTrack(race);
        dealCars(race);
    }

    void showTrack(RaceDataPVE race)
    {
        // For an unknown stage the template's texts and map stay.
        if (BusinessManager.Instance._ladderBiz.getLadderData(race._stageId) is not { } track) return;
        find<Text>("Info/Length").text = string.Format(lengtString, track._length);
        find<Text>("Info/Name").text = track._name;
        find<Image>("Info/Map").Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LEVEL_PIC, track._levelIcon + ".jpg");
    }

    /// <summary>The server says it in whole seconds; anything else is no time.</summary>
    static string fastest()
        => float.TryParse(EntityManager.Instance._ladderEntity._fast, CultureInfo.InvariantCulture, out float seconds) && seconds >= 1
            ? DateTimeUtil.getSecondToFormatTime(seconds, new()) : NoTime;

    /// <summary>Nobody knows beforehand on which card they are.</summary>
    void dealCars(RaceDataPVE race)
    {
        for (int i = 1; i <= Cars; i++)
        {
            var card = new CarLoadingInfo();
            card.init(_viewObj.Need($"Cars/Car{i}")!);
            _carLoadingInfoMap.Add(card);
        }
        // A copy to draw from: onUpdate still needs the full list after drawn cards are removed
        // here.
        var free = _carLoadingInfoMap.ToList();
        // The player comes first and so has delay 0; the fourth driver follows at 3 * 0.5 = 1.5
        // seconds, the sixth at 2.5.
        CarInfo[] drivers = [race._playerInfo, .. race._NPCList];
        // Drivers beyond the sixth get no card, and with fewer than six some cards stay undealt.
        for (int i = 0; i < Math.Min(drivers.Length, Cars); i++)
        {
            int drawn = RandomUtil.getRandomInteger(0, free.Count);
            free[drawn].setInfo(drivers[i], i * Apart);
            // Removing the drawn card keeps two drivers from sharing one.
            free.RemoveAt(drawn);
        }
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // The test itself does the work: it counts down each card's delay once a frame and shows
        // the card when due. Removing it then keeps the animation from starting again.
        _carLoadingInfoMap.RemoveAll(card => card.isIsFinish());
    }
}
