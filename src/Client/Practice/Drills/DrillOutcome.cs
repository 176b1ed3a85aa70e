namespace Courtlark.Client;

/// <summary>How the last drill ended. It outlives the match, for the result window of the practice screen.</summary>
public sealed class DrillOutcome : Singleton<DrillOutcome>
{
    PractiseBehaviour.ObjectiveState[] states = [];

    /// <summary>0 when there is none.</summary>
    public uint PractiseId { get; private set; }
    public bool IsPassed { get; private set; }

    public void Keep(uint id, PractiseBehaviour.ObjectiveState[] objectives, bool isPassed) => (PractiseId, states, IsPassed) = (id, objectives, isPassed);

    public void Fill(PractiseResult window)
    {
        window.practise_id = PractiseId;
        window.states = states;
        window.num_complete = (uint)states.Count(state => state == PractiseBehaviour.ObjectiveState.Completed);
        window.completed = IsPassed;
    }

    public void Clear() => PractiseId = 0;
}
