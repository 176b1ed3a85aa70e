namespace Courtlark.Client;

/// <summary>What the player chose to see in a match, which scripts set, and their calls about matches.</summary>
public static partial class LuaHelper
{
    public static bool MatchSceneEffectEnable;
    public static bool MatchPlayerEffectEnable;

    /// <summary>The names above the players' heads are written out in full.</summary>
    public static bool MatchAllNameEnable;

    /// <summary>They are the roles' names, not the players'.</summary>
    public static bool MatchModelNameEnable;

    /// <summary>The match's enumeration and the protocol's share their values.</summary>
    public static MatchType GetOrginMatchType(int matchType) => (MatchType)matchType;

    /// <summary>The matches that were played on this device alone, as a body of MessageMatchRecordListRsp.</summary>
    public static byte[] ListOwnReplays() => Codec.Encode(OwnReplays.List());

    public static void PlayOwnReplay(string id) => OwnReplays.Play(id);

    /// <summary>Leaves the match that the player is watching.</summary>
    public static void SendWatchGameExit() => MatchMsgCenter.SendWatchGameExit(isFinalMatch: false);
}
