/*
 * Builds a shot as a list of curves: a first arc to the rim, optional bounces, then either a roll
 * or a departure. CalcShootCurve runs these stages in order on one Flight, which carries the last
 * arc, its landing, its height and the running time from stage to stage. AddMiddleState decides by
 * CircleBound whether AddRoll or LeaveRim ends the flight, and both of them may still add a curve.
 * The outcome is not computed from the physics: isSuccess is set beforehand, and the landings,
 * bounces and final velocity are chosen to fit it.
 */
namespace Courtlark.Match;

/// <summary>Computes flights of the ball, arc by arc, from a start to the rim and through it or off.</summary>
public partial class ShootSimulation
{
    /// <summary>No flight has more arcs than this.</summary>
    const int MAX_ARCS = 20;

    /// <summary>
    /// Both are factors on the velocity at contact, not speeds: AddRoll doubles it for a roll after
    /// back bounces and reduces it for one on top of the rim.
    /// </summary>
    static readonly Number IN_CIRCLE_SPEED = Number.two;
    static readonly Number ON_RIM_SPEED = new(0, 700);

    /// <summary>A flight while it is being built.</summary>
    struct Flight()
    {
        /// <summary>
        /// Made by the struct's constructor, so a default Flight would have no list. The struct is
        /// handed on by ref, or the stages would lose each other's times and counts.
        /// </summary>
        public readonly List<ShootSolution.Curve> Curves = [];
        public Number Time;
        public int Arcs;
        public ShootSolution.SShootCurve Last;

        /// <summary>Where the last arc lands.</summary>
        public Vector3 End;

        /// <summary>The top of the last arc, and how far it lies above the rim.</summary>
        public Number Top;
        /// <summary>
        /// Taken from r0 plus the ball's radius at first, but from r0 alone during back bounces,
        /// where it can be negative.
        /// </summary>
        public Number Excess;
        /// <summary>
        /// Once set it stays set, and at least one more arc follows, so Arcs is then 2 or more.
        /// </summary>
        public bool BackBounce;
        public bool CircleBound;
    }

    /// <summary>Appends a generated flight to a solution, from a start position to the rim and off or through it.</summary>
    public void CalcShootSolution(Vector3 startPos, Random random, ShootSolution solution)
    {
        // Curves already in the solution stay, while the time, final state and success are
        // overwritten and describe the new flight only.
        solution.m_ShootCurveList.AddRange(CalcShootCurve(startPos, random, out solution.m_fTime, out solution.m_vFinPos, out solution.m_vFinVel, out solution.m_bSuccess));
    }

    List<ShootSolution.Curve> CalcShootCurve(Vector3 pStart, Random random, out Number totalTime, out Vector3 finalPos, out Vector3 finalVec, out bool success)
    {
        Debug.LogWarning("<==================CalcShootCurve===================>");
        success = isSuccess;
        var r0 = m_rimCenter - new Vector3(Number.zero, Number.Raw(20), Number.zero);
        var lift = m_ballRadius * Number.two / 3;
        var flight = new Flight { Top = H0, Excess = H0 - (r0.y + m_ballRadius), End = FirstLanding(pStart, r0, lift, random) };
        AddParaToSolution(ref flight, pStart, random);

        if (isAddMiddleState)
            AddMiddleState(ref flight, r0, random);
        if (flight.CircleBound)
            AddRoll(ref flight, r0, lift, out finalPos, out finalVec);
        else
            LeaveRim(ref flight, r0, random, out finalPos, out finalVec);
        // Read only now, because the closing stage may have added a roll or another arc.
        totalTime = flight.Time;
        return flight.Curves;
    }

    /// <summary>
    /// An open shot aims at r0 itself, a bounce-in at the far edge pulled in by a ball radius, and
    /// the rest at a point on the rim raised by lift. A miss without bounces is tilted as well,
    /// since this one contact decides how it leaves.
    /// </summary>
    Vector3 FirstLanding(Vector3 pStart, Vector3 r0, Number lift, Random random)
    {
        Vector3 landing;
        if (isSuccess && isOpenIn)
        {
            landing = r0;
        }
        else if (isSuccess && isBounceIn)
        {
            landing = GetForwardPoint(pStart, m_rimCenter, m_rimRadius);
            MovePToR0(r0, m_ballRadius, Vector3.zero, ref landing);
        }
        else
        {
            landing = isForward ? GetForwardPoint(pStart, m_rimCenter, m_rimRadius) : GetPOnBasket(m_rimCenter, m_rimRadius, random, isRandomEnd, fBxzFixed);
            landing.y += lift;
        }
        if (!isSuccess && !isAddMiddleState)
            MoveToBoutPos(r0, pStart, ref landing);

        Debug.LogFormat("currentState:{0}", currentState);
        // InitCurve stores the landing and ModifyCurve takes it back, so a modified flight keeps
        // its first contact point even if a new one was just drawn.
        if (currentState == RecordState.InitCurve)
            currentFBPos = landing;
        else if (currentState == RecordState.ModifyCurve)
            landing = currentFBPos;
        return landing;
    }

