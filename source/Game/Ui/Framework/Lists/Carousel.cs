namespace Overdrift.Game;

/// <summary>The way on which cards glide past: even in the middle, with a run towards both ends.</summary>
public static class Carousel
{
    const string Keys = "0.000123295,-0.5000317,3.336288,3.336288,10;0.1500003,1.184476E-06,3.336288,1.428553,21;0.8500097,1.000001,1.428553,3.3311,21;1.000133,1.500076,3.3311,3.3311,10";

    /// <summary>From a card's value to its place.</summary>
    public static Curve Way { get; } = new([.. QVParseUtil.parseAnimationCurve(Keys)!.Select(key => new CurveKey(key.time, key.value, key.inTangent, key.outTangent))]);
}
