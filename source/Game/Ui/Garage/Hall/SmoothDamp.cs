namespace Overdrift.Game;

/// <summary>A critically damped spring: as fast as can be without swinging over.</summary>
static class SmoothDamp
{
    public static float Step(float value, float wanted, ref float speed, float seconds, float dt)
    {
        float pull = 2 / seconds, decay = MathF.Exp(-pull * dt), way = value - wanted;
        float push = (speed + pull * way) * dt;
        speed = (speed - pull * push) * decay;
        return wanted + (way + push) * decay;
    }
}
