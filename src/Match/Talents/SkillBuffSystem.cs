namespace Courtlark.Match;

/// <summary>The buffs of one player, at most one of each kind. Whoever wants to know what talents make of a number asks here.</summary>
public sealed class SkillBuffSystem :
    Player.IListener,
    PlayerStateMachine.IListener,
    PlayerActionEventHandler.IListener,
    GameMatch.IListener,
    MatchStateMachine.IListener,
    UBasket.IListener
{
    public readonly List<SkillBuff> m_skillBuffs = [];
    public readonly List<uint> m_talentID = [];

    public SkillBuffSystem(Player player)
    {
        m_player = player;
        specialTalentId = player.m_talentId;
    }

    public Player m_player { get; set; }
    public List<uint> specialTalentId { get; set; }

    public void InitBuffs()
    {
    }

    public void Update(Number dt)
    {
    }

    public void AddBuff(SkillBuff buff, uint talentId)
    {
    }

    public void AddTalentBuff(uint talentId)
    {
    }

    public void AddFeedBackBuff(uint talentId, Player receiver, Number factor)
    {
    }

    public SkillBuff? GetSkillBuff(SkillBuff.BName kind) => null;

    public bool CheckSkillBuffActive(SkillBuff.BName kind) => false;

    public PrecNumber ApplyTalentBuff(SkillBuff.BName kind, SkillSpecParam param, PrecNumber value, int index) => value;

    public bool ApplyTalentBuff(SkillBuff.BName kind) => false;

    public PrecNumber ApplyTalentFeedBackBUff(SkillBuff.BName kind, SkillSpecParam param, PrecNumber value, int index) => value;

    public void ApplyTalentFeedBackBUff(SkillBuff.BName kind, Number dt)
    {
    }

    public void ApplyTalentBuffCout(SkillBuff.BName kind)
    {
    }

    public void SetAddBuffPlayer(Player giver, SkillBuff.BName kind)
    {
    }

    public void SetMyTeamBuffCount(SkillBuff.BName kind, Number value)
    {
    }

    public void ResetSystem()
    {
    }

    public void ResetBuff(SkillBuff.BName kind)
    {
    }
}
