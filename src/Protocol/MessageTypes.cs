using vesk.proto.msg;

namespace Courtlark.Protocol;

/// <summary>Finds the class of a message.</summary>
public static class MessageTypes
{
    /// <summary>Some ids carry a message of another name.</summary>
    static readonly Dictionary<MsgID, Type> renamed = new()
    {
        [MsgID.AccessTokenUpdateID] = typeof(NotifyMasterMatchConfig),
        [MsgID.QueryPlayerShowBaseReqID] = typeof(QueryPlayerBaseShowReq),
        [MsgID.QueryPlayerShowBaseRespID] = typeof(QueryPlayerBaseShowResp),
        [MsgID.QueryPlayerShowDetailReqID] = typeof(QueryPlayerDetailShowReq),
        [MsgID.QueryPlayerShowDetailRespID] = typeof(QueryPlayerDetailShowResp),
        [MsgID.RefreshQualifyingNewInfoID] = typeof(QualifyingNewInfo),
        [MsgID.RefreshLadderInfoID] = typeof(PvpLadderInfo),
        [MsgID.GetTaskAwardReqID] = typeof(GetTaskAward),
        [MsgID.BeginGuideReqID] = typeof(BeginGuideModuleReq),
        [MsgID.BeginGuideRespID] = typeof(BeginGuideModuleResp),
        [MsgID.EndGuideReqID] = typeof(EndGuideModuleReq),
        [MsgID.EndGuideRespID] = typeof(EndGuideModuleResp),
        [MsgID.NotifyRoleProficienChangeID] = typeof(NotifyRoleProficiencyChange),
        [MsgID.ExitWatchGameRespID] = typeof(ExitGameResp),
        [MsgID.SendDelPlayerRankingRspID] = typeof(SendDelPlayerRankingResp),
    };

    /// <summary>The class of the message that travels under an id; none for ids that only the servers use among themselves.</summary>
    public static Type? Find(MsgID id) =>
        renamed.GetValueOrDefault(id) ?? (id.ToString() is [.. var name, 'I', 'D'] ? Find($"{typeof(MsgID).Namespace}.{name}") : null);

    /// <summary>The class with this full name; a class inside another follows it after a point.</summary>
    public static Type? Find(string fullName)
    {
        // Brackets, commas and the like have a meaning of their own in the names that reflection takes.
        if (fullName is "" || !fullName.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_'))
            return null;
        var assembly = typeof(Message).Assembly;
        var type = assembly.GetType(fullName);
        if (type == null && fullName.LastIndexOf('.') is > 0 and var point)
            type = assembly.GetType($"{fullName[..point]}+{fullName[(point + 1)..]}");
        return type is { IsSealed: true } && type.IsSubclassOf(typeof(Message)) ? type : null;
    }
}
