using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>
/// Stands where the HUD stands and drives the player's car as a decent player does: aims at the road ahead, drifts where
/// steering isn't enough, presses nitro when the way is free. What the race shows is kept to be looked at.
/// </summary>
public sealed class HandView : IFirRacingViewC
{
    const float NearAhead = 10, LookAheadTime = 0.75f, Straight = 2.5f, NeedsDrift = 16, FullNitro = 0.95f;

    CarBase? car;
    float angle;

    /// <summary>Off: nobody touches the wheel, and a test can say what the player does.</summary>
    public bool Drives = true;

    /// <summary>Off: drives like a beginner.</summary>
    public bool UsesNitro = true, Drifts = true;

    /// <summary>Somebody better, who takes the wheel.</summary>
    public Hand? Expert;

    public void OnUpdate()
    {
        if (!Drives || car?.getTarget() is not { Alive: true } body) return;
        if (Expert != null)
        {
            Expert.Look();
            (_carDir, _isDirt, isAcc) = (Expert.Turn, Expert.Brakes, Expert.Burns);
            return;
        }
        float speed = car.getMoveComp()!.getSpeed();
        var place = car.getWpTrack()!.getWP(NearAhead + speed * LookAheadTime, out float rest);
        var way = place._position + place._forward * rest - body.Position;
        angle = MathF.Atan2(Vector3.Dot(way, body.Right), Vector3.Dot(way, body.Forward)) * Maths.Degrees;
        _carDir = MathF.Abs(angle) < Straight ? 0 : MathF.Sign(angle);
        _isDirt = Drifts && MathF.Abs(angle) > NeedsDrift;
        isAcc = UsesNitro && MathF.Abs(angle) < Straight * 2 && car.getNOS() > FullNitro;
        useItemId = useItemId == 0 ? 1 : 0;
    }

    // ---- What the player wants

    public bool _isPause { get; set; }
    public int _carDir { get; set; }
    public bool _isDirt { get; set; }
    public bool isAcc { get; set; }
    public int useItemId { get; set; } = -1;
    public bool isUseSpecialItem { get; set; }
    public bool _isExitGame { get; set; }
    public bool resetDir() => false;

    // ---- What there is to show

    public StageConstant.CompetitionType Type { get; private set; }
    public int Lap { get; private set; }
    public int Rank { get; private set; }
    public float Time { get; private set; }
    public float Distance { get; private set; }
    public bool Destroyed { get; private set; }

    public void init(StageConstant.CompetitionType type) => Type = type;
    public void setCarBaseList(List<CarBase> cars) => car = cars.Find(c => c.isPlayer());
    public void setCircle(int lap) => Lap = lap;
    public void setRank(int rank) => Rank = rank;
    public void setTime(float time) => Time = time;
    public void setDistance(float distance) => Distance = distance;
    public void destroy() => Destroyed = true;

    public void setStageId(byte stageId) { }
    public void setCarList(List<Node?> headIcons, List<CarInfo> infos) { }
    public void setMapInfor(string mapName, Node? player, List<Node?> others) { }
    public void setTotalCircle(int laps) { }
    public void setTotal(int cars) { }
    public void setSpeed(float speed) { }
    public void setNOSBar(float amount) { }
    public void setRemainTime(float time) { }
    public void setFastestap(float time) { }
    public void setIsCollision(bool hit) { }
    public void setRankNameList(List<CarInfo> infos) { }
    public void setRaceProgress(float progress) { }
    public void updateStar(StarCondition[] stars) { }
    public void IsQTE(bool open) { }

    public Dictionary<int, int> itemMap { get; set; } = [];
    public int specialItemId { get; set; }
    public int _specialItemCountDown { get; set; }
    public float _pvpDistance { get; set; }
    public float _qteEffectTime { get; set; }
    public int _qteTimes { get; set; }
}
