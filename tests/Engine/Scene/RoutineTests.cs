namespace Courtlark.Engine.Tests;

public sealed class RoutineTests : EngineTest
{
    readonly List<string> told = [];
    readonly Idle host = new SceneObject("host").Add<Idle>();

    [Fact]
    public void A_routine_is_stopped_by_its_own_step()
    {
        Routine? routine = null;
        routine = host.Run(Steps());
        Step();
        Assert.Equal(["first", "second", "runs on", "finally"], told);
        Assert.True(routine.Done);
        Step(3);
        Assert.Equal(4, told.Count);

        IEnumerator<Wait> Steps()
        {
            try
            {
                told.Add("first");
                yield return Wait.Frame;
                told.Add("second");
                routine!.Stop();
                told.Add("runs on");
                yield return Wait.Frame;
                told.Add("never");
            }
            finally
            {
                told.Add("finally");
            }
        }
    }

    [Fact]
    public void A_routine_ends_with_its_object()
    {
        host.Run(Steps(() => host.Object.Active = false));
        Step();
        Assert.Equal(["begun", "ended"], told);
        host.Object.Active = true;
        var running = host.Run(Steps(() => { }));
        host.Object.DestroyNow();
        Assert.True(running.Done);
        Assert.Equal(["begun", "ended", "begun", "ended"], told);
        Assert.True(host.Run(Steps(() => { })).Done);
        Assert.Empty(Lines);

        IEnumerator<Wait> Steps(Action act)
        {
            told.Add("begun");
            act();
            try
            {
                yield return Wait.Seconds(1);
                told.Add("never");
            }
            finally
            {
                told.Add("ended");
            }
        }
    }

    [Fact]
    public void Each_wait_ends_in_its_frame()
    {
        var free = false;
        var task = new TaskCompletionSource();
        host.Run(Steps());
        Step(3);
        Clock.Scale = 0;
        Step(10);
        free = true;
        Step();
        Step();
        task.SetResult();
        Clock.Scale = 1;
        Step(52);
        Assert.Equal(["frame 1", "end of 1", "frame 2", "real 12", "free 14", "inner 14", "inner 15", "outer 15", "task 16", "second 66"], told);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frame;
            told.Add($"frame {Clock.Frame}");
            yield return Wait.EndOfFrame;
            told.Add($"end of {Clock.Frame}");
            yield return Wait.Frame;
            told.Add($"frame {Clock.Frame}");
            yield return Wait.RealSeconds(0.2f);
            told.Add($"real {Clock.Frame}");
            yield return Wait.Until(() => free);
            told.Add($"free {Clock.Frame}");
            yield return Wait.Until(Inner());
            told.Add($"outer {Clock.Frame}");
            yield return Wait.Until(task.Task);
            told.Add($"task {Clock.Frame}");
            yield return Wait.Seconds(1);
            told.Add($"second {Clock.Frame}");
        }

        IEnumerator<Wait> Inner()
        {
            told.Add($"inner {Clock.Frame}");
            yield return Wait.Frame;
            told.Add($"inner {Clock.Frame}");
        }
    }

    [Fact]
    public void Timers_call_in_the_order_of_their_times_also_while_inactive()
    {
        host.Object.Active = false;
        host.After(0.3f, () => told.Add("late"));
        host.After(0.1f, () => told.Add("soon"));
        host.After(0.2f, () => told.Add("real"), real: true);
        host.After(0.5f, () => told.Add("again"), again: true);
        Step(seconds: 0.4f);
        Assert.Equal(["soon", "real", "late"], told);
        Step(3, 0.15f);
        Assert.Equal(["soon", "real", "late", "again"], told);
        Step(seconds: 0.55f);
        Assert.Equal(["soon", "real", "late", "again", "again"], told);
        host.Object.DestroyAfter(0.1f);
        Step(2, 0.2f);
        Assert.True(host == null);
        Assert.Equal(6, told.Count);
        Step(5, 1);
        Assert.Equal(6, told.Count);
    }

    sealed class Idle : Component;
}
