namespace Courtlark.Client;

/// <summary>
/// For developers who tune shot curves: passes edited values on to the shot simulation, and shows the main role's sector in a small window.
/// The fields are edited from the console's script line. Each has a twin, "pre...", with the value last passed on.
/// </summary>
public abstract class ShotTuningPanel : Component
{
    const int FONT_SIZE = 20;

    /// <summary>A fall-in count that no shot reaches.</summary>
    const int NEVER_FALLS_IN = 100;

    [Setting] public Rect startRect = new(10, 10, 100, 50);
    [Setting] public bool updateColor = true, allowDrag = true;
    [Setting] public Color color = Color.White;
    public string sector = "";

    public bool isAddMiddleState = true, isOpenIn, isBounceIn, isForward, success;
    public float xFixed = 1, yFixed = 1, zFixed = 1, gFixed, H0 = 4.4f, addUpForce, bOutAngleFixed = 1, bOutVecFixed = 1, reduceFixed = 0.5f;
    public int fallInCount = 10, BCount = 3;

    bool preIsAddMiddleState = true, preIsOpenIn, preIsBounceIn, preIsForward, preSuccess;
    float preXFixed = 1, preYFixed = 1, preZFixed = 1, preGFixed, preH0 = 4.4f, preAddUpForce, preBOutAngleFixed = 1, preBOutVecFixed = 1, preReduceFixed = 0.5f;
    int preFallInCount = 10, preBCount = 3;

    private protected ShotTuningPanel(float gravity) => gFixed = preGFixed = gravity;

    private protected static ShootSimulation Simulation => ShootSimulation.Instance;
    private protected abstract Color TextColor { get; }

    protected override void OnOverlay() => startRect = Overlay.Window(0, startRect, "", DoMyWindow, allowDrag);

    /// <summary>Tells whether the value was edited, and remembers it.</summary>
    private protected static bool Edited<T>(T value, ref T twin)
    {
        var isEdited = !EqualityComparer<T>.Default.Equals(value, twin);
        twin = value;
        return isEdited;
    }

    private protected static void Push<T>(T value, ref T twin, ref T target)
    {
        if (Edited(value, ref twin))
            target = value;
    }

    private protected static void Push(float value, ref float twin, ref Number target)
    {
        if (Edited(value, ref twin))
            target = Number.Raw((int)MathF.Round(value * Number.FRACTION_RANGE));
    }

    private protected void PushFlight()
    {
        var simulation = Simulation;
        Push(isAddMiddleState, ref preIsAddMiddleState, ref simulation.isAddMiddleState);
        PushWayIn(simulation);
        Push(isForward, ref preIsForward, ref simulation.isForward);
        Push(xFixed, ref preXFixed, ref simulation.xFixed);
        Push(yFixed, ref preYFixed, ref simulation.yFixed);
        Push(zFixed, ref preZFixed, ref simulation.zFixed);
        Push(gFixed, ref preGFixed, ref simulation.gFixed);
        Push(H0, ref preH0, ref simulation.H0);
        Push(addUpForce, ref preAddUpForce, ref simulation.addUpForce);
        Push(bOutAngleFixed, ref preBOutAngleFixed, ref simulation.bOutAngleFixed);
        Push(bOutVecFixed, ref preBOutVecFixed, ref simulation.bOutVecFixed);
        Push(reduceFixed, ref preReduceFixed, ref simulation.reduceFixed);
    }

    private protected void PushOutcome(bool withFallInCount)
    {
        if (withFallInCount)
            Push(fallInCount, ref preFallInCount, ref Simulation.FallInCount);
        if (Edited(BCount, ref preBCount))
            Simulation.bounceCountMin = Simulation.bounceCountMax = BCount;
        if (!Edited(success, ref preSuccess))
            return;
        Simulation.isSuccess = success;
        if (!success)
            (isOpenIn, isBounceIn, fallInCount) = (false, false, NEVER_FALLS_IN);
    }

    private protected void FindSector()
    {
        if (GameSystem.Instance.mClient is { mCurMatch: { } match, mCurMatchView.mainRole: { } role } && match.IsInState(MatchState.State.ePlaying))
            sector = $"{ConfigManager.Instance.GetConfig<ShootSolutionManager>().CalcSectorIdx(match.mCurScene.mBasket.m_rim.center, role.position)}";
    }

    /// <summary>A clean shot and one that bounces in exclude each other, and both need a success. A clean one has no middle state.</summary>
    void PushWayIn(ShootSimulation simulation)
    {
        if (!isOpenIn)
            simulation.isOpenIn = preIsOpenIn = false;
        else if (!isAddMiddleState && !preIsOpenIn)
        {
            isOpenIn = success;
            if (success)
                (simulation.isOpenIn, preIsOpenIn, isBounceIn) = (true, true, false);
        }
        if (isBounceIn && !success || !Edited(isBounceIn, ref preIsBounceIn))
            return;
        simulation.isBounceIn = isBounceIn;
        isOpenIn &= !isBounceIn;
    }

    void DoMyWindow() => Overlay.CenteredLabel(sector, new(FONT_SIZE, TextColor, Height: startRect.Height));
}
