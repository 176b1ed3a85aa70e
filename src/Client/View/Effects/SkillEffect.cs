namespace Courtlark.Client;

/// <summary>An effect of one skill action or one buff, from waiting for its moment to the end of its objects.</summary>
public sealed class SkillEffect(SkillEffectData data, MatchView matchView, BallView? ballView, Command scmd)
{
    public const uint ON_BONE = 1;
    public const uint ON_BASKET = 2;
    public const uint ON_BALL = 3;

    public readonly SkillEffectData data = data;

    /// <summary>Its objects have been made, or it was given up.</summary>
    public bool spawned;
    public BallView? m_ball;
    public readonly MatchView _matchView = matchView;

    /// <summary>What each object follows.</summary>
    readonly Dictionary<SceneObject, SceneObject?> m_goSkillEffects = [];
    public bool isApplyToBuff;
    public readonly List<UEffectSelfDestroy> destoryTools = [];

    /// <summary>The view of the ball that the player held when the effect was prepared.</summary>
    public readonly BallView? ballView = ballView;

    /// <summary><see cref="Command.None"/> for buffs.</summary>
    public readonly Command scmd = scmd;

    public void AddEffect(SceneObject effect, SceneObject? tagPoint)
    {
        if (data.moveWithTagPoint == 0)
        {
            if (tagPoint == null)
            {
                Log.Info($"No tag point for effect: {effect.Name}");
                return;
            }
            effect.Parent = null;
            effect.Scale = Vector3.One;
            effect.Rotation = Quaternion.Identity;
        }
        if (tagPoint != null)
            effect.Position = tagPoint.Position;
        m_goSkillEffects[effect] = tagPoint;
        if (effect.Get<UEffectSelfDestroy>() is { } end)
            end.onFinish += OnEffectFinish;
    }

    public void OnEffectFinish(SceneObject effect) => m_goSkillEffects.Remove(effect);

    public void ViewUpdate()
    {
        if (!spawned || data.moveWithTagPoint != 0)
            return;
        foreach (var (effect, tagPoint) in m_goSkillEffects)
            if (tagPoint != null && effect != null)
                effect.Position = tagPoint.Position;
    }
}
