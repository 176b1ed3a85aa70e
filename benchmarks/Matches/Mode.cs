using Courtlark.Match;
using MatchType = vesk.proto.msg.core.MatchType;

namespace Courtlark.Benchmarks.Matches;

/// <summary>A way to play, and how many play it on each side.</summary>
/// <param name="GameMode">The row of the table of game modes that sets the match up; 0 for none.</param>
sealed record Mode(string Name, MatchType Type, int Home, int Away, uint GameMode = 0)
{
    public static readonly Mode[] All =
    [
        new("three", MatchType.MT_NORMAL, 3, 3), new("two", MatchType.MT_NORMAL, 2, 2), new("one", MatchType.MT_NORMAL, 1, 1),
        new("duel", MatchType.MT_BULLFIGHT, 1, 1, 7), new("rebounds", MatchType.MT_REBOUND_STORM, 1, 2, 2), new("blocks", MatchType.MT_BLOCK_STORM, 1, 1, 3),
        new("balls", MatchType.MT_MASSBALL, 1, 1, 4), new("zones", MatchType.MT_GRABZONE, 1, 1, 5), new("points", MatchType.MT_GRABPOINT, 1, 1, 6),
    ];

    public static Mode Find(string name) =>
        Array.Find(All, mode => mode.Name == name) ?? throw new ArgumentException($"No mode {name}. There are {string.Join(", ", All.Select(mode => mode.Name))}.");

    /// <summary>The players of a team who take part: its big men for rebounds, otherwise its small ones.</summary>
    public uint[] Choose(uint[] team, int count) => Type == MatchType.MT_REBOUND_STORM ? team[^count..] : team[..count];

    /// <summary>Two modes need somebody at the controls: one to take the opening throw, one to block.</summary>
    public bool HasPerson => Type is MatchType.MT_BULLFIGHT or MatchType.MT_BLOCK_STORM;

    /// <summary>What that person does, with a little luck in the timing.</summary>
    public static Command Answer(GameMatch match) => match.m_stateMachine.m_curState!.m_eState switch
    {
        MatchState.State.eShowRule => Command.EndShowRule,
        MatchState.State.eFreeThrowStart => Command.Shoot,
        MatchState.State.ePlaying when match is GameMatch_BlockStorm { npc.m_StateMachine.m_curState: { m_eState: PlayerState.State.eLayup or PlayerState.State.eDunk } attack }
            && attack.time > new IM.Number(0, 300 + match.curGameUpdateID / 16 % 4 * 100) => Command.Block,
        _ => Command.None,
    };
}
