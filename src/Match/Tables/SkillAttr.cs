namespace Courtlark.Match;

/// <summary>A row of SkillAttr: one skill, with its levels and actions.</summary>
public sealed class SkillAttr
{
    public uint id;
    public string? name;
    public string? icon;
    public string? intro;
    public string? cast;
    public SkillType type;
    public SkillSubType subtype;
    /// <summary>The <see cref="Command"/> that the skill serves.</summary>
    public uint action_type;
    public uint key_index;
    public List<int> positions = [];
    public List<int> recommend = [];
    public List<uint> roles = [];
    /// <summary>The <see cref="Area"/>s in which it may be used; empty means anywhere.</summary>
    public List<uint> area = [];
    /// <summary>1 needs the ball, 2 needs to be without it.</summary>
    public List<int> condition = [];
    public List<uint> collaborateSkills = [];
    public Number attrange;
    /// <summary>0 for anyone.</summary>
    public uint gender;
    public uint isFilter;
    public string? video;
    public uint skillType;
    public List<uint> corpRankeUnlock = [];
    public uint maxLevel;
    public int maxStrengthenLevel;
    public uint skillRankImg;
    public uint skillRankTex;
    public List<uint> perSkillArray = [];
    public OrderedDictionary<PlayerActionEventHandler.AnimEvent, int> sound_evts = [];
    public OrderedDictionary<uint, SkillLevel> levels = [];
    public List<SkillAction> actions = [];
    public OrderedDictionary<uint, uint> equip_conditions = [];
    public OrderedDictionary<int, SkillSideEffect> side_effects = [];
    public SkillGroupInfo groupInfo = new();

    public SkillLevel? GetSkillLevel(uint level) => levels.Find(level);

    public bool FitGender(uint gender) => this.gender == 0 || this.gender == gender;

    public bool SameAction(SkillAttr? other)
    {
        if (other == null || actions.Count != other.actions.Count)
            return false;
        for (var i = 0; i < actions.Count; i++)
            if (!actions[i].SameInput(other.actions[i]))
                return false;
        return true;
    }
}
