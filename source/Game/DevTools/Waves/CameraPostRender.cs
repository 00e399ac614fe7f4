/*
 * Draws the waves of a ShockWaveList as rings on the camera of its node. startShockWave only
 * records a place; OnLateFrame ages the waves, turns the active ones into rings and replaces the
 * camera's whole set.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Up to four ripples at once over its camera's picture, smaller the farther away they are.</summary>
public sealed class CameraPostRender : Component
{
    const float ShockSpeed = 0.4f, WaveWidth = 0.008f, WaveIntensity = 0.25f, DistanceEffect = 0.2f;

    public Camera? cam;
    public ShockWaveList swList = [];
    public bool bActive;

    public override void OnStart()
    {
        D.i(swList.Count);
        cam = Node.Get<Camera>();
    }

    public void startShockWave(Vector3 pos) => swList.AddNew(pos);

    public override void OnHidden() => cam?.Ripples = [];

    public override void OnLateFrame()
    {
        if (cam == null) return;
        // Ageing comes first, so that a wave that ends in this frame is no longer drawn.
        swList.Update(Clock.Delta);
        bActive = swList.Exists(static wave => wave.active);
        cam.Ripples = bActive ? [.. swList.Where(static wave => wave.active).Select(Ring)] : [];
    }

    Ripple Ring(ShockWaveSource wave)
    {
        var place = cam!.ToScreen(wave.pos, Screen.Width, Screen.Height);
        // A place behind the camera has no point on the screen, so its ring is left at default
        // values.
        if (place.Z <= 0) return default;
        // Share of the picture's height that one metre takes there.
        float metre = 1 / (place.Z * 2 * MathF.Tan(cam.FieldOfView / Maths.Degrees / 2)), near = MathF.Min(MathF.Sqrt(metre / DistanceEffect), 1);
        // Fades from 1 to 0 over the wave's life: after 0.5 of 2 seconds, 0.75 is left.
        float left = 1 - wave.t / ShockWaveList.MAX_ELAPSED;
        return new(new(place.X / Screen.Width, place.Y / Screen.Height), ShockSpeed * wave.t * near, WaveWidth * (1 + near), WaveIntensity * WaveWidth * 10 * left);
    }
}
