namespace Courtlark.Client;

/// <summary>What a defender did, in a word.</summary>
public enum DefenceCall { Block, Steal, Interception, Recovery, Rebound }

/// <summary>Words for what defenders do, where it happens and in the team's colour. The viewer's own side is cheered; the other's success is only named.</summary>
public sealed partial class MatchTipView
{
    /// <summary>Scale of each word.</summary>
    static readonly Dictionary<DefenceCall, float> callSizes = new()
    {
        [DefenceCall.Block] = 0.76f,
        [DefenceCall.Steal] = 0.76f,
        [DefenceCall.Interception] = 0.68f,
        [DefenceCall.Recovery] = 0.6f,
        [DefenceCall.Rebound] = 0.44f,
    };

    /// <summary>Scale of the other side's words, relative to the viewer's.</summary>
    const float THEIR_SIZE = 0.9f;

    /// <summary>Units around the letters, for their edge and their plate.</summary>
    static readonly Vector2 border = new(52, 14);

    /// <summary>Seconds after which a word begins to fade.</summary>
    const float FADING = 1.05f;

    /// <summary>The word that sends the ball holder back behind the arc has the colour of the mark there.</summary>
    const float BACK_SIZE = 0.5f;
    static readonly Badge wayBack = new(Color.Bytes(255, 210, 90), Color.Bytes(40, 34, 74), Color.Bytes(23, 19, 46));

    const float MISS_SIZE = 0.6f;
    static readonly Badge nobody = new(Color.White, Color.Bytes(72, 64, 104), Color.Bytes(40, 34, 74));

    /// <summary>The newest word, whose success it names, and what makes it untrue before its time.</summary>
    SceneObject? call;
    Team? caller;
    Func<bool>? isCallStale;

    /// <summary>A word on the court tells what this team has just done.</summary>
    public bool IsCalled(Team team) => call != null && caller == team;

    /// <param name="at">Where on the court it belongs when it comes up.</param>
    public void Call(DefenceCall what, Team team, Func<Vector3> at)
    {
        var isOurs = team == _matchView.mainRole?.m_team;
        // The display already shows whose ball it is, below their name.
        if (what is DefenceCall.Recovery or DefenceCall.Rebound && !isOurs)
            return;
        var word = CommonFunction.GetConstString($"MATCH_CALL_{what}") + (isOurs ? "!" : "");
        if (Write(word, Badge.Of(team), callSizes[what] * (isOurs ? 1 : THEIR_SIZE), at()) is not var (text, area))
            return;
        caller = team;
        room.Add(text, area, at, default, () => Fade(text));
        // A speech bubble would be read as part of the word.
        Find("ButtonTalk4")?.root.Active = false;
    }

    /// <summary>Nobody has earned it, so it has no team's colour.</summary>
    public void CallMissedDunk()
    {
        if (Write(CommonFunction.GetConstString("MATCH_CALL_MissedDunk"), nobody, MISS_SIZE, Ring) is var (text, area))
            room.Add(text, area, () => Ring, besideBoard, () => Fade(text));
    }

    /// <summary>Tells the holder to take the ball behind the arc first, beside his name or where there is room.</summary>
    public void CallBack(PlayerView holder)
    {
        if (Write(CommonFunction.GetConstString("MATCH_CALL_Back"), wayBack, BACK_SIZE, holder.Feet) is not var (text, area))
            return;
        if (!room.AddBeside(text, area, () => holder.infoVisualizer?.PlateMiddle ?? holder.Feet, new(besideName.X + area.X / 2, besideName.Y), () => Fade(text)))
            room.Add(text, area, () => holder.model?.head?.Position ?? holder.Feet, default, () => Fade(text));
        isCallStale = () => _match.m_ruler.toCheckBallTeam == null;
    }

    /// <summary>Replaces the previous word.</summary>
    /// <returns>The text, and the area it takes up in units.</returns>
    (SceneObject Text, Vector2 Area)? Write(string word, Badge badge, float size, Vector3 at)
    {
        EndCall();
        if (Float(calls, at, word, badge) is not { } text)
            return null;
        call = text;
        text.Scale = new(size);
        var letters = text.GetBelow<Label>(inactive: true)?.TextSize ?? default;
        return (text, (letters + border) * size);
    }

    /// <summary>A word that is already fading doesn't light up again.</summary>
    static void Fade(SceneObject text)
    {
        if (text.GetBelow<UICurveAnimator>() is { } life)
            life.SetCurTime(Math.Max(life.GetCurTime(), FADING));
    }

    void EndStaleCall()
    {
        if (call == null || isCallStale?.Invoke() != true)
            return;
        Fade(call);
        isCallStale = null;
    }

    void EndCall()
    {
        if (call != null)
            call.DestroyNow();
        (call, caller, isCallStale) = (null, null, null);
    }
}
