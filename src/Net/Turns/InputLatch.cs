namespace Courtlark.Net;

/// <summary>
/// For the local game server and the online one: collects a player's inputs between two turns. What is held repeats in every turn;
/// what is pressed and released within one turn still reaches it; a ping id is carried once.
/// </summary>
public sealed class InputLatch
{
    TurnInput prevInput;
    TurnInput curInput;

    /// <summary>Releases of inputs that no turn has carried yet; they take effect a turn later.</summary>
    TurnInput nextInput;

    /// <summary>A latch that starts with "no direction, no command"; a new one has nothing to say until its first input.</summary>
    public static InputLatch Released() => new() { curInput = new() { dir = InputDirection.None, cmd = Command.None } };

    public void Add(TurnInput input)
    {
        if (input.dir == InputDirection.None && curInput.dir != InputDirection.None && curInput.dir != prevInput.dir)
            nextInput.dir = InputDirection.None;
        else if (input.dir != InputDirection.Null)
            (curInput.dir, curInput.pingID, nextInput.dir) = (input.dir, input.pingID, InputDirection.Null);

        if (input.cmd == Command.None && curInput.cmd != Command.None && curInput.cmd != prevInput.cmd)
            nextInput.cmd = Command.None;
        else if (input.cmd != Command.Null)
            (curInput.cmd, curInput.pingID, nextInput.cmd) = (input.cmd, input.pingID, Command.Null);
    }

    /// <summary>The input of the turn that is being made.</summary>
    public TurnInput Take()
    {
        prevInput = curInput;
        if (nextInput.dir != InputDirection.Null)
            curInput.dir = nextInput.dir;
        if (nextInput.cmd != Command.Null)
            curInput.cmd = nextInput.cmd;
        curInput.pingID = 0;
        nextInput = default;
        return prevInput;
    }
}
