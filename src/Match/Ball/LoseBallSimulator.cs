namespace Courtlark.Match;

/// <summary>One floor contact of a loose ball.</summary>
public struct LoseBallEvent
{
    public const string COLL_GROUND = "Coll_Ground";

    /// <summary>From the start of the flight.</summary>
    public Number fTime;
    public string strEventName;

    /// <summary>The vertical speed before the bounce, without its sign.</summary>
    public Number fEventParam;
}

/// <summary>Where a loose ball is at some time of its flight, and what it has touched.</summary>
public class LoseBallSimResult
{
    public Vector3 vecPos;
    public Vector3 vecVel;
    public bool bStop;
    public List<LoseBallEvent> events = new(64);
}

/// <summary>The flight of a loose ball, replayed from its start at each call, bounce by bounce, until it rests.</summary>
public class LoseBallSimulator
{
    /// <summary>What is left of the vertical speed after a floor contact, upwards again.</summary>
    public static readonly Number m_fBounce = -new Number(0, 640);

    /// <summary>Balls come to rest within 30 bounces. With a few gravities rounding would keep some of them hopping for ever.</summary>
    const int MAX_BOUNCES = 32;

    readonly LoseBallSimResult m_loseBallResult = new();
    readonly Number m_ballRadius = new(0, 123);

    /// <summary>Times count from the start of the flight. Every call refills the same result.</summary>
    public LoseBallSimResult DoSimulate(Vector3 vecStartPos, Vector3 vecStartVel, Number fTimeElapsedPrev, Number fTimeElapsed)
    {
        var result = m_loseBallResult;
        result.events.Clear();
        var gravity = Vector3.gravity * ShootSimulation.Instance.gFixed;
        var pos = vecStartPos;
        var vel = vecStartVel;
        var left = fTimeElapsed;
        for (var bounces = 1; ; bounces++)
        {
            var endPos = Fall(pos, vel, gravity, left);
            if (endPos.y > m_ballRadius)
            {
                result.vecPos = endPos;
                result.vecVel = gravity * left + vel;
                break;
            }

            MatchUtils.CalcSolutionQuadraticFunc(out _, out var contact, Number.half * gravity.y, vel.y, pos.y - m_ballRadius);
            // The root is coarse: it may lie just behind the time in which the ball has met the floor.
            contact = Math.Min(contact, left);
            pos = Fall(pos, vel, gravity, contact);
            vel = gravity * contact + vel;
            var contactTime = contact + (fTimeElapsed - left);
            if (contactTime > fTimeElapsedPrev)
                result.events.Add(new LoseBallEvent { fTime = contactTime, strEventName = LoseBallEvent.COLL_GROUND, fEventParam = Math.Abs(vel.y) });
            vel.y = m_fBounce * vel.y;
            left -= contact;
            if (Math.Abs(vel.y) <= Number.Raw(1) || bounces == MAX_BOUNCES)
            {
                result.vecPos = new Vector3(pos.x, m_ballRadius, pos.z);
                result.vecVel = Vector3.zero;
                break;
            }
        }
        result.bStop = result.vecVel == Vector3.zero && m_ballRadius + Number.half > result.vecPos.y;
        return result;
    }

    static Vector3 Fall(Vector3 pos, Vector3 vel, Vector3 gravity, Number time) =>
        gravity * (Number.half * time * time) + vel * time + pos;
}
