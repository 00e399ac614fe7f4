/*
 * Runs a single ripple: StartShockWave sets its place, pace and end, and OnLateFrame redraws it
 * until the time is up or the component is hidden. A new start replaces a wave that is still
 * running.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>One wave that runs over its camera's picture from a point of the world.</summary>
public sealed class ShockWaveEffect : Component
{
    const float Strength = 0.05f;

    public Vector3 m_pos;
    public bool m_isActive;
    public float speed = 2, size = 0.15f;

    Camera? m_camera;
    float m_time;
    double ends;

    public bool isActive() => m_isActive;

    public void StartShockWave(Vector3 pos, float speed, float duration)
    {
        (m_pos, this.speed, m_time, m_isActive) = (pos, speed, 0, true);
        // The end is fixed in clock time; a higher speed makes the wave wider, not shorter.
        ends = Clock.Now + duration;
    }

    public void StopShockWave()
    {
        m_isActive = false;
        // OnLateFrame leaves the picture alone once the flag is off, so the last ring has to go
        // here.
        m_camera?.Ripples = [];
    }

    public override void OnStart() => m_camera = Node.Get<Camera>();

    public override void OnHidden() => StopShockWave();

    public override void OnLateFrame()
    {
        if (!m_isActive || m_camera == null) return;
        if (Clock.Now >= ends)
        {
            StopShockWave();
            return;
        }
        m_time += Clock.Delta * speed;
        var place = m_camera.ToScreen(m_pos, Screen.Width, Screen.Height);
        // Grows with the square of the time: at size 0.15, m_time 1 gives 0.15 and m_time 2 gives
        // 0.6.
        m_camera.Ripples = place.Z <= 0 ? [] : [new(new(place.X / Screen.Width, place.Y / Screen.Height), size * m_time * m_time, size / 2, Strength)];
    }
}
