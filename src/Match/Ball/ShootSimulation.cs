namespace Courtlark.Match;

/// <summary>The gravity of computed flights, and the workshop in which developers shape recorded ones.</summary>
public partial class ShootSimulation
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

    /// <summary>The arc of a ball that nothing holds. The caller sets how long it lasts.</summary>
    public static void CalculateShootCurve(ref ShootSolution.SShootCurve curve, Vector3 vecInitPos, Vector3 vecInitVel)
    {
        curve.fX_a = Number.zero;
        curve.fX_b = vecInitVel.x;
        curve.fX_c = vecInitPos.x;
        curve.fY_a = Number.half * Vector3.gravity.y * Instance.gFixed;
        curve.fY_b = vecInitVel.y;
        curve.fY_c = vecInitPos.y;
        curve.fZ_a = Number.zero;
        curve.fZ_b = vecInitVel.z;
        curve.fZ_c = vecInitPos.z;
    }

    /// <summary>In the developers' modes a released ball flies another solution than the drawn one. False when the locked sector has none.</summary>
    public bool Redirect(UBasketball ball)
    {
        if (inEditeMode)
            Generate(ball);
        else if (inLockMode)
            return FlyLocked(ball);
        return true;
    }

    void Generate(UBasketball ball)
    {
        if (ball.m_shootSolution is not { } solution)
            return;
        var scene = ball.match.mCurScene;
        solution.ClearCurve();
        solution.m_bSuccess = false;
        Init(scene.mBasket.m_vShootTarget, scene.mBasket.m_rim.radius, ball.m_ballRadius);
        var start = ball.position;
        if (currentState == RecordState.InitCurve)
            initPos = start;
        else if (currentState == RecordState.ModifyCurve)
            start = initPos;
        CalcShootSolution(start, ball.match.m_random, solution);
        solution.m_vInitPos = start;
        currentSolution = solution.Clone();
    }

    bool FlyLocked(UBasketball ball)
    {
        Debug.LogWarningFormat("sector:{0} index:{1}", keySector, keyIndex);
        var sector = ConfigManager.Instance.GetConfig<ShootSolutionManager>().m_ShootSolutionSectors[keySector];
        var solutions = successSector ? sector.success : sector.fail;
        if (solutions.Count == 0)
            return false;
        ball.m_shootSolution = solutions[System.Math.Clamp(keyIndex, 0, solutions.Count - 1)];
        return true;
    }
}
