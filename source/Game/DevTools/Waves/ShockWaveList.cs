using System.Numerics;

namespace Overdrift.Game;

/// <summary>The ripples that one picture can show; a new one takes the place of the oldest.</summary>
public sealed class ShockWaveList : List<ShockWaveSource>
{
    public const int MAX_SHOCK_WAVE = 4;
    public const float MAX_ELAPSED = 2;

    public ShockWaveList()
    {
        for (int i = 0; i < MAX_SHOCK_WAVE; i++) Add(new());
    }

    public void AddNew(Vector3 pos) => (Find(static wave => !wave.active) ?? this.MaxBy(static wave => wave.t)!).Enable(pos);

    public void Update(float dt)
    {
        foreach (var wave in this)
            if (wave.active && (wave.t += dt) > MAX_ELAPSED) (wave.active, wave.t) = (false, 0);
    }
}
