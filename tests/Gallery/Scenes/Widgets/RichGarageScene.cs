/*
 * Fills the player's wallet, saves five won parts and then opens the garage, so that it finds both
 * when it is built.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>The real garage, opened by a player who can pay for everything and has won some parts.</summary>
sealed class RichGarageScene : GalleryScene
{
    public override string Topic => Widgets;

    public override void Build() => Launcher.StartLoaded(Furnish);

    static void Furnish()
    {
        var wallet = EntityManager.Instance._userEntity._propMap;
        (wallet[PropType.GOLD], wallet[PropType.DIAMOND], wallet[PropType.MOD]) = (60000, 900, 500);
        // Two parts share the type EMPENNAGE, so one type has a choice of ids; the other three
        // have one each.
        foreach (var (type, id) in ((ModConstant.ModType, short)[])[(ModConstant.ModType.EMPENNAGE, 1), (ModConstant.ModType.EMPENNAGE, 2), (ModConstant.ModType.AIRPOART, 1), (ModConstant.ModType.SPOILER, 2), (ModConstant.ModType.AIRMODEL, 3)])
            BusinessManager.Instance._modBiz.saveMod(type, id);
        // The resource bar is opened only if a view class is registered for its id.
        if (ViewClasses.Ids.Contains(ViewConstant.ViewId.RESOURCE_BAR)) ViewManager.Instance.getView(ViewConstant.ViewId.RESOURCE_BAR);
        ViewManager.Instance.getView(ViewConstant.ViewId.GARAGE);
    }
}