    void AddRoll(ref Flight flight, Vector3 r0, Number lift, out Vector3 finalPos, out Vector3 finalVec)
    {
        var velocity = flight.Last.GetFinalVec() * cOnVecFixed;
        // After back bounces the ball rolls inside the ring, so its height is set afresh instead
        // of taken from the last bounce.
        if (flight.BackBounce)
            flight.End.y = r0.y + lift / Number.two;
        var roll = RandomCircleCarve(r0, flight.End, velocity * (flight.BackBounce ? IN_CIRCLE_SPEED : ON_RIM_SPEED), !flight.BackBounce, isSuccess, flight.BackBounce);
        flight.Curves.Add(roll);
        flight.Time += roll.fTime;
        finalPos = roll.GetPosition(roll.fTime);
        finalVec = roll.GetFinalVec();
        // Only a miss from inside the ring is bent upwards, to carry it out over the rim. The
        // direction is turned first and the speed put back afterwards.
        if (!isSuccess && flight.BackBounce)
            finalVec = Vector3.Slerp(finalVec.normalized, Vector3.up, cOutAngleFixed) * finalVec.magnitude * cOutVecFixed;
        EditeOutVec(xFixed, yFixed, zFixed, ref finalVec);
    }

    /// <summary>
    /// The order of the cases matters: bounce-in comes first, and the test of End against r0
    /// catches flights that AddMiddleState let fall through the centre.
    /// </summary>
    void LeaveRim(ref Flight flight, Vector3 r0, Random random, out Vector3 finalPos, out Vector3 finalVec)
    {
        CalcFinalPara(flight.Last, out finalPos, out var velocity);
        var speed = velocity.magnitude;
        // Turns the horizontal course round and keeps the vertical speed, as when the ball comes
        // back off the far side.
        var reversed = new Vector3(-velocity.x, velocity.y, -velocity.z).normalized;
        if (isBounceIn)
        {
            finalVec = Vector3.Slerp(reversed, Vector3.down, new Number(0, 700)) * speed * bInVecFixed / Number.two;
        }
        else if (isOpenIn || flight.End == r0)
        {
            finalVec = Vector3.Slerp(velocity.normalized, Vector3.down, Number.half) * speed / 4;
        }
        else if (isSuccess && flight.BackBounce)
        {
            // More bounces leave less speed: 3 arcs halve it. Arcs is at least 2 here, so the
            // divisor is never zero.
            finalVec = Vector3.Slerp(reversed, Vector3.down, bInAngleFixed) * speed * bInVecFixed / (flight.Arcs - 1);
        }
        else if (isSuccess)
        {
            var from = flight.End;
            // A made shot still on top of the rim gets one more arc to the centre, its top lowered
            // by half the excess: 0.6 above becomes 0.3. The final position is then read again
            // from that arc.
            flight.Top -= flight.Excess * (Number.one - Number.half);
            flight.End = m_rimCenter;
            AddParaToSolution(ref flight, from, random);
            CalcFinalPara(flight.Last, out finalPos, out finalVec);
        }
        else
        {
            if (flight.BackBounce)
            {
                finalVec = Vector3.Slerp(velocity.normalized, Vector3.up, bOutAngleFixed) * speed * bOutVecFixed * new Number(1, 600);
                BoundsBounceVec(true, ref finalVec);
            }
            else
            {
                // Mirrors the fall into a rise. Only a flight with a single arc is scaled by
                // bOutVecFixed.
                finalVec = new Vector3(velocity.x, -velocity.y, velocity.z) * (flight.Arcs == 1 ? bOutVecFixed : Number.one);
                BoundsBounceVec(isAddMiddleState, ref finalVec);
            }
            EditeOutVec(xFixed, yFixed, zFixed, ref finalVec);
        }
    }

