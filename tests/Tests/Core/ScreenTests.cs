using System.Reflection;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>
/// Every screen there is, as soon as its class says which it is. What it must be opened with stands on the class too, see
/// <see cref="OpensWithAttribute"/>, and whether the player can leave it, see <see cref="ViewAttribute.Stays"/>.
/// </summary>
public class ScreenTests : LoadedGame
{
    public static TheoryData<ViewId> All => [.. ViewClasses.Ids.Where(id => ViewClasses.ClassOf(id).Assembly == typeof(ViewClasses).Assembly)];

    static Bundle? Needs(Type screen)
    {
        var needs = screen.GetCustomAttributes<OpensWithAttribute>().ToArray();
        return needs.Length == 0 ? null : Bundle.Of([.. needs.Select(need => (need.Key, (object?)(need.Value is Type type ? Make(type) : need.Value)))]);
    }

    static void Press(Key key)
    {
        Input.Press(key);
        Input.Release(key);
        Loop.Run(3);
    }

    static object Make(Type type)
    {
        if (type != typeof(FirRacingViewBase)) return Activator.CreateInstance(type)!;
        ViewManager.Instance.getView(ViewId.RACE);
        return NotificationCenter.getInstance().recvMessage(Event.UI_RACE_POST)!;
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Opens_with_all_that_it_looks_for_and_can_be_left(ViewId id)
    {
        var screen = ViewClasses.ClassOf(id);
        Rules._raceBiz._licenseLevel = 1;   // as after a licence test
        // The full screens of the lobby share its way back.
        if (ViewClasses.Ids.Contains(ViewId.RESOURCE_BAR) && id != ViewId.RESOURCE_BAR) ViewManager.Instance.getView(ViewId.RESOURCE_BAR);
        var before = BackKey.button;
        ViewManager.Instance.getView(id, Needs(screen));
        Assert.True(ViewManager.Instance.hasView(id));
        Loop.RunSeconds(1);
        if (ViewClasses.Stays(id)) return;
        var button = BackKey.button;
        Assert.True(button != null && button != before, $"{screen.Name} has no button named {string.Join(" or ", BackKey.names)} that can be pressed: Escape finds no way out");
        Press(Key.Down);
        Assert.True(Focus.Current is { Reachable: true }, $"{screen.Name} has nothing that arrow keys could choose");
        Press(Key.Escape);
        Loop.RunSeconds(1);
        Assert.NotEqual(button, BackKey.button);
    }
}
