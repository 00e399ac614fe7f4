namespace Overdrift.Engine;

/// <summary>Which layers feel each other when things touch.</summary>
static class LayerRules
{
    /// <summary>On show only: nothing bumps into these.</summary>
    static readonly int untouchable = Layers.Mask("UI", "PhotoCar", "ShowCar", "FinishCar", "Sky", "Effect");
    /// <summary>What is stunned or a ghost passes through everything but walls.</summary>
    static readonly int ghostly = Layers.Mask("NoPhysics"), solid = Layers.Mask("Wall");

    public static bool Meet(Node one, Node other)
    {
        int a = 1 << one.Layer, b = 1 << other.Layer;
        if (((a | b) & untouchable) != 0) return false;
        return ((a | b) & ghostly) == 0 || ((a | b) & solid) != 0;
    }
}
