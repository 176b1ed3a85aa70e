namespace Courtlark.Match;

/// <summary>The turns whose inputs have arrived and wait for their step of the match. Their numbers never skip.</summary>
public sealed class TurnManager
{
    /// <summary>The turn taken out last.</summary>
    public int curExecTurnID;

    public Action<TurnInfo>? onNewTurn;
    public Action<FrameInfo>? onNewFrame;
    readonly Queue<TurnInfo> turnQ = [];
    TurnInfo? lastTurn;

    /// <summary>The turn that arrived last, 0 before the first.</summary>
    public int curServerTurnID => lastTurn?.turnID ?? 0;

    public void NewTurn(List<FrameInfo> frames)
    {
        foreach (var frame in frames)
        {
            if (lastTurn != null && frame.frame_num != lastTurn.turnID + 1)
            {
                Debug.LogWarningFormat("Turn uncontinious. Last:{0} New:{1}", lastTurn.turnID, frame.frame_num);
                continue;
            }
            lastTurn = MatchUtils.ConvertTurnInfo(frame);
            turnQ.Enqueue(lastTurn);
            onNewTurn?.Invoke(lastTurn);
            onNewFrame?.Invoke(frame);
        }
    }

    public TurnInfo? NextTurn()
    {
        if (!turnQ.TryDequeue(out var turn))
            return null;
        if (turn.turnID != curExecTurnID + 1)
            Debug.LogErrorFormat("{0} != {1} + 1, Impossible!", turn.turnID, curExecTurnID);
        curExecTurnID = turn.turnID;
        return turn;
    }
}
