using RecordState = Courtlark.Match.ShootSimulation.RecordState;

namespace Courtlark.Client;

/// <summary>A panel for developers who record shot curves. The sector is red while a recorded curve is being modified.</summary>
public sealed class SolutionSet() : ShotTuningPanel(gravity: 0.8f)
{
    public bool isInEditeMode, isLockMode, isSucSector = true;
    public RecordState state;
    public float cVec = 4, cCount;
    public int keySector = 24, keyIndex;

    bool preIsInEditeMode, preIsLockMode, preIsSucSector = true;
    RecordState preState;
    float preCVec = 4, preCCount;
    int preKeySector = 24, preKeyIndex;

    private protected override Color TextColor => Simulation.currentState is RecordState.None or RecordState.InitCurve ? color : GameUtils.red;

    protected override void OnStarted() => Simulation.EnterRecordState();

    protected override void OnFrame()
    {
        var simulation = Simulation;
        Push(isLockMode, ref preIsLockMode, ref simulation.inLockMode);
        Push(keySector, ref preKeySector, ref simulation.keySector);
        Push(keyIndex, ref preKeyIndex, ref simulation.keyIndex);
        Push(isSucSector, ref preIsSucSector, ref simulation.successSector);
        if (Edited(isInEditeMode, ref preIsInEditeMode))
        {
            simulation.inEditeMode = isInEditeMode;
            if (!isInEditeMode)
                return;
        }
        if (Edited(state, ref preState))
            simulation.SetRecordState(state);
        PushFlight();
        Push(cVec, ref preCVec, ref simulation.cOnVecFixed);
        Push(cCount, ref preCCount, ref simulation.cCountFixed);
        PushOutcome(withFallInCount: true);
        FindSector();
    }
}
