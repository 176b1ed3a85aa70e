namespace Courtlark.Match;

public class PlayerState_Shoot : PlayerState_Skill
{
    public bool isHook;
    public bool isGreenHide;
    public uint shootSuccessUseSkillId;
    public uint roundplayer2pointcount;
    public uint roundplayer2pointhitcount;
    public uint roundplayer2pointinterferehitcount;
    public uint roundplayer2pointblockhitcount;
    public uint roundplayer3pointcount;
    public uint roundplayer3pointhitcount;
    public uint roundplayer3pointinterferehitcount;
    public uint roundplayer3pointblockhitcount;
    public uint hookSkillId = 3002;
    public uint roundplayerhookcount;
    public uint roundplayerhookhitcount;
    public uint roundplayerhookinterferehitcount;
    public uint roundplayerhookblockhitcount;
    public bool underBlockState;
    public Number frameRate;
    public bool inBaseLine3PointArea;
    public Number eventShootOutTime;
    public bool eventHandled;
    public Number eventLeaveGroundTime;
    public bool eventLeaveGroundHandle;
    public Number m_lastPrepareShootTime;
    public Vector3 m_leaveGroundPosition;

    public int minFrameCount { get; set; } = int.MaxValue;

    public PlayerState_Shoot(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eShoot;

    public override string[]? GetMixingAnimationList() => null;

    public override void OnEnter(PlayerState? lastState) { }

    public override void Update(Number fDeltaTime) { }

    public void BeginShoot(uint frameToShoot) { }

    public override void OnExit() { }
}
