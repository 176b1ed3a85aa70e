using System.Globalization;
using System.Xml;

namespace Courtlark.Match;

/// <summary>One recorded flight of the ball: a chain of arcs and rolls around the rim that shows one outcome.</summary>
public partial class ShootSolution(int id)
{
    public enum Type
    {
        Shoot = 0,
        Layup = 1,
        Dunk = 2,
    }

    public int m_id = id;
    public Number m_fTime;
    public bool m_bSuccess;

    /// <summary>A made shot that touches nothing.</summary>
    public bool m_bCleanShot;
    public Type m_type;
    public Number m_fMaxHeight;

    /// <summary>Where the ball really left the hand; the recorded flight starts at <see cref="m_vInitPos"/>.</summary>
    public Vector3 m_vStartPos;
    public Vector3 m_vInitPos;
    public Vector3 m_vInitVel;
    public Vector3 m_vFinPos;
    public Vector3 m_vFinVel;

    public Number m_H0;
    public bool m_BounceIn;
    public bool m_Forward;
    public bool m_addMiddleState;
    public Number m_refuceFixed;
    public Number m_addUpForce;
    public int m_vertiCount = 3;
    public int m_horiCount = 3;
    public Number m_FBxzFixed;
    public Number m_Ccount = Number.one;
    public Number m_cOnVecFixed;
    public Vector3 m_outVecFixed = Vector3.one;
    public bool m_isLock;
    public List<Curve> m_ShootCurveList = [];

    /// <summary>False when a required element is missing; a value that doesn't read raises an error.</summary>
    public bool Create(XmlElement solutionNode, bool bSuccess, bool bForEditor)
    {
        ClearCurve();
        m_bSuccess = bSuccess;
        if (Text("./init/position") is not { } position)
            return false;
        m_vInitPos = Vector3.Parse(position);
        if (Text("./init/Vec") is { } velocity)
            m_vInitVel = Vector3.Parse(velocity);
        if (Text("./init/H0") is not { } height)
            return false;
        m_H0 = Number.Parse(height);
        if (Text("./init/Para") is { } parameters)
            ReadParameters(parameters.Split('/'));
        if (Text("./time") is not { } time)
            return false;
        m_fTime = Number.Parse(time);
        if (Text("./type") is { } type)
            m_type = (Type)Integer(type);
        foreach (XmlNode curve in solutionNode.SelectNodes("./curve")!)
            m_ShootCurveList.Add(ReadCurve(curve.InnerText.Split('/')));
        if (Text("./fin/position") is not { } finalPosition)
            return false;
        m_vFinPos = Vector3.Parse(finalPosition);
        if (Text("./fin/velocity") is not { } finalVelocity)
            return false;
        m_vFinVel = Vector3.Parse(finalVelocity);
        if (Text("./fin/outVecFixed") is not { } outVecFixed)
            return false;
        m_outVecFixed = Vector3.Parse(outVecFixed);
        return true;

        string? Text(string path) => solutionNode.SelectSingleNode(path)?.InnerText;
    }

    public ShootSolution Clone()
    {
        var copy = new ShootSolution(m_id) { m_ShootCurveList = [.. m_ShootCurveList] };
        copy.TakeValues(this);
        return copy;
    }

    /// <summary>Becomes a ball's own copy of a recorded flight. Only the pieces stay shared.</summary>
    public void Repeat(ShootSolution recorded)
    {
        m_id = recorded.m_id;
        m_bCleanShot = recorded.m_bCleanShot;
        m_type = recorded.m_type;
        m_fMaxHeight = recorded.m_fMaxHeight;
        m_isLock = recorded.m_isLock;
        m_ShootCurveList = recorded.m_ShootCurveList;
        TakeValues(recorded);
    }

    void TakeValues(ShootSolution other)
    {
        m_fTime = other.m_fTime;
        m_bSuccess = other.m_bSuccess;
        m_vInitPos = other.m_vInitPos;
        m_vInitVel = other.m_vInitVel;
        m_vFinPos = other.m_vFinPos;
        m_vFinVel = other.m_vFinVel;
        m_vStartPos = other.m_vStartPos;
        m_H0 = other.m_H0;
        m_BounceIn = other.m_BounceIn;
        m_Forward = other.m_Forward;
        m_addMiddleState = other.m_addMiddleState;
        m_refuceFixed = other.m_refuceFixed;
        m_addUpForce = other.m_addUpForce;
        m_vertiCount = other.m_vertiCount;
        m_horiCount = other.m_horiCount;
        m_FBxzFixed = other.m_FBxzFixed;
        m_Ccount = other.m_Ccount;
        m_cOnVecFixed = other.m_cOnVecFixed;
        m_outVecFixed = other.m_outVecFixed;
    }

