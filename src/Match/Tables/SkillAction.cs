namespace Courtlark.Match;

/// <summary>A row of SkillAction: one way to carry a skill out, with its clips, the keys that call for it and what it may interrupt.</summary>
public sealed class SkillAction
{
    public uint id;
    public List<SkillInterrupt> interrupts = [];
    public List<SkillInput> inputs = [];
    /// <summary>A clip for each input, joined by "/"; one that differs by hand is written "L:clip&amp;R:clip".</summary>
    public string action_id = "";
    public List<uint> skillEffects = [];
    public string? camera_animation;
    public string basketAnimGoal = "";
    public string basketAnimNoGoal = "";
    public SkillInput block_key;
    public bool isGhost;
    public Number ghostStartWait;
    public Number ghostStopWait;

    public bool SameInput(SkillAction? other)
    {
        if (other == null || inputs.Count != other.inputs.Count)
            return false;
        for (var i = 0; i < inputs.Count; i++)
            if (inputs[i] != other.inputs[i])
                return false;
        return true;
    }
}

/// <summary>What a skill action may interrupt.</summary>
public struct SkillInterrupt
{
    public int type;
    public int id;
}
