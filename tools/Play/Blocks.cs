using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>Measures how a blocked shot meets the hand, as it is drawn.</summary>
sealed class Blocks : Component, UBasketball.IListener
{
    /// <summary>Frames before a block in which the ball's way is looked at, those in which it rests at the hand, and those in which it flies off.</summary>
    const int BEFORE = 15, RESTING = 3, AFTER = 21;

    /// <summary>Metres between the ball's middle and that of a head or chest within which it is in that body.</summary>
    const float IN_BODY = 0.28f;

    readonly List<Vector3> way = [];
    readonly List<(float Gap, float Back, float Jump)> all = [];
    (Player Blocker, Player? Attacker, string Shot)? met;
    int since;
    float second, gap, back, jump, nearest;
    string touched = "";

    static MatchView? View => GameSystem.Instance.mClient?.mCurMatchView;

    protected override void OnStarted() => View!.match.mCurScene.mBall!.AddListener(this);

    void UBasketball.IListener.OnBlock(Player blocker)
    {
        var attacker = View!.ballView!.ball.m_actor ?? View.ballView.LastOwner;
        (met, since) = ((blocker, attacker, $"{attacker?.CurState()}"), 0);
    }

    protected override void OnLateFrame()
    {
        if (View is not { ballView.gameObject: { } ball } view)
            return;
        second += Clock.Delta;
        way.Add(ball.Position);
        if (way.Count > BEFORE)
            way.RemoveAt(0);
        if (met is not var (blocker, attacker, shot))
            return;
        var palms = view.ViewOf(blocker)!.model!.palms;
        if (since == 0)
        {
            (gap, nearest, touched) = (0, float.PositiveInfinity, "");
            back = way.Max(place => Away(way[^1]) - Away(place));
            jump = way.Zip(way.Skip(1), Vector3.Distance).TakeLast(5).DefaultIfEmpty().Max();
        }
        if (since < RESTING)
            gap = Math.Max(gap, palms.Min(palm => Vector3.Distance(palm!.Position, ball.Position)));
        else
            foreach (var player in view.match.playerMgr.m_Players)
                if (view.ViewOf(player) is { model: { head: { } head, chest: { } chest } }
                    && Math.Min(Vector3.Distance(head.Position, ball.Position), Vector3.Distance(chest.Position, ball.Position)) is var room && room < nearest)
                    (nearest, touched) = (room, player == blocker ? "blocker" : player == attacker ? "shooter" : "another");
        if (++since < AFTER)
            return;
        all.Add((gap, back, jump));
        Console.WriteLine($"{second - AFTER * Clock.Delta:f1}\t{shot}\tpalm {gap:f2} m from the ball's middle, back from the ring {back:f2} m, longest step {jump:f2} m{(nearest < IN_BODY ? $", then in the {touched}" : "")}");
        met = null;
    }

    static float Away(Vector3 place) => GameUtils.HorizonalDistance(place, View!.Ring);

    public void Print()
    {
        if (all.Count > 0)
            Console.WriteLine($"{all.Count} blocks: palm {all.Average(one => one.Gap):f2} m from the ball's middle, back from the ring {all.Average(one => one.Back):f2} m");
    }
}