    /// <summary>Starts a new list: a ball's copy shares the old one with the recorded flight.</summary>
    public void ClearCurve()
    {
        m_ShootCurveList = [];
        m_fTime = Number.zero;
    }

    /// <summary>The ball's position at a time since its release; false once the flight is over.</summary>
    public bool GetPosition(Number fTimeElapsed, out Vector3 vPos)
    {
        vPos = Vector3.zero;
        if (fTimeElapsed > m_fTime)
            return false;
        var start = Number.zero;
        for (var i = 0; i < m_ShootCurveList.Count; i++)
        {
            var curve = m_ShootCurveList[i];
            var duration = curve.GetfTime();
            var end = start + duration;
            if (end >= fTimeElapsed)
            {
                vPos = curve.GetPosition(fTimeElapsed - start);
                if (i == 0)
                    vPos += (m_vStartPos - m_vInitPos) * (Number.one - (fTimeElapsed - start) / duration);
                return true;
            }
            start = end;
        }
        return false;
    }

    /// <summary>The event number iIter of the window between two times since the release.</summary>
    public bool GetEvent(out BallEvent eventId, out Vector3 vecDeltaV, out CurveType curveType, UBasketball? ball, UBasket? basket,
        Number fTimeStart, Number fTimeEnd, int iIter)
    {
        eventId = BallEvent.eNone;
        vecDeltaV = Vector3.zero;
        curveType = CurveType.none;
        // What happens exactly at the end belongs to the window that ends there.
        if (fTimeStart >= m_fTime)
            return false;
        if (m_bSuccess && fTimeEnd >= m_fTime)
        {
            eventId = m_BounceIn ? BallEvent.eRimGoal : BallEvent.eGoal;
            return true;
        }

        var count = m_ShootCurveList.Count;
        var first = count;
        var last = count;
        var end = Number.zero;
        var start = -Number.Raw(1);
        for (var i = 0; i < count; i++)
        {
            end += m_ShootCurveList[i].GetfTime();
            if (end >= fTimeStart && start <= fTimeStart)
                first = i;
            if (end > fTimeEnd && start <= fTimeEnd)
            {
                last = i;
                break;
            }
            start = end;
        }

        // No piece covers the window when the flight is said to last longer than its pieces.
        if (first == count)
            return false;
        if (first == last)
        {
            var piece = m_ShootCurveList[first];
            if (piece.GetCurveType() is CurveType.Circle or CurveType.CentrifugalCircle1 or CurveType.CentrifugalCircle2)
            {
                vecDeltaV = piece.GetVelocity(fTimeEnd - start);
                eventId = BallEvent.eCirlceRim;
                curveType = piece.GetCurveType();
                return true;
            }
        }

        if (iIter >= last - first)
            return false;
        var junction = first + iIter;
        vecDeltaV = VelocityAfter(junction) - m_ShootCurveList[junction].GetFinalVec();
        eventId = BallEvent.eCollRim;
        return true;
    }

    Vector3 VelocityAfter(int piece)
    {
        if (piece + 1 == m_ShootCurveList.Count)
            return m_vFinVel;
        return m_ShootCurveList[piece + 1] is SShootCurve arc ? new Vector3(arc.fX_b, arc.fY_b, arc.fZ_b) : Vector3.zero;
    }

    void ReadParameters(string[] fields)
    {
        m_bCleanShot = bool.Parse(fields[0]);
        m_BounceIn = bool.Parse(fields[1]);
        m_Forward = bool.Parse(fields[2]);
        m_addMiddleState = bool.Parse(fields[3]);
        m_refuceFixed = Number.Parse(fields[4]);
        m_addUpForce = Number.Parse(fields[5]);
        m_vertiCount = Integer(fields[6]);
        m_horiCount = Integer(fields[7]);
        m_FBxzFixed = Number.Parse(fields[8]);
        m_Ccount = Number.Parse(fields[9]);
        m_cOnVecFixed = Number.Parse(fields[10]);
        m_fMaxHeight = Number.Parse(fields[11]);
    }

    static int Integer(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
