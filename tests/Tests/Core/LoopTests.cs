/*
 * Checks the frame loop and what hangs on it: loop objects, coroutines, node binding, singletons,
 * queued actions and worker threads. The constructor gives MainLoop a host component before each
 * test. A test then drives passes by hand through gameUpdate, or whole frames through Loop.Run.
 * Objects, routines and actions append words to one shared log, so comparing that list checks what
 * ran and in which order.
 */
using ThreadPool = Overdrift.Game.ThreadPool;

namespace Overdrift.Tests;

public class LoopTests : Fresh
{
    sealed class Host : Component;

    /// <summary>
    /// Creating one is enough to join the loop, which is why tests can discard the instance. The
    /// name is logged before onTick runs, so an object whose callback throws still leaves its mark.
    /// </summary>
    sealed class Ticked(string name, List<string> log, Action? onTick = null) : LoopBaseObject
    {
        public override void onStart() { base.onStart(); log.Add($"{name} starts"); }
        public override void onUpdate() { base.onUpdate(); log.Add(name); onTick?.Invoke(); }
    }

    readonly List<string> log = [];

    /// <summary>
    /// xUnit builds a new instance for each test, so the log starts empty and the host is new.
    /// </summary>
    public LoopTests() => MainLoop.Instance.mono = new Node("host").Add<Host>();

    [Fact]
    public void Objects_join_and_leave_only_between_passes()
    {
        Ticked? later = null;
        bool opened = false;
        _ = new Ticked("opener", log, () =>
        {
            // The flag limits this to the first pass; otherwise each pass would add another
            // object.
            if (!opened) _ = new Ticked("new", log);
            opened = true;
            // Recycled in the middle of the first pass, "later" still starts and ticks in it and
            // is missing from the next.
            later!.recycle();
        });
        later = new("later", log);
        // Recycled before any pass, this object must not even start.
        new Ticked("never", log).recycle();
        MainLoop.Instance.gameUpdate();
        Assert.Equal(["opener starts", "opener", "later starts", "later"], log);
        log.Clear();
        MainLoop.Instance.gameLateUpdate();
        MainLoop.Instance.gameUpdate();
        // In the first pass each object started right before its own update. Here "new starts"
        // comes ahead of "opener", so a newcomer is started before the updates of the next pass
        // begin.
        Assert.Equal(["new starts", "opener", "new"], log);
    }

    [Fact]
    public void An_engine_fault_costs_its_object_any_other_the_pass()
    {
        bool engine = true;
        // The lambda reads the flag at each tick, so the same object throws an engine fault in the
        // first pass and an ordinary exception in the second.
        _ = new Ticked("bad", log, () => throw (engine ? new EngineException("gone") : new InvalidOperationException()));
        _ = new Ticked("good", log);
        MainLoop.Instance.gameUpdate();
        Assert.Equal("good", log[^1]);
        log.Clear();
        engine = false;
        Assert.Throws<InvalidOperationException>(MainLoop.Instance.gameUpdate);
        // "bad" being logged again shows that the engine fault cost it one turn and not its place
        // in the loop. The missing "good" shows that the ordinary exception ended the pass.
        Assert.Equal(["bad"], log);
    }

    /// <summary>
    /// Logs after its first yield, so starting it leaves no trace and a word in the log would mean
    /// that stopping it by name failed.
    /// </summary>
    IEnumerator<object?> named()
    {
        yield return null;
        log.Add("never");
    }

    [Fact]
    public void Routines_share_one_host()
    {
        IEnumerator<object?> work(string name)
        {
            log.Add(name);
            yield return null;
            log.Add(name + " again");
        }
        var one = new Ticked("one", log);
        one.startCoroutine(work("now"));
        // Even a delay of 0 puts off the first step, while a start without a delay runs up to the
        // first yield at once.
        one.startCoroutine(work("next"), 0);
        one.startCoroutine(named());
        one.stopCoroutine(nameof(named));
        Assert.Equal(["now"], log);
        Loop.Run(1);
        Assert.Equal(["now", "now again", "next"], log);
        // Another object's call also ends the routine of "one": "next again" stays out and the
        // count remains 3.
        new Ticked("other", log).stopAllCoroutines();
        Loop.Run(3);
        Assert.Equal(3, log.Count);
    }

