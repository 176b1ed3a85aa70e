-- What the practice screen offers, tab by tab. An entry has an icon, a tint, a lesson, a goal and start(); one with an id takes its title from the table Practice.
Practices = {}

local BEST = "PracticeBest_"

-- The account's best result on this machine, of a drill by its id or of a party game by its match type. 0 for none.
function Practices.Best(record)
    return CommonFunction.PreferGetInt(BEST .. record)
end

function Practices.Keep(record, result)
    if result > Practices.Best(record) then
        CommonFunction.PreferSetInt(BEST .. record, result)
        CommonFunction.PreferSave()
    end
end

local ATTACK, TEAM, DEFENCE = { "#A32258", "#F2557F" }, { "#11705F", "#2FB98E" }, { "#1B43AB", "#3C8CF5" }
local GUIDED_COURSE, RULE_COURSE, SKILL_COURSE = 20001, 10003, 20002

-- The ids of a family are its levels.
local FAMILIES = {
    { name = "MOVE", tint = TEAM, icons = { "Rush" }, ids = { 10001 } },
    { name = "PASS", tint = TEAM, icons = { "Pass" }, ids = { 10007 } },
    { name = "LAYUP", tint = ATTACK, icons = { "Dunk" }, ids = { 10008 } },
    { name = "SHOOT", tint = ATTACK, icons = { "Shoot", "Zones", "Target" }, ids = { 10004, 10005, 10006 } },
    { name = "REBOUND", tint = DEFENCE, icons = { "Rebound", "BoxOut", "Trophy" }, ids = { 10010, 10011, 10012 } },
    { name = "BLOCK", tint = DEFENCE, icons = { "Block", "Defend", "Trophy" }, ids = { 10009, 10015, 10016 } },
}

local function client()
    return GameSystem.Instance.mClient
end

-- The server holds the room, so that it can pay the award.
local function startDrill(entry)
    RoomByTypeCtrl.PlayAlone({
        match_type = MatchType.MT_SPECALTRIN, league_type = LeagueType.LT_PRACTISE, practise = { specil_train_practise_id = entry.id },
    })
end

local function startSkillCourse()
    GameProcessUtil.OnNotifyGameStart()
    client():CreatePractiseGame(MatchType.MT_SKILLGUIDE, LeagueType.LT_PRACTISE, SKILL_COURSE, 0)
end

-- A game that needs no server: the street game is for the whole team, all others are for one.
function Practices.Play(matchType)
    client():CreateLocalGame(matchType, LeagueType.LT_PRACTISE, matchType == MatchType.MT_NORMAL and Roles.Team() or { Roles.Picked() })
end

-- What one learns there, and how it is won.
local function explain(name, entry)
    entry.lesson, entry.goal = text("STR_PRACTICE_" .. name .. "_LESSON"), "STR_PRACTICE_" .. name .. "_GOAL"
    return entry
end

local function localGame(name, icon, tint, matchType)
    return explain(name, {
        title = text("STR_PRACTICE_" .. name), intro = text("STR_PRACTICE_" .. name .. "_INTRO"), icon = icon, tint = tint,
        start = function() Practices.Play(matchType) end,
    })
end

function Practices.Drills()
    local entries = {}
    for _, family in ipairs(FAMILIES) do
        for level, id in ipairs(family.ids) do
            table.insert(entries, explain(family.name, {
                id = id, family = family.name, icon = family.icons[level], tint = family.tint, level = level, levels = #family.ids, start = startDrill, record = id,
            }))
        end
    end
    return entries
end

-- The next drill of a family that the player hasn't passed, or its last one.
function Practices.Next(family)
    local found
    for _, entry in ipairs(Practices.Drills()) do
        if entry.family == family then
            found = entry
            if not MainPlayer.Instance:IsPractiseCompleted(entry.id) then
                break
            end
        end
    end
    return found
end

function Practices.Courses()
    return {
        explain("GUIDED", { id = GUIDED_COURSE, icon = "Cone", tint = TEAM, start = startDrill }),
        explain("RULES", { id = RULE_COURSE, icon = "Whistle", tint = DEFENCE, start = startDrill }),
        explain("SKILL", { id = SKILL_COURSE, icon = "Dunk", tint = ATTACK, start = startSkillCourse }),
        localGame("DUEL", "Person", ATTACK, MatchType.MT_GAMEGUIDE1ON1),
    }
end

-- The party games, alone against the computer and with their rules explained.
function Practices.Career()
    local entries = {}
    for _, mode in ipairs(Modes) do
        if mode.league == LeagueType.LT_ENTERTAINMENT and Modes.HasCareer(mode) then
            table.insert(entries, explain("CAREER_" .. mode.name, {
                title = Modes.Title(mode), intro = text("STR_PRACTICE_CAREER_" .. mode.name), icon = mode.icon, tint = #entries < 2 and DEFENCE or ATTACK,
                start = function() RoomByTypeCtrl.PlayAlone({ match_type = mode.type, league_type = LeagueType.LT_CAREER }) end, record = mode.type,
            }))
        end
    end
    return entries
end

function Practices.Freeplay()
    return {
        localGame("ALONE", "Ball", ATTACK, MatchType.MT_FREEPRACTICE),
        localGame("GAME", "Team", TEAM, MatchType.MT_NORMAL),
    }
end
