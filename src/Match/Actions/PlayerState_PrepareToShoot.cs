namespace Courtlark.Match;

public class PlayerState_PrepareToShoot : PlayerState_Skill
{
    public bool mCanShoot;
    public SkillInstance? mCachedShootSkill;

    public PlayerState_PrepareToShoot(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.ePrepareToShoot;

    public override void OnEnter(PlayerState? lastState) { }

    public override void Update(Number fDeltaTime) { }

    public void OnPrepareToShoot() { }

    protected override void _OnActionDone() { }

    public override void OnExit() { }
}

public class PlayerState_PrepareToShoot_ForceShoot(PlayerStateMachine owner, GameMatch match) : PlayerState_PrepareToShoot(owner, match)
{
    protected SkillInstance? _inst;
}
