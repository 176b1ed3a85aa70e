namespace Courtlark.Match;

/// <summary>What an account does in a turn.</summary>
public struct TurnInput
{
    public InputDirection dir;
    public Command cmd;

    /// <summary>Returned to the account's client, which measures the round trip with it; 0 for none.</summary>
    public uint pingID;
}

/// <summary>News of an account's client.</summary>
public struct TurnClientState
{
    /// <summary>The account's place in the match.</summary>
    public int index;

    /// <summary>0 and 1: offline, 2: back again.</summary>
    public int state;
}

/// <summary>What all accounts do in one turn of a match, in the order of their places.</summary>
public sealed class TurnInfo
{
    public int turnID;
    public readonly List<TurnInput> inputs = [];
    public readonly List<TurnClientState> client_states = [];
}
