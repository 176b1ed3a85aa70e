namespace Courtlark.Client;

/// <summary>What a defender did, in a word.</summary>
public enum DefenceCall { Block, Steal, Interception, Deflection, Recovery, Rebound }

/// <summary>Words for the defence, where it happened and in the colour of the kit. The own side is cheered, the other's success is only named.</summary>
public sealed partial class MatchTipView
{
    /// <summary>How loud each is: what wins the ball, and never what only touches it.</summary>
    static readonly Dictionary<DefenceCall, float> callSizes = new()
    {
        [DefenceCall.Block] = 1,
        [DefenceCall.Steal] = 1,
        [DefenceCall.Interception] = 0.9f,
        [DefenceCall.Recovery] = 0.8f,
        [DefenceCall.Deflection] = 0.4f,
        [DefenceCall.Rebound] = 0.38f,
    };

    /// <summary>Of the size for the own side.</summary>
    const float THEIR_SIZE = 0.9f;

    /// <summary>Nobody has won a loose ball yet.</summary>
    static readonly Color nobodys = Color.Bytes(226, 222, 240);

    /// <summary>Units around the letters, for their edge and their plate.</summary>
    static readonly Vector2 border = new(52, 14);

    /// <summary>The second of its time in which a word begins to fade.</summary>
    const float FADING = 1.05f;

    /// <summary>The newest word, and the one for a ball that nobody has.</summary>
    SceneObject? call, looseCall;

    /// <param name="at">Where on the court it belongs: it goes along with whoever runs off with the ball.</param>
    public void Call(DefenceCall what, Team team, Func<Vector3> at)
    {
        var isOurs = team == _matchView.mainRole?.m_team;
        // Whose ball it is then stands below their name.
        if (what == DefenceCall.Recovery && !isOurs)
            return;
        var word = CommonFunction.GetConstString($"MATCH_CALL_{what}") + (isOurs && what != DefenceCall.Deflection ? "!" : "");
        EndCall();
        if (Float(calls, at(), word, what == DefenceCall.Deflection ? nobodys : MatchView.IsHost(team) ? hostPoints : guestPoints) is not { } text)
            return;
        call = text;
        looseCall = what == DefenceCall.Deflection ? text : null;
        var size = callSizes[what] * (isOurs ? 1 : THEIR_SIZE);
        text.Scale = new(size);
        var letters = text.GetBelow<Label>(inactive: true)?.TextSize ?? default;
        room.Add(text, (letters + border) * size, at, default, () => Fade(text));
    }

    /// <summary>One that is on its way out already doesn't light up again.</summary>
    static void Fade(SceneObject text)
    {
        if (text.GetBelow<UICurveAnimator>() is { } life)
            life.SetCurTime(Math.Max(life.GetCurTime(), FADING));
    }

    void EndLooseCall()
    {
        if (looseCall == null || _match.mCurScene.mBall?.m_owner == null)
            return;
        Fade(looseCall);
        looseCall = null;
    }

    void EndCall()
    {
        if (call != null)
            call.DestroyNow();
        call = null;
    }
}
