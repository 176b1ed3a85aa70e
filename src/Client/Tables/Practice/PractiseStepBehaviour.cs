namespace Courtlark.Client;

/// <summary>Who controls a player during a drill step: the user, or the computer with a task.</summary>
public struct PractiseStepBehaviour
{
    public PractiseStepBehaviourType type;
    public List<string>? parameters;
}
