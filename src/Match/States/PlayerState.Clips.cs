namespace Courtlark.Match;

/// <summary>What a player is doing: the clips of a state.</summary>
public partial class PlayerState
{
    /// <summary>Fills the clip map from a setting that names a clip for each side ("F:clip&amp;B:clip").</summary>
    protected void AddClips(string setting, params ReadOnlySpan<(string Side, AnimType Type)> sides)
    {
        foreach (var entry in Common.GetString(setting).Split('&'))
        {
            if (entry.Split(':') is not [var side, var clip, ..])
                continue;
            foreach (var (name, type) in sides)
                if (name == side)
                    m_mapAnimType[type] = clip;
        }
    }

    /// <summary>The clip that a setting names, if it names one.</summary>
    protected void AddClip(AnimType type, string setting)
    {
        if (setting != "")
            m_mapAnimType[type] = setting;
    }

    /// <summary>Makes the type's clip this state's action and blends into it. With root motion, the clip moves the player from where he stands.</summary>
    protected void PlayAction(AnimType type, bool rootMotion = false)
    {
        m_animType = type;
        m_curAction = GetOwnClip(type);
        CrossFadeAction(rootMotion);
    }

    /// <summary>The clip of a type. A type without one gets a clip that no table knows: its action ends at once.</summary>
    protected string GetOwnClip(AnimType type)
    {
        if (m_mapAnimType.TryGetValue(type, out var clip))
            return clip;
        Debug.LogErrorFormat("Player state {0} has no clip {1}.", m_eState, type);
        return "none";
    }

    /// <summary>Blends into this state's action. With root motion, the clip moves the player from where he stands.</summary>
    protected void CrossFadeAction(bool rootMotion = false)
    {
        m_player.animMgr.CrossFade(m_curAction, rootMotion);
        if (rootMotion)
            m_player.animMgr.GetRootMotion(m_curAction).Reset();
    }

    /// <summary>Seconds after which the state's action reaches a key frame, in whole steps.</summary>
    protected Number GetKeyFrameTime(string keyFrame) => m_player.GetAnimKeyFrameTime(m_eState, m_curAction, keyFrame);

    protected Number GetClipDuration() => m_player.animMgr.GetPlayInfo(m_curAction).animData?.duration ?? Number.zero;

    protected string GetClip(State state, AnimType type) =>
        m_stateMachine.GetState(state)?.m_mapAnimType.GetValueOrDefault(type, "") ?? "";

    protected static Number GetClipEnd(AnimationManager.PlayInfo playing) =>
        playing.speed < Number.zero ? playing.time : playing.animData?.duration ?? Number.zero;

    /// <summary>Turns the player, while he moves, by the angle that the clip's key frame gives, seen from his way to the basket.</summary>
    protected void TurnWithClip()
    {
        if (GetRotateToAngle() is not { } key)
            return;
        var target = Quaternion.AngleAxis(key.angle, Vector3.up) * m_player.dirToBasket;
        var seconds = (Number)key.frame / m_player.animMgr.GetFrameRate(m_curAction);
        m_relAngle = key.angle;
        m_turningSpeed = Math.Deg2Rad(Vector3.Angle(m_player.forward, target)) / seconds;
        m_rotateTo = RotateTo.eBasket;
        m_rotateType = RotateType.eSmooth;
        m_bMoveForward = false;
    }

    /// <summary>The same turn at once, from a given way to the basket.</summary>
    protected void FaceAsClip(Vector3 toBasket)
    {
        if (GetRotateToAngle() is { } key)
            m_player.forward = Quaternion.AngleAxis(key.angle, Vector3.up) * toBasket;
    }

    PlayerAnimAttribute.KeyFrame_RotateToAngle? GetRotateToAngle() =>
        m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction)?.GetKeyFrame("RotateToAngle")
            as PlayerAnimAttribute.KeyFrame_RotateToAngle;
}
