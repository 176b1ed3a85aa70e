namespace Courtlark.Match;

/// <summary>What clips need beyond their samples: key frames with places, turns and windows, by kind of action.</summary>
public sealed class PlayerAnimAttribute
{
    public class KeyFrame(string id, int frame)
    {
        public readonly string id = id;
        public int frame = frame;
    }

    public sealed class KeyFrame_MoveToStartPos(string id, int frame, Vector3 toBasketOffset) : KeyFrame(id, frame)
    {
        public Vector3 toBasketOffset = toBasketOffset;
    }

    public sealed class KeyFrame_Root2BallOffSet(string id, int frame, Vector3 offset) : KeyFrame(id, frame)
    {
        public Vector3 offset = offset;
    }

    public sealed class KeyFrame_LayupShootPos(string id, int frame, Vector3 toBasketOffset) : KeyFrame(id, frame)
    {
        public Vector3 toBasketOffset = toBasketOffset;
    }

    public sealed class KeyFrame_Blockable(string id, int frame, int blockFrame) : KeyFrame(id, frame)
    {
        public int blockFrame = blockFrame;
    }

    public sealed class KeyFrame_Combo(string id, int frame, int blockableId, int blockFrame) : KeyFrame(id, frame)
    {
        public int blockableId = blockableId;
        public int blockFrame = blockFrame;
        public bool valid;
    }

    public sealed class KeyFrame_DefenderSpasticity(string id, int frame, int frameLength) : KeyFrame(id, frame)
    {
        public int frameLength = frameLength;
    }

    public sealed class KeyFrame_RotateToAngle(string id, int frame, bool bWorld, Number angle) : KeyFrame(id, frame)
    {
        public bool bWorld = bWorld;
        public Number angle = angle;
    }

    public sealed class KeyFrame_RotateToBasket(string id, int frame, int rot_type = 1, int rot_to = 1, int duration = 0)
        : KeyFrame(id, frame)
    {
        public int rot_type = rot_type;
        public int rot_to = rot_to;

        /// <summary>Frames.</summary>
        public int duration = duration;

        /// <summary>Frames per second of the clip; known once the samples are read.</summary>
        public Number frameRate = 1;
    }

    public sealed class AnimAttr(string strAnim)
    {
        public readonly string strAnim = strAnim;
        public readonly List<KeyFrame> keyFrame = [];
        public Number dunkOffSet = 1;

        /// <summary>The first key frame of that id.</summary>
        public KeyFrame? GetKeyFrame(string id)
        {
            foreach (var key in keyFrame)
            {
                if (key.id == id)
                    return key;
            }
            return null;
        }
    }

    public readonly OrderedDictionary<string, AnimAttr> m_dunkNear = [];
    public readonly OrderedDictionary<string, AnimAttr> m_dunkFar = [];
    public readonly OrderedDictionary<string, AnimAttr> m_layupNear = [];
    public readonly OrderedDictionary<string, AnimAttr> m_layupFar = [];
    public readonly OrderedDictionary<string, AnimAttr> m_rebound = [];
    public readonly OrderedDictionary<string, AnimAttr> m_catch = [];
    public readonly OrderedDictionary<string, AnimAttr> m_block = [];
    public readonly OrderedDictionary<string, AnimAttr> m_shoot = [];
    public readonly OrderedDictionary<string, AnimAttr> m_crossOver = [];
    public readonly OrderedDictionary<string, AnimAttr> m_backToBack = [];
    public readonly OrderedDictionary<string, AnimAttr> m_interception = [];
    public readonly OrderedDictionary<string, AnimAttr> m_pickup = [];
    public readonly OrderedDictionary<string, AnimAttr> m_pass = [];
    public readonly OrderedDictionary<string, AnimAttr> m_followingDunk = [];
    public readonly OrderedDictionary<string, AnimAttr> m_AlleyoopDunk = [];
    public readonly OrderedDictionary<string, AnimAttr> m_AlleyoopPass = [];
    public readonly OrderedDictionary<string, AnimAttr> m_boxout = [];
    public readonly OrderedDictionary<string, AnimAttr> m_boxoutTurnRound = [];
    public readonly OrderedDictionary<string, AnimAttr> m_reboundingBall = [];
    public readonly OrderedDictionary<string, AnimAttr> m_FakeAttackAndPass = [];
    public readonly OrderedDictionary<string, AnimAttr> m_FakeShootAndLayup = [];
    public readonly OrderedDictionary<string, AnimAttr> m_followingLayup = [];
    public readonly OrderedDictionary<string, AnimAttr> m_hold = [];

