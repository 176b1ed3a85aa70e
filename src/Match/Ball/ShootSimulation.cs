namespace Courtlark.Match;

/// <summary>The gravity of computed flights, and the workshop in which developers shape recorded ones.</summary>
public class ShootSimulation
{
    public enum RecordState
    {
        None = 0,
        /// <summary>Record the start and the first landing point of the next shot.</summary>
        InitCurve = 1,
        /// <summary>Reuse them.</summary>
        ModifyCurve = 2,
    }

    static readonly PerMatch<ShootSimulation> _instance = new(() => new());

    public static ShootSimulation Instance => _instance.Value;

    public static readonly Number bInAngleFixed = Number.one;
    public static readonly Number bInVecFixed = new(0, 700);
    public static readonly Number cOutAngleFixed = Number.half;
    public static readonly Number cOutVecFixed = Number.one;

    public Vector3 m_rimCenter;
    public Number m_rimRadius;
    public Number m_ballRadius;

    /// <summary>Every released shot flies a freshly generated flight.</summary>
    public bool inEditeMode;

    /// <summary>Every shot flies one chosen flight of the loaded set.</summary>
    public bool inLockMode;
    public Number gFixed = new(0, 900);
    public bool isForward;
    public bool isSuccess;
    public Number H0 = new(4, 700);
    public bool isRandomEnd;
    public Number fBxzFixed;
    public bool isAddMiddleState = true;
    public bool isOpenIn = true;
    public bool isBounceIn;
    public int FallInCount = 10;
    public Number reduceFixed = new(0, 500);
    public Number addUpForce;
    public int bounceCountMin = 3;
    public int bounceCountMax = 3;
    public Number bOutAngleFixed = new(0, 600);
    public Number bOutVecFixed = new(0, 500);
    public Number cOnVecFixed = Number.one;
    public Number cVec = 4;
    public Number cCountFixed = Number.one;
    public Number xFixed = Number.one;
    public Number yFixed = Number.one;
    public Number zFixed = Number.one;
    public int keySector;
    public bool successSector = true;
    public int keyIndex;
    public Vector3 initPos;
    public Vector3 currentFBPos;
    public ShootSolution? currentSolution;
    public List<ShootSolution>? solutionList;

    public RecordState currentState { get; set; }

    public void EnterRecordState()
    {
        currentState = RecordState.None;
        solutionList?.Clear();
        solutionList = [];
    }

    public void SetRecordState(RecordState state)
    {
        if (state == RecordState.ModifyCurve && initPos == Vector3.zero)
            return;
        currentState = state;
    }

    public void Init(Vector3 rimCenter, Number rimRadius, Number ballRadius)
    {
        m_rimCenter = rimCenter;
        m_rimRadius = rimRadius;
        m_ballRadius = ballRadius;
    }

    public void CalcShootSolution(Vector3 startPos, Random random, ref ShootSolution solution) { }

    public static void CalculateShootCurve(out ShootSolution.SShootCurve curve, Vector3 vecInitPos, Vector3 vecInitVel) => curve = default;

    public bool Release(UBasketball ball) => true;
}
