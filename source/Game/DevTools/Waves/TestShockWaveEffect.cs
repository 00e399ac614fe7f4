/*
 * A button press fetches the effect from this node and rewinds the index; OnFrame then walks
 * through transList, one wave at a time.
 */
namespace Overdrift.Game;

/// <summary>Sends a shock wave from each thing of a list, one after another.</summary>
public sealed class TestShockWaveEffect : GuiBehaviour
{
    public List<Node> transList = [];
    public float speed = 2, duration = 2;
    public Camera? camera;
    public ShockWaveEffect? m_effect;
    public bool m_bEffect;
    public int m_index;

    protected override void OnGUI(DebugGui gui)
    {
        if (!gui.Button("test", new(10, 10, 50, 50))) return;
        (m_effect, camera) = (Node.Get<ShockWaveEffect>(), Node.Get<Camera>());
        (m_bEffect, m_index) = (true, 0);
    }

    public override void OnFrame()
    {
        // The next wave waits until the last has ended. Pressing the button meanwhile restarts the
        // list only after that wave.
        if (!m_bEffect || m_effect == null || m_effect.isActive() || m_index >= transList.Count) return;
        m_effect.StartShockWave(transList[m_index].Position, speed, duration);
        m_index++;
    }
}
