/*
 * Holds the data of one share to a friend and the enums that sort shares by place, kind, tag and
 * action, with the codes for a missing messenger.
 */
namespace SDKManager;

public readonly record struct ShareToFriendData(eSharePlat plat, int act, string openid, string title, string summary, string url, string imageUrl,
    string mediaId, string preview, ShareTag tag, string ext);

/// <summary>Pim and Tolo are messengers. With each one shares in a chat, or in public: in the zone or the timeline.</summary>
public enum eSharePlat
{
    /// <summary>
    /// Scene_None has the same value, so a share with no scene set is handled as a Pim chat.
    /// </summary>
    PimScene_Session = 0,
    PimScene_Zone = 1,
    ToloScene_Session = 2,
    ToloScene_Timeline = 3,
    Scene_None = 0,
}

public enum eShareType
{
    ShareToFriend = 1,
    StructedShare = 2,
    Photo = 3,
    ChallengeResultShre = 1001,
    RoleAcquireShare = 1002,
    ActivityShare = 1003,
    ChallengeResultShow = 1004,
    KingShare = 1005,
}

/// <summary>
/// Numbered from 0 in order, so an unset tag is MSG_INVITE, not NONE, which is 9. Inserting a tag
/// shifts those after it.
/// </summary>
public enum ShareTag
{
    MSG_INVITE,
    MSG_SHARE_MOMENT_HIGH_SCORE,
    MSG_SHARE_MOMENT_BEST_SCORE,
    MSG_SHARE_MOMENT_CROWN,
    MSG_SHARE_FRIEND_HIGH_SCORE,
    MSG_SHARE_FRIEND_BEST_SCORE,
    MSG_SHARE_FRIEND_CROWN,
    MSG_FRIEND_EXCEED,
    MSG_HEART_SEND,
    NONE,
    MSG_SHARE_FRIEND_PVP,
}

public enum ShareAction
{
    TOLO_SNS_JUMP_SHOWRANK,
    TOLO_SNS_JUMP_URL,
    TOLO_SNS_JUMP_APP,
}

/// <summary>
/// ShareManager looks up the tip's text by the member's name, so renaming one also needs a new row
/// key.
/// </summary>
public enum SDKInternalErrorCode
{
    Pim_NOT_INSTALL = -5,
    Tolo_NOT_INSTALL = -6,
}
