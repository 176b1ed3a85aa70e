namespace Courtlark.Client;

/// <summary>The label on its object says what a key does in the present match. Where it does nothing, its line leaves the grid.</summary>
public sealed class CommandWords : Component
{
    /// <summary>What each command is called, such as "Block=block, Rebound=rebound".</summary>
    [Setting] public string Words { get; set; } = "";

    protected override void OnStarted()
    {
        var words = from word in Words.Split(", ") select word.Split('=') into pair where Exists(Enum.Parse<Command>(pair[0])) select pair[1];
        var text = Object.Need<Label>().Text = string.Join(", ", words);
        Object.Parent!.Active = text.Length > 0;
        Object.GetAbove<Grid>()?.Reposition();
    }

    static bool Exists(Command command)
    {
        if (GameSystem.Instance.mClient?.mCurMatchView?.mainRole is not { } player)
            return true;
        return command switch
        {
            Command.Pass or Command.RequireBall or Command.PickAndRoll or Command.CutIn when player.m_team.GetMemberCount() == 1 => false,
            Command.Switch => player.m_team.isEnableSwitch(),
            _ => player.match is not GameMatch_Party party || party.IsPlayCommand(command),
        };
    }
}
