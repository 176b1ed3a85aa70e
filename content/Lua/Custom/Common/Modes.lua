-- What can be played in a room: the named rows of the table by which the servers open them. Seats are those of the home and of the away side that people may take.
Modes = {}

-- By match type: what can also be played alone, under Practice.
local careers = {}

for _, row in ipairs(readTable("RoomMode")) do
    if tonumber(row.league) == LeagueType.LT_CAREER then
        careers[tonumber(row.type)] = true
    end
    if row.name ~= "" then
        table.insert(Modes, {
            name = row.name, icon = row.icon, type = tonumber(row.type), league = tonumber(row.league), home = tonumber(row.home), away = tonumber(row.away),
            referee = row.referees ~= "0", isPointsOnly = row.points_only == "1",
        })
    end
end

-- Nil for what no room offers, such as drills. A party game that is played alone counts as what it is in a room.
function Modes.Find(matchType, leagueType)
    for _, mode in ipairs(Modes) do
        if mode.type == matchType and (mode.league == leagueType or leagueType == LeagueType.LT_CAREER and careers[matchType]) then
            return mode
        end
    end
end

function Modes.HasCareer(mode)
    return careers[mode.type]
end

function Modes.CountSeats(mode)
    return mode.home + mode.away + (mode.referee and 1 or 0)
end

function Modes.Title(mode)
    return text("STR_MODE_" .. mode.name)
end

-- Whether figures other than the points mean nothing there, whatever league it is played in.
function Modes.CountsPointsOnly(matchType)
    for _, mode in ipairs(Modes) do
        if mode.type == matchType then
            return mode.isPointsOnly
        end
    end
end
