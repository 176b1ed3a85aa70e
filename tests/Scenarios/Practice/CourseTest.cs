using System.Runtime.CompilerServices;

namespace Courtlark.Client.Tests;

/// <summary>A client whose courses are played in real time, by keys.</summary>
public abstract class CourseTest : PlayTest
{
    /// <summary>Five minutes.</summary>
    const int MOST_FRAMES = 9_000;

    private protected readonly Pupil pupil = new();

    protected static PractiseBehaviourGuide Course => (PractiseBehaviourGuide)((GameMatch_Practise)Match).practise_behaviour;
    protected static uint StepId => Client.mCurMatch is GameMatch_Practise ? Course.curStep?.ID ?? 0 : 0;
    protected static Vector3 BallPlace => IM.Utils.Convert(Match.mCurScene.mBall!.position);
    protected IEnumerable<string> Errors => Lines.Where(line => line.StartsWith("Error") || line.StartsWith("Exception"));

    protected void AwaitCourt()
    {
        StepUntil(() => Client.mCurMatch is { running: true } && Scenes.First<UIMatchLoading>() == null);
        Step();
    }

    protected void PlayUntil(Func<bool> done, Func<IEnumerable<Key>>? keys = null, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        for (var frame = 0; frame < MOST_FRAMES && !done(); frame++)
        {
            pupil.Hold(keys?.Invoke() ?? []);
            Step();
        }
        pupil.Hold();
        Assert.True(done(), $"{what}\n{string.Join('\n', Lines.Where(line => line.Contains(" step", StringComparison.OrdinalIgnoreCase)).TakeLast(12).Concat(Errors.Take(3)))}");
    }

    protected void Press(Key key)
    {
        pupil.Hold(key);
        Step(3);
        pupil.Hold();
        Step(15);
    }

    /// <summary>What a player does who reads the coach's tips.</summary>
    protected IEnumerable<Key> FollowCoach() => Client.mCurMatch is not GameMatch_Practise ? [] : Course.curStep switch
    {
        null => FocusFrame.Topmost != null ? pupil.Tap(Key.Return) : [],
        { dialog: not null } => pupil.Tap(Key.Space),
        { hintAction: [Command.Pass or Command.Steal] } => pupil.Tap(Key.K),
        { timeScale: 0 } => pupil.Tap(Key.J),
        { sceneEffect: [var (spot, _)] } => Pupil.RunTo(spot),
        { canPick: not null, canMove: true } => Pupil.RunTo(BallPlace),
        { action: { } allowed } when allowed.Contains(Command.Shoot) => pupil.Shoot(),
        _ => [],
    };

    /// <summary>Nothing that a course changes outside its match is left.</summary>
    protected static void AssertRestored()
    {
        Assert.Equal((1f, false, true, false), (Client.timeScale, Client.pause, InputReader.Instance.enabled, GoOnKey.Takes(Key.Space)));
        Assert.Null(Client.mCurMatch);
        Assert.Empty(UIManager.Instance!.goUIRoot!.AllBelow<GoOnKey>(inactive: true).Select(key => key.Name).Intersect(["UIPlayPlot(Clone)", "GuideTip_3(Clone)"]));
    }
}
