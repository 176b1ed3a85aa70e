namespace Courtlark.Match;

/// <summary>The skills that a player may use in this match, filed by input and by command.</summary>
public sealed partial class SkillSystem
{
    public SkillSystem(Player player, bool onlyShoot) => this.player = player;

    public Player player { get; }

    /// <summary>What it takes to start a sprint.</summary>
    public Number m_startRushStamina { get; private set; }

    /// <summary>Per second of sprinting.</summary>
    public Number m_rushStamina { get; private set; }

    /// <summary>Basic and special skills by their command.</summary>
    public Dictionary<Command, List<SkillInstance>> m_basicMatchedSkills { get; set; } = [];

    /// <summary>All skills by the inputs that trigger them, in the order in which the inputs were first filed.</summary>
    public OrderedDictionary<SkillInput, List<SkillInstance>> m_cachedSkillList { get; set; } = [];

    public Dictionary<uint, SkillInstance> m_skillInstanceList { get; set; } = [];

    public List<SkillInstance> GetSkillList(SkillType type, RoleInfoCore? roleInfo) => [];
    public void AddSkill(SkillInstance instance, bool onlyShoot, MatchTraceSkillInfo? trace) { }
    public static void MergeSkillList(SkillType type, Player player, List<SkillInstance> list, List<uint> idsToAdd, List<uint>? idsToHide) { }
    public static void AddCollaborateSkill(List<SkillInstance> list, SkillInstance instance, Player player) { }
    public List<SkillInstance>? GetBasicSkillsByCommand(Command cmd) => null;
    public List<SkillInstance> GetSkillList(Command cmd) => [];
    public List<SkillInstance>? GetSkillList(Command cmd, EDirection dir, InputDirType type) => null;
    public SkillInstance? GetSkillInstanceById(uint id) => null;
    public SkillInstance? GetRoleInfoSkillInstanceById(uint id, RoleInfoCore roleInfo) => null;

    /// <summary>Collects the clip names of an action text ("a/L:b&amp;R:c").</summary>
    public static void ParseActionByConfig(string text, List<string> list) { }

    public void AddSkillInstance(SkillInstance instance) { }
    public SkillInstance? GetCurSkill() => null;

    /// <summary>The skill before the current one.</summary>
    public SkillInstance? GetLastSkill() => null;

    /// <summary>The attribute that the skill being cast adds, hedged against its opposite.</summary>
    public void HegdingToValue(string attrName, ref int value) { }

    public void GetAttrValueByName(string attrName, ref int value, SkillInstance instance) { }
}