    sealed class Thing : GameObj
    {
        public override void update(float dt) { }
        public override void fixedUpdate(float dt) { }
    }

    [Fact]
    public void An_object_binds_a_new_node_only_when_its_old_one_is_gone()
    {
        var (first, second) = (new Node("first"), new Node("second"));
        var thing = new Thing();
        Assert.True(thing.bindTarget(first));
        Assert.False(thing.bindTarget(second));
        thing.destroy();
        Assert.False(first.IsAlive());
        // The destroyed node is still returned as target, so whether a new one may be bound
        // depends on the old one being alive, not on the reference being null.
        Assert.Same(first, thing.getTarget());
        Assert.True(thing.bindTarget(second));
    }

    sealed class Single : MonoSingleton<Single>;

    [Fact]
    public void A_component_that_exists_once_is_found_or_made()
    {
        var placed = new Node("placed").Add<Single>();
        Assert.Same(placed, Single.Instance);
        placed.Node.Destroy();
        var made = Single.Instance;
        Assert.Equal("(Singleton) Overdrift.Tests.LoopTests+Single", made.Node.Name);
        Assert.Same(SingletonParent.Instance.Node, made.Node.Parent);
        // An empty scene is loaded to show that the made singleton outlives a change of scene.
        Scenes.Define(2, () => { });
        Scenes.Load(2);
        Loop.Run(1);
        Assert.Same(made, Single.Instance);
        Single.destroySingleton();
        // After destroySingleton the property gives null, whereas destroying just the node above
        // led to a new instance.
        Assert.Null(Single.Instance);
    }

    [Fact]
    public void Queued_actions_run_in_later_frames_and_in_game_time()
    {
        // Queued before init, so it is lost: "dropped" is missing from the log below.
        ThreadPool.runOnRenderThread(() => log.Add("dropped"));
        ThreadPool.Instance.init();
        // An action queued by a running action waits for a later frame, so "second" is not in the
        // log after one frame.
        ThreadPool.runOnRenderThread(() => { log.Add("first"); ThreadPool.runOnRenderThread(() => log.Add("second")); });
        ThreadPool.runOnRenderThread(() => log.Add("delayed"), 0.5f);
        ThreadPool.runOnRenderThreadLate(() => log.Add("late"));
        Loop.Run(1);
        Assert.Equal(["first", "late"], log);
        // With game time stopped, the undelayed "second" still runs, but the half second of
        // "delayed" makes no progress over 100 frames.
        Clock.Scale = 0;
        Loop.Run(100);
        Assert.Equal("second", log[^1]);
        Clock.Scale = 1;
        Loop.Run(31);
        Assert.Equal("delayed", log[^1]);
    }

    [Fact]
    public void A_failing_action_costs_no_other()
    {
        Log.Strict = false;
        ThreadPool.Instance.init();
        // The failing action is queued first, so "still" is logged if the exception is held back
        // from the rest of the queue.
        ThreadPool.runOnRenderThread(() => throw new InvalidOperationException());
        ThreadPool.runOnRenderThread(() => log.Add("still"));
        Loop.Run(1);
        Assert.Equal(["still"], log);
    }

    [Fact]
    public void Workers_bring_their_results_to_the_main_thread()
    {
        int main = Environment.CurrentManagedThreadId, ran = 0;
        Loom.Initialize();
        using var done = new CountdownEvent(20);
        for (int i = 0; i < 20; i++)
            Loom.RunAsync(() =>
            {
                // Queueing comes before the signal, so all 20 actions are waiting once Wait
                // returns. Throwing comes last, so the exception cannot keep the countdown from
                // ending. The counter needs no lock because it grows on the main thread alone.
                Loom.QueueOnMainThread(() => { if (Environment.CurrentManagedThreadId == main) ran++; });
                done.Signal();
                throw new InvalidOperationException("dropped");
            });
        done.Wait();
        Loop.Run(2);
        Assert.Equal(20, ran);
        // Lets the workers end before the test does. Those that threw must be counted out too, as
        // this wait has no time limit.
        SpinWait.SpinUntil(() => Loom.numThreads == 0);
    }
}
