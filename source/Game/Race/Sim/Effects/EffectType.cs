namespace Overdrift.Game;

/// <summary>The effects of a car; each value is also its bit in the car's art state.</summary>
public enum EffectType
{
    Nos = 1,
    TireMask = 2,
    Smoke = 4,
    Spark = 8,
    Explode = 32,
    NosWindLine = 64,
    Disturb = 512,
    Aiming = 1024,
    Locked = 2048,
    TipArrow = 4096,
    Taillight = 8192,
    LightTrail = 16384,
    CollisionEffect = 32768,
    VintageScreen = 65536,
    NosWindLineByCam = 131072,
    NosRadialBlur = 262144,
    TailFire = 524288,
    Shelter = 1048576,
    AirShip = 2097152,
    Imprison = 4194304,
    Protect = 8388608,
    BlueFire = 16777216,
    Ghost = 33554432,
    Rage = 67108864,
    Light = 134217728,
}

/// <summary>How an effect ends: its last particles fly on, or all is gone at once.</summary>
public enum ArtPlayMode { Normal, Immediately }

/// <summary>What is under a car's wheels, for effects that look different on it.</summary>
public enum RoadType { Normal, Sand, Water, Board, Brick, SandNoEffect, Grass }
