namespace Courtlark.Match;

public class PlayerState_Steal : PlayerState_Skill
{
    public bool m_bGetBall;
    public Player? stealTarget;
    public bool m_success;
    public int count { get; set; }
    public int succCount { get; set; }
    public Number maxDist2Target { get; set; }
    public bool isEffectiveSteal;

    public void OnSteal()
    {
    }

    public static bool InStealPosition(Player player, UBasketball? ball, SkillInstance? skill) => false;

    public static Vector3 GetStealPosition(Player target, SkillInstance? skill) => default;

    public static void EnterHold(Player holder)
    {
    }

    public PlayerState_Steal(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
