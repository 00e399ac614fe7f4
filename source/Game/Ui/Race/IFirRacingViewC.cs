namespace Overdrift.Game;

/// <summary>
/// The only way between a race and its HUD: every frame the race reads what the player wants, every step it tells what
/// there is to show. The HUD posts itself to mailbox <see cref="Event.UI_RACE_POST"/> when it is ready.
/// </summary>
public interface IFirRacingViewC
{
    /// <summary>Every frame, before the race reads anything.</summary>
    void OnUpdate();

    // ---- What the player wants ------------------------------------------------------------------------------------

    bool _isPause { get; }
    /// <summary>−1 left, 0 straight, 1 right.</summary>
    int _carDir { get; }
    /// <summary>Brake or drift held.</summary>
    bool _isDirt { get; }
    /// <summary>True once for each press of the nitro.</summary>
    bool isAcc { get; }
    /// <summary>The item slot pressed, once; −1 for none.</summary>
    int useItemId { get; }
    bool isUseSpecialItem { get; }
    bool _isExitGame { get; set; }
    /// <summary>True once for each press of the reset.</summary>
    bool resetDir();

    // ---- What there is to show ------------------------------------------------------------------------------------

    void setStageId(byte stageId);
    void init(StageConstant.CompetitionType type);
    void startGame();
    void onReceiveEvent(object sender, ViewEvent e);
    void setCarList(List<Node?> headIcons, List<CarInfo> infos);
    void setCarBaseList(List<CarBase> cars);
    void setMapInfor(string mapName, Node? player, List<Node?> others);
    void setTotalCircle(int laps);
    void setTotal(int cars);
    void setTime(float time);
    void setCircle(int lap);
    void setSpeed(float speed);
    void setRank(int rank);
    void setNOSBar(float amount);
    void setRemainTime(float time);
    void setDistance(float distance);
    void setFastestap(float time);
    void setIsCollision(bool hit);
    void setRankNameList(List<CarInfo> infos);
    void setRaceProgress(float progress);
    void updateStar(StarCondition[] stars);

    /// <summary>Slot → item id, −1 for an empty slot.</summary>
    Dictionary<int, int> itemMap { get; set; }
    int specialItemId { set; }
    int _specialItemCountDown { get; set; }
    float _pvpDistance { get; set; }

    // ---- Quick-time bar -------------------------------------------------------------------------------------------

    void IsQTE(bool open);
    float _qteEffectTime { get; set; }
    int _qteTimes { get; set; }

    /// <summary>The race is being torn down: nothing is heard any more.</summary>
    void destroy();
    /// <summary>The widgets go, and take their nodes along.</summary>
    void onDestroy();
}