    /// <summary>Bounces on the rim until the ball has lost its height, or starts to roll.</summary>
    void AddMiddleState(ref Flight flight, Vector3 r0, Random random)
    {
        var above = m_ballRadius * 3 / 4;
        var moveH = Number.zero;
        if (!IsContinueOnBasket(flight.Excess, flight.BackBounce, isSuccess))
            return;
        // Arcs is 1 on entry and grows by one each round, so this loop adds at most 19 arcs.
        while (flight.Arcs < MAX_ARCS)
        {
            var from = flight.End;
            var velocity = flight.Last.GetFinalVec();
            if (IsBackBounce(flight.Arcs, velocity, CalcVecR0HoriAngle(from, velocity), flight.BackBounce, ref addUpForce))
            {
                // The step is fixed at the first contact and used for each later back bounce. The
                // call also moves from, so the next arc starts at the inner edge.
                if (flight.Arcs == 1)
                    moveH = FirstBackBounce(r0, above, random, ref from);
                flight.End = GetNextPoint(r0, velocity, from) - new Vector3(Number.zero, moveH, Number.zero);
                flight.Top = flight.End.y;
                flight.Excess = flight.End.y - r0.y;
                flight.BackBounce = true;
                Debug.Log("backBounce");
            }
            else
            {
                // Back bounces that no longer pass the test end here; they do not turn into
                // bounces on top of the rim.
                if (flight.BackBounce)
                    return;
                // The top drops by the same amount as the excess shrinks. An excess of 1 with a
                // factor of 0.6 lowers the top by 0.4 and leaves 0.6.
                flight.Top -= flight.Excess * (Number.one - reduceFixed);
                flight.Excess *= reduceFixed;
                flight.End = GetNextPoint(r0, velocity, from) + new Vector3(Number.zero, above, Number.zero);
            }
            if (flight.Arcs == 1 && !flight.BackBounce)
            {
                // The extra height goes to the second arc only, and the excess is taken again from
                // the raised top so that the tests below see it.
                flight.Top += addUpForce;
                flight.Excess = flight.Top - (r0.y + above);
            }
            // The last planned bounce. A made shot is sent to r0 exactly, which LeaveRim
            // recognises; a miss keeps its landing and leaves from there.
            if (flight.Arcs == FallInCount && !flight.BackBounce)
            {
                if (isSuccess)
                    flight.End = r0;
                AddParaToSolution(ref flight, from, random);
                return;
            }
            AddParaToSolution(ref flight, from, random);
            var turn = Vector3.AngleRad(Horizontal(from - r0), Horizontal(flight.End - r0));
            // A landing less than a quarter turn round the rim from the last contact becomes a
            // roll, after a back bounce or when the hop is low but still higher than above.
            if (turn < Math.HALF_PI && (flight.BackBounce || above < flight.Excess && flight.Excess < Number.half))
            {
                flight.CircleBound = true;
                return;
            }
            if (!IsContinueOnBasket(flight.Excess, flight.BackBounce, isSuccess))
                return;
        }
    }

    /// <summary>Puts the contact at the inner edge of the rim and returns how far the ball sinks with each bounce.</summary>
    Number FirstBackBounce(Vector3 r0, Number above, Random random, ref Vector3 contact)
    {
        Number moveH;
        if (isSuccess)
        {
            var depth = random.Range(Number.half, Number.one);
            MovePToR0(r0, m_ballRadius, Vector3.down * depth * above, ref contact);
            var count = random.Range(bounceCountMin, bounceCountMax);
            // Spreads the way down to half a radius below r0 over the bounces. From 0.1 radius
            // above with a count of 3 each step is 0.2, so the excess goes -0.1, -0.3, -0.5, where
            // IsContinueOnBasket stops.
            moveH = (contact.y - (r0.y - m_ballRadius / Number.two)) / count;
            Debug.LogFormat("moveH:{0}", moveH);
        }
        else
        {
            MovePToR0(r0, m_ballRadius, Vector3.down * (above * 4 / 3), ref contact);
            var count = random.Range(bounceCountMin, bounceCountMax);
            Debug.LogFormat(" success bounceCount:{0}", count);
            // Negative while the contact lies lower than a third of a radius above r0. The caller
            // subtracts it, so a miss climbs out towards the limit in IsContinueOnBasket.
            moveH = -(r0.y + m_ballRadius / 3 - contact.y) / count;
        }
        return moveH;
    }

    static bool IsBackBounce(int count, Vector3 velocity, Number angle, bool forceBounce, ref Number addUpForce)
    {
        Debug.LogWarningFormat("IsBackBounce deltaAngle:{0}", angle);
        // Back bounces begin at the first contact or not at all; later rounds are tested only if
        // one is already going on.
        if (count != 1 && !forceBounce)
            return false;
        var speed = velocity.magnitude;
        var theta = Math.Atan2(Math.Abs(velocity.y), Math.Sqrt(velocity.x * velocity.x + velocity.z * velocity.z));
        Debug.LogFormat("theta:{0}, v_vec.magnitude:{1}", theta, speed);
        // A fall steeper than 40.5 degrees, or a ball no faster than 1, does not come back off the
        // rim.
        if (theta > Math.PI * 9 / 40 || speed <= Number.one)
            return false;
        // More than 60 degrees away from the direction to the centre, the ball is heading into the
        // rim and comes back.
        if (angle > Math.PI / 3)
            return true;
        // Faster balls hop higher: a speed of 7.5 gives 1, and from 15 on it is 2.
        addUpForce = Math.Lerp(Number.zero, Number.two, speed / 15);
        Debug.LogFormat("addUpForce:{0}", addUpForce);
        return false;
    }

