namespace Overdrift.Game;

/// <summary>
/// The lobby's hall, blurred behind a pop-up; while the picture stands nothing needs to be drawn in 3D.
/// What still comes for a pop-up that was closed meanwhile counts for nothing.
/// </summary>
public sealed class HallBlur(RawImage picture)
{
    /// <summary>Each opening and each closing has its own.</summary>
    int turn;

    public void Open()
    {
        int mine = ++turn;
        ShaderManager.Instance.openGroundGlass(texture => lay(texture, mine), GroundGlassType.GG_3D);
    }

    /// <summary>Without a picture the hall stays as it is.</summary>
    void lay(Texture? texture, int asked)
    {
        if (asked != turn || texture == null || !picture.IsAlive()) return;
        picture.Texture = texture;
        picture.Node.Active = true;
        CoroutineTool.startCoroutine(myHide(asked));
    }

    IEnumerator<object?> myHide(int asked)
    {
        yield return Wait.EndOfFrame;
        if (asked == turn) MainSceneManager.Current?.hideCamera(false);
    }

    /// <summary>May be called again.</summary>
    public void Close()
    {
        turn++;
        MainSceneManager.Current?.hideCamera(true);
        if (!picture.IsAlive()) return;
        picture.Node.Active = false;
        picture.Texture = null;
    }
}
