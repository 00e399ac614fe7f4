/*
 * Checks the ways in which parts of the game talk to each other. A Bundle carries typed values by
 * key. The EventCenter calls the handlers of a view id at once, or when a delay has run down
 * through update. The NotificationCenter calls listeners by number until one returns true, and
 * also keeps posted messages until someone takes them. Both centres are shared instances, and the
 * tests note the calls in heard to compare their order.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

public class EventTests : Fresh
{
    readonly List<string> heard = [];

    [Fact]
    public void A_bundle_gives_back_exactly_what_was_put()
    {
        var bundle = new Bundle();
        bundle.PutInt("a", 1);
        bundle.PutShort("short", 5);
        bundle.PutObject(null);
        bundle.PutObject("bytes", new byte[] { 1 });
        Assert.Throws<ArgumentException>(() => bundle.PutInt("a", 2));
        Assert.Throws<ArgumentException>(() => bundle.PutObject(this));
        Assert.Throws<KeyNotFoundException>(() => bundle.GetInt("missing"));
        Assert.Equal(1, bundle.GetInt("a"));
        // A value of another type is not converted: the caller gets the default, while a missing
        // key without one throws.
        Assert.Equal((0, 7, 0L), (bundle.GetInt("short"), bundle.GetInt("short", 7), bundle.GetLong("a")));
        Assert.True(bundle.ContainsKey(Bundle.defaultKey) && bundle.GetBoolean(Bundle.defaultKey, true));
        Assert.Equal(("d", null), (bundle.GetString("a", "d"), bundle.GetString("a")));
        Assert.Single(bundle.GetByteArray("bytes")!);
    }

    [Fact]
    public void View_events_reach_all_handlers_of_their_id_in_order()
    {
        var center = EventCenter.Instance;
        // The inner send runs to its end before the outer one goes on, so Second hears 2 before 1.
        void First(ViewEvent e) { heard.Add("first"); if (e._eventType == 1) center.send(new(ViewId.MAIN, 2)); }
        void Second(ViewEvent e) => heard.Add($"second {e._eventType}");
        Assert.False(center.unregEvent(ViewId.MAIN, First));
        center.regEvent(ViewId.MAIN, First);
        center.regEvent(ViewId.MAIN, Second);
        center.send(null);
        center.send(new(ViewId.GARAGE, 1));
        center.send(new(ViewId.MAIN, 1));
        Assert.Equal(["first", "first", "second 2", "second 1"], heard);
        // Removing Second twice gives true both times, while the id without any handler gave false
        // above. The answer does not prove that the handler was registered.
        Assert.True(center.unregEvent(ViewId.MAIN, First) && center.unregEvent(ViewId.MAIN, Second) && center.unregEvent(ViewId.MAIN, Second));
        center.send(new(ViewId.MAIN, 3));
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void Delayed_events_come_in_a_later_countdown_the_newest_first()
    {
        var center = EventCenter.Instance;
        center.regEvent(ViewId.MAIN, e =>
        {
            heard.Add(e._eventType.ToString());
            if (e._eventType == 3) center.delaySend(new(ViewId.MAIN, 4), 0);
        });
        center.delaySend(new(ViewId.MAIN, 1), 0.5f);
        center.delaySend(new(ViewId.MAIN, 2), 0.5f);
        center.update(0.2f);
        center.update(0.2f);
        Assert.Empty(heard);
        center.update(0.2f);
        Assert.Equal(["2", "1"], heard);
        // A delay of 0 still needs an update in which time passes: update(0) sends nothing.
        center.delaySend(new(ViewId.MAIN, 3), 0);
        center.update(0);
        Assert.Equal(2, heard.Count);
        center.update(0.01f);
        Assert.Equal("3", heard[^1]);
        center.update(0.01f);
        // Event 4 was put in while 3 was being delivered, so it waits for the following update.
        Assert.Equal("4", heard[^1]);
    }

    [Fact]
    public void A_receiver_that_fails_gets_a_delayed_event_only_once()
    {
        int calls = 0;
        EventCenter.Instance.regEvent(ViewId.MAIN, _ => { calls++; throw new InvalidOperationException(); });
        EventCenter.Instance.delaySend(new(ViewId.MAIN, 1), 0);
        Assert.Throws<InvalidOperationException>(() => EventCenter.Instance.update(1));
        // The failed event has already left the queue, so this update calls nobody.
        EventCenter.Instance.update(1);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void Notifications_stop_at_the_first_true()
    {
        var center = NotificationCenter.getInstance();
        NotificationCenter.func_notify Listener(string name, bool answer) => (_, payload) => { heard.Add(name + payload); return answer; };
        var (a, b, c) = (Listener("a", false), Listener("b", true), Listener("c", false));
        Assert.False(center.notify(13, 1));
        Assert.True(center.regNotify(13, a) && center.regNotify(13, b) && center.regNotify(13, c));
        Assert.False(center.regNotify(13, a));
        Assert.True(center.notify(13, 1));
        // The true of b ends the delivery before c is reached.
        Assert.Equal(["a1", "b1"], heard);
        Assert.True(center.unregNotify(13, b));
        center.notify(13, 2);
        Assert.Equal(["a1", "b1", "a2", "c2"], heard);
    }

    [Fact]
    public void Listeners_may_add_remove_and_fail_during_a_delivery()
    {
        Log.Strict = false;
        var center = NotificationCenter.getInstance();
        bool late(int id, object? payload) { heard.Add("late"); return false; }
        bool once(int id, object? payload)
        {
            heard.Add("once");
            // During a delivery the removal is put off and answered with false; it takes effect
            // once the outermost delivery is over.
            Assert.False(center.unregNotify(13, once));
            // Removed and then added, so the later wish must win: late is heard from the next
            // delivery on.
            center.unregNotify(13, late);
            center.regNotify(13, late);
            center.notify(13, null);
            return false;
        }
        bool fails(int id, object? payload) => throw new InvalidOperationException();
        // The inner delivery must not open the gate for the outer one.
        center.regNotify(13, (_, _) => heard.Count > 3);
        // Registered behind the listener that returns true once four calls are noted, which keeps
        // the nested deliveries from going on without end.
        center.regNotify(13, once);
        center.notify(13, null);
        Assert.Contains("once", heard);
        heard.Clear();
        center.notify(13, null);
        Assert.Equal(["late"], heard);

        center.regNotify(14, fails);
        Assert.Throws<InvalidOperationException>(() => center.notify(14, null));
        // True means removed at once, so the exception has not left the centre in the middle of a
        // delivery.
        Assert.True(center.unregNotify(14, fails));
    }

    [Fact]
    public void The_mailbox_hands_over_once_in_order_and_never_grows_for_ever()
    {
        var center = NotificationCenter.getInstance();
        center.postMessage(11, "a");
        center.postMessage(12, "other");
        center.postMessage(11, "b");
        Assert.Equal(["a", "b", null], new[] { center.recvMessage(11), center.recvMessage(11), center.recvMessage(11) });
        for (int i = 0; i < 1000; i++) center.postMessage(14, i);
        int left = 0;
        while (center.recvMessage(14) != null) left++;
        // Old messages are dropped per id: a thousand posts leave at most a hundred, and the one
        // waiting under 12 survives.
        Assert.InRange(left, 1, 100);
        Assert.Equal("other", center.recvMessage(12));
    }
}