    bool IsContinueOnBasket(Number deltaH, bool isBackBounce, bool success)
    {
        if (!isBackBounce)
            return deltaH > new Number(0, 300);
        Debug.LogFormat("deltaH:{0}", deltaH);
        // The limits match the heights that FirstBackBounce aims at: a made shot goes on until it
        // has sunk half a radius below r0, a miss until it has climbed a third above.
        return success ? deltaH > -(m_ballRadius / Number.two) : deltaH < m_ballRadius / 3;
    }

    /// <summary>Appends the arc from a point to the flight's end.</summary>
    void AddParaToSolution(ref Flight flight, Vector3 from, Random random)
    {
        // Last, Curves, Time and Arcs must change together, because later stages read the final
        // velocity from Last and count bounces by Arcs.
        flight.Last = RandomParaCarve(from, flight.End, flight.Top, random);
        flight.Curves.Add(flight.Last);
        flight.Time += flight.Last.fTime;
        flight.Arcs++;
    }

    ShootSolution.SShootCurve RandomParaCarve(Vector3 pStart, Vector3 pEnd, Number top, Random random)
    {
        Debug.LogFormat("startPos:{0}, endPos:{1}", pStart, pEnd);
        // The results are dropped, but the draws advance the random sequence; without them later
        // draws from the same generator would differ.
        random.Range(Number.zero, m_rimRadius);
        random.Range(Number.zero, Number.two * Math.PI);
        var g = -Vector3.gravity.y * gFixed;
        Number speed, time;
        if (top - pStart.y > Number.zero)
        {
            // The time is the rise to the top plus the fall to the end. With g = 10, a top 5 above
            // the start and an end 1.25 below the top, the speed is 10 and the time 1 + 0.5. An
            // end above the top counts as no fall, which keeps the root real.
            speed = Math.Sqrt((top - pStart.y) * Number.two * g);
            time = speed / g + Math.Sqrt(Math.Max(top - pEnd.y, Number.zero) * Number.two / g);
        }
        else
        {
            var drop = Math.Abs(pStart.y - pEnd.y);
            speed = Math.Sign(pEnd.y - pStart.y) * Math.Sqrt(drop * Number.two * g);
            time = Math.Sqrt(Number.two * drop / g);
        }
        return new ShootSolution.SShootCurve
        {
            fTime = time,
            fEndPos = pEnd,
            fX_b = (pEnd.x - pStart.x) / time,
            fX_c = pStart.x,
            fY_a = -Number.half * g,
            fY_b = speed,
            fY_c = pStart.y,
            fZ_b = (pEnd.z - pStart.z) / time,
            fZ_c = pStart.z,
        };
    }

    /// <summary>
    /// The time is the angle to roll divided by the angular speed. One turn at speed 2 on an arm of
    /// 0.5, with cOnVecFixed at 1, takes 2 pi / 4, about 1.57. The speed must not be zero. At most
    /// one of isCircleIn and isInCircle is set, and neither for a miss.
    /// </summary>
    ShootSolution.CircleCurve RandomCircleCarve(Vector3 center, Vector3 startPos, Vector3 velocity, bool isVecReduce, bool success, bool inCircle)
    {
        var arm = startPos - center;
        var speed = velocity.magnitude;
        return new ShootSolution.CircleCurve
        {
            startPos = startPos,
            center = center,
            radius = new Number(0, 425) * Number.half,
            Vec = speed,
            dir = Vector3.Cross(velocity, arm).y < Number.zero ? 1 : -1,
            fTime = cCountFixed * Number.two * Math.PI / (speed / arm.magnitude * cOnVecFixed),
            isVecReduce = isVecReduce,
            isCircleIn = isVecReduce && success && !inCircle,
            isInCircle = success && inCircle,
        };
    }

    static void CalcFinalPara(ShootSolution.SShootCurve curve, out Vector3 pos, out Vector3 velocity)
    {
        pos = curve.GetPosition(curve.fTime);
        velocity = curve.GetFinalVec();
    }

