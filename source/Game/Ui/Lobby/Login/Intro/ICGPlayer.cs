namespace Overdrift.Game;

/// <summary>Plays the intro, whatever it is made of.</summary>
public interface ICGPlayer
{
    void playCG();
    void stopCG();
    void pauseCG();
    void playFinshCallback();
    void setDelegate(CGView.PlayerHandler handler);
}
