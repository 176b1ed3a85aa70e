namespace Courtlark.Match;

/// <summary>An account's input in one turn: where its stick points, and its command.</summary>
public struct TurnInput
{
    public InputDirection dir;
    public Command cmd;

    /// <summary>Returned to the account's client, which measures the round trip with it; 0 for none.</summary>
    public uint pingID;
}

/// <summary>What a turn says about the link of an account: that it was lost, or is back.</summary>
public struct TurnClientState
{
    /// <summary>The account's place in the match.</summary>
    public int index;

    /// <summary>0 and 1: offline, 2: back again.</summary>
    public int state;
}

/// <summary>The inputs of all accounts in one turn of a match, in the order of their places.</summary>
public sealed class TurnInfo
{
    public int turnID;
    public readonly List<TurnInput> inputs = [];
    public readonly List<TurnClientState> client_states = [];
}
