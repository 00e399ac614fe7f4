namespace Overdrift.Game;

/// <summary>Lets photos reach the disk before the game ends.</summary>
sealed class PhotoKeeper : Component
{
    public override void OnQuit() => CarImagePool.Instance.Writing.Wait();
}