    /// <summary>The far edge of the rim, seen from a place.</summary>
    static Vector3 GetForwardPoint(Vector3 pos, Vector3 rimCenter, Number rimRadius) =>
        rimCenter + Horizontal(rimCenter - pos).normalized * rimRadius;

    static Vector3 GetPOnBasket(Vector3 rimCenter, Number rimRadius, Random random, bool isRandom, Number fixedAngle)
    {
        var margin = Math.PI / 18;
        // A random angle stays 10 degrees clear of +x on both sides. A fixed one is given in units
        // of pi, so 0.5 lies on the +z side.
        var angle = isRandom ? random.Range(margin, Number.two * Math.PI - margin) : fixedAngle * Math.PI;
        return new Vector3(rimCenter.x + rimRadius * Math.Cos(angle), rimCenter.y, rimCenter.z + rimRadius * Math.Sin(angle));
    }

    static void MovePToR0(Vector3 r0, Number horiDelta, Vector3 vecDelta, ref Vector3 point) =>
        point = point + Horizontal(r0 - point).normalized * horiDelta + vecDelta;

    /// <summary>Tilts the landing point half-way from straight up towards the rim's centre, or away from it.</summary>
    void MoveToBoutPos(Vector3 r0, Vector3 pStart, ref Vector3 point)
    {
        var onRim = new Vector3(point.x, r0.y, point.z);
        // A ball that has already passed the centre meets the far side and is tilted inwards,
        // otherwise outwards. Halfway from upright is 45 degrees, and the distance from the rim is
        // kept.
        var direction = CalcEgdeInSide(point, Horizontal(point - pStart)) ? (r0 - onRim).normalized : (onRim - r0).normalized;
        point = onRim + Vector3.Slerp(Vector3.up, direction, Number.half) * (point - onRim).magnitude;
    }

    /// <summary>
    /// True when the ball moves away from the rim's centre.
    /// </summary>
    bool CalcEgdeInSide(Vector3 kPos, Vector3 kVec) => Vector3.Dot((m_rimCenter - kPos).normalized, kVec.normalized) < Number.zero;

    static Number GetRvecAngle(Vector3 center, Vector3 vec, Vector3 pn) => Vector3.AngleRad(vec.normalized, Horizontal(center - pn).normalized);

    Number CalcVecR0HoriAngle(Vector3 pos, Vector3 vec) => Vector3.AngleRad(Horizontal(m_rimCenter - pos), Horizontal(vec));

    /// <summary>Where a ball that leaves a point of the rim with a velocity meets the rim again.</summary>
    static Vector3 GetNextPoint(Vector3 center, Vector3 vec, Vector3 pn)
    {
        var angle = GetRvecAngle(center, vec, pn);
        // The path is a chord of the rim: leaving 30 degrees off the centre line, the ball meets
        // the circle again 180 - 60 = 120 degrees on. Past 90 degrees it heads outwards, and the
        // angle is mirrored back: 150 also gives 120.
        var turn = angle < Math.PI / Number.two ? Math.PI - Number.two * angle
            : angle <= Math.PI ? Number.two * angle - Math.PI
            : Number.zero;
        // A tiny turn would land the ball where it already is, so it moves on by 20 degrees.
        if (turn < new Number(0, 100))
            turn = Math.PI / 9;
        var side = Vector3.Cross((center - pn).normalized, vec.normalized).y < Number.zero ? 1 : -1;
        return GetNextPointByAngle(pn, side * turn, center);
    }

    /// <summary>
    /// Rotates about the vertical axis and keeps the height of p. A quarter turn takes an arm along
    /// +x to -z.
    /// </summary>
    static Vector3 GetNextPointByAngle(Vector3 p, Number theta, Vector3 center)
    {
        var arm = p - center;
        var cos = Math.Cos(theta);
        var sin = Math.Sin(theta);
        return new Vector3(center.x + cos * arm.x + sin * arm.z, p.y, center.z - sin * arm.x + cos * arm.z);
    }

    static void EditeOutVec(Number x, Number y, Number z, ref Vector3 vec) => vec *= new Vector3(x, y, z);

    /// <summary>A ball never leaves towards the backboard.</summary>
    static void BoundsBounceVec(bool needReverse, ref Vector3 vec)
    {
        if (vec.z <= Number.zero)
            return;
        // Flipping z alone mirrors the course; with x it goes back the way it came. (1, 2, 3)
        // becomes (1, 2, -3) or (-1, 2, -3).
        vec.z = -vec.z;
        if (needReverse)
            vec.x = -vec.x;
    }

    static Vector3 Horizontal(Vector3 vector) => new(vector.x, Number.zero, vector.z);
}
