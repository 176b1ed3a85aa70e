namespace Courtlark.Match;

public class PlayerState_Dunk : PlayerState_DunkAction
{
    public uint roundplayerdunkcount;
    public uint roundplayerdunkhitcount;
    public uint roundplayerdunkinterferehitcount;
    public uint roundplayerdunkblockhitcount;
    public bool underBlockState;
    public bool hasDistrub;
    public int minFrameCount { get; set; } = int.MaxValue;
    public SkillInstance? passSkillInstance => null;

    public PlayerState_Dunk(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
