namespace Overdrift.Game;

/// <summary>Design values that races read; <see cref="GhostDataForDesgin.initData"/> fills them at the start.</summary>
public static class GhostData4Des
{
    /// <summary>Races record a ghost instead of being raced.</summary>
    public static bool _isGhost;
    public static bool _isPVPTest;
    public static int _pvpTestLap, stageId;
    public static short _carID;
    public static string _path = "";

    /// <summary>Added to 1 and multiplied with a car row's speed, acceleration, nitro and handling.</summary>
    public static float _maxSpeed, _acc, _nos, _opera;

    /// <summary>The quick-time bar: its speed, where it starts and must end, the pause between two, and when in the race it opens.</summary>
    public static float _speed, _startValue, _finishValue, _qteIntervalTime, _qteTime;
}
