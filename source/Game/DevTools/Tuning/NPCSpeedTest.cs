namespace Overdrift.Game;

/// <summary>One car of a running race, as <see cref="NpcSpeed"/> shows it.</summary>
public sealed class NPCSpeedTest
{
    public float _speed, _pr;
    public int _rank;
}