    readonly List<AnimAttr> found = new(32);

    /// <summary>All clips that belong to a state. The list is valid until the next call.</summary>
    public void GetAnimAttr(PlayerState.State state, out List<AnimAttr> lstAnimAttrs)
    {
        lstAnimAttrs = found;
        found.Clear();
        if (IsFoundByNameOnly(state))
            return;
        var (clips, more) = GetTables(state);
        Add(clips);
        Add(more);

        void Add(OrderedDictionary<string, AnimAttr>? table)
        {
            for (var i = 0; i < table?.Count; i++)
                found.Add(table.GetAt(i).Value);
        }
    }

    /// <summary>The clip of that name, if it belongs to the state.</summary>
    public AnimAttr? GetAnimAttrById(PlayerState.State state, string id)
    {
        var (clips, more) = GetTables(state);
        if (clips == null)
        {
            Debug.LogErrorFormat("Unable to find state mapping:{0}", state);
            return null;
        }
        if (clips.TryGetValue(id, out var attr) || (more != null && more.TryGetValue(id, out attr)))
            return attr;
        return null;
    }

    static bool IsFoundByNameOnly(PlayerState.State state) => state is
        PlayerState.State.eDefenseCross or PlayerState.State.eDefenseCrossStealBall
        or PlayerState.State.eDefenseCrossStealBallEarly or PlayerState.State.ePickup
        or PlayerState.State.eBackToBackAndBigHit or PlayerState.State.eRebound or PlayerState.State.eBlock
        or PlayerState.State.eFollowingDunk or PlayerState.State.eAlleyoopPass or PlayerState.State.aAlleyoopDunk;

    /// <summary>The clips of a state; layups and dunks have near and far ones.</summary>
    (OrderedDictionary<string, AnimAttr>? Clips, OrderedDictionary<string, AnimAttr>? More) GetTables(PlayerState.State state)
    {
        switch (state)
        {
            case PlayerState.State.eHold:
                return (m_hold, null);
            case PlayerState.State.eCrossOver:
            case PlayerState.State.eDefenseCross:
            case PlayerState.State.eDefenseCrossStealBall:
            case PlayerState.State.eDefenseCrossStealBallEarly:
                return (m_crossOver, null);
            case PlayerState.State.ePickup:
                return (m_pickup, null);
            case PlayerState.State.eCatch:
                return (m_catch, null);
            case PlayerState.State.eBackToStand:
            case PlayerState.State.eBackTurnRun:
            case PlayerState.State.eBackBlock:
            case PlayerState.State.eBackCompete:
            case PlayerState.State.eBackToBack:
            case PlayerState.State.eBackToBackForward:
            case PlayerState.State.eBackToBackAndBigHit:
                return (m_backToBack, null);
            case PlayerState.State.eInterception:
                return (m_interception, null);
            case PlayerState.State.eRebound:
                return (m_rebound, null);
            case PlayerState.State.ePass:
                return (m_pass, null);
            case PlayerState.State.eLayup:
                return (m_layupNear, m_layupFar);
            case PlayerState.State.ePrepareToShoot:
            case PlayerState.State.eShoot:
                return (m_shoot, null);
            case PlayerState.State.eDunk:
                return (m_dunkNear, m_dunkFar);
            case PlayerState.State.eBlock:
                return (m_block, null);
            case PlayerState.State.eBoxout:
                return (m_boxout, null);
            case PlayerState.State.eFollowingDunk:
                return (m_followingDunk, null);
            case PlayerState.State.eAlleyoopPass:
                return (m_AlleyoopPass, null);
            case PlayerState.State.aAlleyoopDunk:
                return (m_AlleyoopDunk, null);
            case PlayerState.State.eBoxoutTrunRound:
                return (m_boxoutTurnRound, null);
            case PlayerState.State.eReboundingBall:
                return (m_reboundingBall, null);
            case PlayerState.State.eFakeAttackAndPass:
                return (m_FakeAttackAndPass, null);
            case PlayerState.State.eFakeShootAndLayup:
                return (m_FakeShootAndLayup, null);
            case PlayerState.State.eFollowingLayup:
                return (m_followingLayup, null);
            default:
                return (null, null);
        }
    }
}
