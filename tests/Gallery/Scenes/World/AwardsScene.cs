/*
 * Shows the award pop-up with one set of prizes after another. OnStart prepares the main scene and
 * shows the first set, and each press of the right key makes show close what is open and bring the
 * next.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>What players win, one after another: right brings the next, the button takes it.</summary>
sealed class AwardsScene : GalleryScene
{
    public override string Topic => World;

    public override void Build() => Launcher.StartLoaded(static () => new Node("Awards").Add<AwardShow>());
}

/// <summary>Opens the award pop-up with all kinds of things.</summary>
public sealed class AwardShow : Component
{
    /// <summary>
    /// Kind chooses the flag that show puts into the bundle. Part types are cast to PropType so
    /// that they fit the same dictionary.
    /// </summary>
    static readonly (string Kind, Dictionary<PropType, int> Things)[] shows =
    [
        ("", new() { [PropType.CAR_GTR] = 1 }),
        ("", new() { [PropType.GOLD] = 500 }),
        ("", new() { [PropType.CAR_BJD] = 1, [PropType.GOLD] = 3000, [PropType.MOD] = 150 }),
        ("", new() { [PropType.GOLD] = 500, [PropType.DIAMOND] = 20, [PropType.MOD] = 30, [PropType.EXTRACT_SCROLL] = 2 }),
        ("", new() { [PropType.ROLE_GIRL] = 1 }),
        ("", new() { [PropType.CAR_SCROLL] = 1 }),
        ("isMod", new() { [(PropType)ModConstant.ModType.EMPENNAGE] = 2, [(PropType)ModConstant.ModType.WHEEL] = 3 }),
        ("isAchievemetn", new() { [PropType.GOLD] = 800, [PropType.DIAMOND] = 5 }),
    ];

    int next;

    public override void OnStart()
    {
        MainSceneManager.Create();
        // Given before the first show, so the player already owns a scroll when that prize comes
        // up.
        EntityManager.Instance._userEntity._propMap[PropType.CAR_SCROLL] = 1;
        show();
    }

    void show()
    {
        ViewManager.Instance._popUpViewManager.closeAll();
        // The remainder starts over after the last of the eight sets.
        var (kind, things) = shows[next++ % shows.Length];
        var bundle = Bundle.Of((Bundle.defaultKey, things));
        // An empty kind still sends isMod as false, while an achievement sends only its own flag
        // and leaves isMod out.
        if (kind != "isAchievemetn") bundle.PutBoolean("isMod", kind == "isMod");
        else bundle.PutBoolean(kind, true);
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, bundle);
    }

    public override void OnFrame()
    {
        if (Input.WasPressed(Key.Right)) show();
    }
}
