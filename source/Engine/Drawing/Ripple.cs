using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A ring that bends the finished picture. Its place is a share of the picture from the top left; the other measures are shares of its height.</summary>
public readonly record struct Ripple(Vector2 Place, float Radius, float Width, float Strength);
