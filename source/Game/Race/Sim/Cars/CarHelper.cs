/*
 * Holds the node paths by which the building code finds places on a car, and answers questions
 * about the road below it. The rayCastRoad overloads differ in direction: world down, the node's
 * own down, or a given gravity. They start behind the point, against the ray, so that a road
 * surface level with the point is still hit. The world-down ray sets its length by height: from Y
 * 10 it starts at 12, runs 13 units and ends at -1. With gravity the start offset scales with the
 * vector, so only a unit vector gives two units.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Builds cars from their parts, and feels the road under them. The paths are the anatomy that all car models share.</summary>
public static partial class CarHelper
{
    /// <summary>
    /// These paths have different starting points. The WHEEL_ROT and WHEEL_ROLL paths start at the
    /// body node, the others below NAME_STATIC_PART, which CreateShell gives as a name to the
    /// shell's first child. The right front wheel is thus found at
    /// balance/body/model/Anim/Parts/WheelFR. The ROLL paths end in "wheel", the name AddWheels
    /// gives to the fitted model, so the two must change together. A {0} is filled with
    /// string.Format; the tyre marks use 1 to 4.
    /// </summary>
    public const string
        NAME_STATIC_PART = "balance",
        NAME_BODY_BODY = "body",
        NAME_BODY_BASE = "body/model/Anim/Base",
        NAME_BODY_PART = "body/model/Anim/Parts",
        NAME_EFFECTS = "body/model/Anim/Base/Effect",
        WHEEL_SPAREWHEEL = "body/model/Anim/Base/SpareWheel",
        WHEEL_ROT_FL = "model/Anim/Parts/WheelFL",
        WHEEL_ROT_FR = "model/Anim/Parts/WheelFR",
        WHEEL_ROT_BL = "model/Anim/Parts/WheelBL",
        WHEEL_ROT_BR = "model/Anim/Parts/WheelBR",
        WHEEL_ROLL_FL = "model/Anim/Parts/WheelFL/wheel",
        WHEEL_ROLL_FR = "model/Anim/Parts/WheelFR/wheel",
        WHEEL_ROLL_BL = "model/Anim/Parts/WheelBL/wheel",
        WHEEL_ROLL_BR = "model/Anim/Parts/WheelBR/wheel",
        EFFECT_HEADICON = "body/model/Anim/Base/Effect/Headicon",
        EFFECT_NOS = "body/model/Anim/Base/Effect/Nos{0}",
        EFFECT_SMOKE = "body/model/Anim/Base/Effect/Smoke{0}",
        EFFECT_WATER = "body/model/Anim/Base/Effect/Water{0}",
        EFFECT_HUDUN = "body/model/Anim/Base/Effect/HuDun",
        EFFECT_TIREMASK = "body/model/Anim/Base/Effect/WheelEffect/{0}",
        EFFECT_COLLECTITEM = "body/model/Anim/Base/Effect/CollectItem",
        EFFECT_WINDLINE = "body/model/Anim/Base/Effect/WindLine",
        EFFECT_TAILLIGHT_L = "body/model/Anim/Base/Effect/Carlight_L",
        EFFECT_TAILLIGHT_R = "body/model/Anim/Base/Effect/Carlight_R",
        EFFECT_LIGHTTRAIL = "body/model/Anim/Base/Effect/TuoWeiLight{0}",
        EFFECT_SHADOW = "body/model/Anim/Base/Effect/Shadow",
        EFFECT_TAILFIRE = "body/model/Anim/Base/Effect/TailFire{0}",
        EFFECT_CAR_LIGHT = "body/model/Anim/Base/Effect/Light",
        EFFECT_ANGELASYLUM = "body/model/Anim/Base/Effect/AngelAsylum",
        EFFECT_SHIELD = "body/model/Anim/Base/Effect/Shield",
        EFFECT_IMPRISON = "body/model/Anim/Base/Effect/Imprison",
        EFFECT_AIRSHIP = "body/model/Anim/Base/Effect/Airship",
        AIM = "body/model/Anim/Base/Effect/Zhunxing";

    /// <summary>From the car's root.</summary>
    public const string
        ANIMA_TRANS = "balance/body/model/Anim",
        SPOILER = "balance/body/model/Anim/Base/Spoiler",
        EMPENNAGE = "balance/body/model/Anim/Base/Empennage",
        AIRPORT = "balance/body/model/Anim/Base/Airport",
        AIRMODEL = "balance/body/model/Anim/Base/AirModel";

    public const int ID_EFFECT_COLLECTITEM = 1;

    // ---- Road -----------------------------------------------------------------------------------------------------

    const float StartAbove = 2, RoadReach = 100;

    /// <summary>Factors on top speed, acceleration, turning circle and turning time.</summary>
    public static readonly float[] ROAD_NORMALPARA = [1, 1, 1, 1], ROAD_BRICK = [1, 1, 1, 1];

    /// <summary>
    /// Hands out the shared array itself, so a caller that writes to it changes the factors for
    /// every car.
    /// </summary>
    public static float[] getSpeedAddition(int layer) => layer == LayerManager.LAYER_JUMP_BOARD ? ROAD_BRICK : ROAD_NORMALPARA;
    /// <summary>
    /// The shift binds tighter than the &amp;, so this tests the layer's own bit: layer 3 gives 8,
    /// and the result is true if the mask lacks that bit.
    /// </summary>
    public static bool isShowArtRoad(int layer) => (1 << layer & LayerManager.MASK_ROAD_NORMAL) == 0;
    public static bool isShakeRoad(int layer) => isShowArtRoad(layer);

    /// <summary>Straight down, as far as one unit below the world's zero.</summary>
    public static bool rayCastRoad(Vector3 point, out RayHit hit) =>
        CollisionWorld.Ray(point + Vector3.UnitY * StartAbove, -Vector3.UnitY, point.Y + 3, LayerManager.MASK_ALL_ROAD, out hit);

    /// <summary>Along the thing's own down.</summary>
    public static bool rayCastRoad(Node node, out RayHit hit) =>
        CollisionWorld.Ray(node.Position + node.Up * StartAbove, -node.Up, RoadReach, LayerManager.MASK_ALL_ROAD, out hit);

    /// <summary>Along gravity.</summary>
    public static bool rayCastRoad(Vector3 point, out RayHit hit, Vector3 gravity, bool isFly, bool isReverse) =>
        CollisionWorld.Ray(point - gravity * StartAbove, gravity, RoadReach, LayerManager.MASK_ALL_ROAD, out hit);
}
