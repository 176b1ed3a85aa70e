namespace Courtlark.Match;

public class PlayerState_Layup : PlayerState_Skill
{
    public uint roundplayerlayupcount;
    public uint roundplayerlayuphitcount;
    public uint roundplayerlayupinterferehitcount;
    public uint roundplayerlayupblockhitcount;
    public bool underBlockState;
    public bool hasDisturb;
    public Number frameRate;
    public bool m_bRateFixed;
    public PrecNumber m_layupRate;

    public int minFrameCount { get; set; } = int.MaxValue;
    public bool m_bShootOut { get; set; }
    public SkillInstance? passSkillInstance { get; set; }

    public PlayerState_Layup(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eLayup;

    public override void OnEnter(PlayerState? lastState) { }

    public override bool IsInCombo(int comboId) => false;

    public override void Update(Number fDeltaTime) { }

    public override void OnExit() { }
}
