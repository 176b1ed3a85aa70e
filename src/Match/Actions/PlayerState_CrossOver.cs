namespace Courtlark.Match;

public class PlayerState_CrossOver : PlayerState_Skill
{
    public enum CrossDir
    {
        None = 0,
        Left = 1,
        Right = 2,
    }

    public bool crossed { get; set; }
    public bool crossSucess { get; set; }
    public int count { get; set; }
    public int defendedCount { get; set; }
    public int minFrameCount { get; set; } = int.MaxValue;
    public CrossDir m_crossDir;
    public Vector3 targetPos;

    public static Number CalcCrossRate(Player crosser, Player defender) => Number.zero;

    public PlayerState_CrossOver(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
