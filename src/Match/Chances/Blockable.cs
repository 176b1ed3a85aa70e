/*
 * Turns the clip's "blockable" key frame into a window in seconds and compares the current clip
 * time with it. Init sets the window but not the time, which Update supplies before the three
 * properties are read.
 */
namespace Courtlark.Match;

/// <summary>Whether the shot, layup or dunk that a player is making can be blocked at this moment.</summary>
public sealed class Blockable(Player player)
{
    /// <summary>Clip times in seconds.</summary>
    public Number m_fBlockableBeginTime;
    public Number m_fBlockableEndTime;
    public Number m_fCurTime;

    public Player? m_player = player;

    /// <summary>
    /// Both bounds are exclusive, so the empty window left by a missing key frame never allows a
    /// block.
    /// </summary>
    public bool blockable => m_fBlockableBeginTime < m_fCurTime && m_fCurTime < m_fBlockableEndTime;
    public bool tooEarly => m_fCurTime <= m_fBlockableBeginTime;
    public bool tooLate => m_fCurTime >= m_fBlockableEndTime;

    public void Init(PlayerAnimAttribute.AnimAttr? animAttr, Number framerate, int beginFrameOffset = 0)
    {
        m_fBlockableBeginTime = Number.zero;
        m_fBlockableEndTime = Number.zero;
        if (animAttr?.GetKeyFrame("blockable") is not PlayerAnimAttribute.KeyFrame_Blockable key)
            return;

        // Key frame 30 with offset 6, 9 blockable frames and 30 frames a second gives 0.8 to 1.1.
        m_fBlockableBeginTime = (Number)(key.frame - beginFrameOffset) / framerate;
        m_fBlockableEndTime = m_fBlockableBeginTime + (Number)key.blockFrame / framerate;
    }

    public void Update(Number fCurTime) => m_fCurTime = fCurTime;

    public void Clear()
    {
        m_fBlockableBeginTime = Number.zero;
        m_fBlockableEndTime = Number.zero;
        m_fCurTime = Number.zero;
        m_player = null;
    }
}
