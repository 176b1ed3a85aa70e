-- What can be played in a room. Seats are those of the home and of the away side that people may take.
Modes = {
    { name = "THREE", icon = "Team", type = MatchType.MT_NORMAL, league = LeagueType.LT_REGULAR, home = 3, away = 3 },
    { name = "RANKED", icon = "Trophy", type = MatchType.MT_NORMAL, league = LeagueType.LT_QUALIFYING, home = 3, away = 3 },
    { name = "REFEREE", icon = "Whistle", type = MatchType.MT_NORMAL, league = LeagueType.LT_ROOM, home = 3, away = 3, referee = true },
    { name = "WHEEL", icon = "Wheel", type = MatchType.MT_WHEEL_NORMAL, league = LeagueType.LT_REGULAR, home = 3, away = 3 },
    { name = "TWO", icon = "Pair", type = MatchType.MT_DOUBLE, league = LeagueType.LT_REGULAR, home = 2, away = 2 },
    { name = "ONE", icon = "Person", type = MatchType.MT_1V1PLUS, league = LeagueType.LT_REGULAR, home = 1, away = 1 },
    { name = "REBOUND", icon = "Rebound", type = MatchType.MT_REBOUND_STORM, league = LeagueType.LT_ENTERTAINMENT, home = 1, away = 1 },
    { name = "BLOCK", icon = "Block", type = MatchType.MT_BLOCK_STORM, league = LeagueType.LT_ENTERTAINMENT, home = 1, away = 0 },
    { name = "BALLS", icon = "Balls", type = MatchType.MT_MASSBALL, league = LeagueType.LT_ENTERTAINMENT, home = 1, away = 1 },
    { name = "ZONES", icon = "Zones", type = MatchType.MT_GRABZONE, league = LeagueType.LT_ENTERTAINMENT, home = 1, away = 1 },
    { name = "POINTS", icon = "Target", type = MatchType.MT_GRABPOINT, league = LeagueType.LT_ENTERTAINMENT, home = 1, away = 1 },
    { name = "DUEL", icon = "Duel", type = MatchType.MT_BULLFIGHT, league = LeagueType.LT_ENTERTAINMENT, home = 1, away = 1 },
}

-- Nil for what no room offers, such as drills.
function Modes.Find(matchType, leagueType)
    for _, mode in ipairs(Modes) do
        if mode.type == matchType and mode.league == leagueType then
            return mode
        end
    end
end

function Modes.Title(mode)
    return text("STR_MODE_" .. mode.name)
end
