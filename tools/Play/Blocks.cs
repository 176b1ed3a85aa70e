using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>Measures how each blocked shot meets the hand, as it is drawn.</summary>
sealed class Blocks : Component, UBasketball.IListener
{
    /// <summary>Frames before a block in which the ball's way is looked at, and that of the touch.</summary>
    const int BEFORE = 15, RESTING = 1;

    /// <summary>Metres along the floor from the ball to the ring in the last frames.</summary>
    readonly Queue<float> distances = [];
    readonly List<(float Gap, float Back)> blocks = [];
    (Player Blocker, string Shot)? met;
    int rested;
    float second, gap;

    static MatchView View => GameSystem.Instance.mClient!.mCurMatchView!;

    protected override void OnStarted() => View.match.mCurScene.mBall!.AddListener(this);

    void UBasketball.IListener.OnBlock(Player blocker) =>
        (met, rested, gap) = ((blocker, $"{View.ballView!.ball.m_actor?.CurState()}"), 0, 0);

    protected override void OnLateFrame()
    {
        second += Clock.Delta;
        if (View.ballView?.gameObject is not { Position: var ball })
            return;
        if (met is not var (blocker, shot))
        {
            distances.Enqueue(GameUtils.HorizonalDistance(ball, View.Ring));
            if (distances.Count > BEFORE)
                distances.Dequeue();
            return;
        }
        gap = Math.Max(gap, View.ViewOf(blocker)!.model!.palms.Min(palm => Vector3.Distance(palm!.Position, ball)));
        if (++rested < RESTING)
            return;
        met = null;
        blocks.Add((gap, Math.Max(GameUtils.HorizonalDistance(ball, View.Ring) - distances.Min(), 0)));
        Print($"{second:f1}\t{shot}", blocks[^1]);
    }

    public void Print()
    {
        if (blocks.Count > 0)
            Print($"mean of {blocks.Count}", (blocks.Average(block => block.Gap), blocks.Average(block => block.Back)));
    }

    static void Print(string what, (float Gap, float Back) block) =>
        Console.WriteLine($"{what}\tpalm {block.Gap:f2} m from the ball's middle, which came back from the ring by {block.Back:f2} m");
}
