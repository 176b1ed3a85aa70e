namespace Courtlark.Client;

/// <summary>What a defender did, in a word.</summary>
public enum DefenceCall { Block, Steal, Interception, Deflection, Recovery, Rebound }

/// <summary>Words for the defence, where it happened and in the colour of the kit. The own side is cheered, the other's success is only named.</summary>
public sealed partial class MatchTipView
{
    /// <summary>How loud each is: a block louder than all others.</summary>
    static readonly Dictionary<DefenceCall, float> callSizes = new()
    {
        [DefenceCall.Block] = 1,
        [DefenceCall.Steal] = 0.9f,
        [DefenceCall.Interception] = 0.8f,
        [DefenceCall.Deflection] = 0.6f,
        [DefenceCall.Recovery] = 0.6f,
        [DefenceCall.Rebound] = 0.42f,
    };

    /// <summary>Of the size for the own side.</summary>
    const float THEIR_SIZE = 0.9f;

    /// <summary>A word of this size or less needs a plate before a mural and a fence.</summary>
    const float SMALL = 0.55f;

    /// <summary>Units beside its place for a word of full size, and more for a ball between them.</summary>
    const float CALL_ASIDE = 205, BALL_ROOM = 60;

    /// <summary>Of the picture: what happens nearer to a side has its word on the other.</summary>
    const float CALL_EDGE = 0.3f;

    /// <summary>The newest word, where on the court it belongs, and units from there.</summary>
    (SceneObject Text, Func<Vector3> Place, Vector3 Aside)? call;

    /// <summary>It robs nobody.</summary>
    public static bool IsCatch(DefenceCall what) => what is DefenceCall.Recovery or DefenceCall.Rebound;

    /// <param name="at">Where on the court it belongs: it goes along with whoever runs off with the ball.</param>
    /// <param name="toOther">To what it must not hide: the word stands on the other side.</param>
    /// <param name="ofBall">If the ball flies to the word's side, it needs room.</param>
    public void Call(DefenceCall what, Team team, Func<Vector3> at, Vector3 toOther, Vector3 ofBall = default)
    {
        var place = at();
        var isOurs = team == _matchView.mainRole?.m_team;
        var word = CommonFunction.GetConstString($"MATCH_CALL_{what}") + (isOurs ? "!" : "");
        EndCall();
        if (Float(calls, place, word, MatchView.IsHost(team) ? hostPoints : guestPoints) is not { } text)
            return;
        var size = callSizes[what] * (isOurs ? 1 : THEIR_SIZE);
        text.Scale = new(size);
        text.Find("Text/Plate")?.Active = size <= SMALL;
        var across = Camera.Main?.WorldToView(place).X ?? 0.5f;
        // In a crowd a word beside who has caught the ball would lie on other faces.
        var side = IsCatch(what) ? 0 : across > 1 - CALL_EDGE || toOther.X > 0 && across > CALL_EDGE ? -1 : 1;
        call = (text, at, new(side * (CALL_ASIDE * size + (ofBall.X * side > 0 ? BALL_ROOM : 0)), 0, 0));
        FollowCall();
    }

    void EndCall()
    {
        if (call is var (last, _, _) && last != null)
            last.DestroyNow();
        call = null;
    }

    void FollowCall()
    {
        if (call is var (text, place, aside) && text != null)
            PlaceOver(text, place(), aside);
    }
}
