namespace Courtlark.Match;

public sealed partial class SkillSystem
{
    /// <summary>Turns a command and a stick direction into one skill with its action chosen, or none.</summary>
    public SkillInstance? GetValidSkillInMatch(Command curCommand, EDirection dir, Predicate<SkillInstance>? filter = null) => null;

    public SkillInstance? GetVaildSkillInMatchSpecForRebound(EDirection dir) => null;
    public List<SkillInstance>? GetVaildFreeDunkSkills() => null;
    public SkillInstance? GetVaildFreeDunkSkill() => null;
    public SkillInstance? GetVaildFollowLayupSkill() => null;
    public bool _MatchArea(GameMatch match, SkillInstance instance) => false;
    public bool _MatchTime(GameMatch match, SkillInstance instance) => false;
    public bool _MatchActionCondition(SkillInstance instance) => false;
    public bool _MatchSkillSpecParam(SkillInstance instance, ref bool failedToAttack, ref Player? validDefender) => false;
    public bool _MatchStamina(SkillInstance instance) => false;
    public bool MatchAction(SkillInput input, SkillInstance instance, bool isCollaborateSkill) => false;
    public bool CheckBuff(SkillInstance instance) => false;
    public bool CheckTopBattleBuff(SkillInstance instance, SkillSpecParam param) => false;
    public List<SkillInstance>? _FilterSkills(List<SkillInstance>? list, Command cmd) => list;
    public SkillInstance? _MatchSkillByWeight(List<SkillInstance> list) => null;
}
