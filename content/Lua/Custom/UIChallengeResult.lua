-- How a match has ended. After a match on a server the client sets "pack", the server's answer; the match itself may be gone by then.
-- after one of the player's own the hall sets "result" (see GameProcessUtil.ReadResult).
require "Custom/Common/Practices"

local UIChallengeResult = { uiName = "UIChallengeResult" }

local FIGURES = { "Score", "Rebound", "Assist", "Block", "Steal" }
local TEAM_SIZE = 3

function UIChallengeResult:Awake()
    self.window = self.gameObject:Need("Window")
    for name, action in pairs({ Hall = self.Leave, Again = self.PlayAgain, Grade = self.OpenGrade }) do
        label(self.window, name .. "/Text").Text = text("STR_RESULT_" .. name:upper())
        click(self.window, name, function() action(self) end)
    end
end

local function readSide(score, lines)
    local side = { score = score }
    for _, data in ipairs(lines) do
        local role = Roles.LookOf(data.role_id)
        table.insert(side, {
            Name = data.name ~= "" and playerName(data.name) or role and fullName(role) or "", role = role, isBest = data.mvp == 1,
            Score = data.total_score, Rebound = data.rebound, Assist = data.assist, Block = data.block, Steal = data.steal,
        })
        side.isOwn = side.isOwn or data.acc_id == MainPlayer.Instance.AccountID
    end
    return side
end

local function readPack(pack)
    local answer = protobuf.decode("vesk.proto.msg.ExitGameResp", pack)
    local home, away = readSide(answer.home_score, answer.home_data), readSide(answer.away_score, answer.away_data)
    local match = GameSystem.Instance.mClient.mCurMatch
    if match and answer.match_type == MatchType.MT_REBOUND_STORM then
        -- The shooter only feeds balls. Lines stand in the order of the match's players, the home side first.
        table.remove(away, match.shooter.index + 1 - #home)
    end
    return {
        own = away.isOwn and away or home, other = away.isOwn and home or away,
        career = answer.league_type == LeagueType.LT_CAREER and answer.match_type or nil,
        isRanked = match and answer.league_type == LeagueType.LT_QUALIFYING, isPointsOnly = Modes.CountsPointsOnly(answer.match_type),
    }
end

-- Single players have their side's score, whatever the mode counts, and the winner is the best.
local function scoreSingles(own, other)
    for side, rival in pairs({ [own] = other, [other] = own }) do
        if side[1] then
            side[1].Score = side.score
            side[1].isBest = side.score > rival.score or side.score == rival.score and side[1].isBest
        end
    end
end

function UIChallengeResult:Start()
    local result = self.result or readPack(self.pack)
    local areTeams = math.max(#result.own, #result.other) > 1
    if not areTeams then
        scoreSingles(result.own, result.other)
    end
    self.hasPlayed = not (self.isWatching or self.isReferee)
    self:ShowScore(result.own.score, result.other.score)
    if result.career then
        Practices.Keep(result.career, result.own.score)
    end
    local rows = self.window:Need("Rows")
    rows:Need("Head/Name").Active, rows:Need("Rivals").Active = areTeams, areTeams
    for _, figure in ipairs(FIGURES) do
        label(rows, "Head/" .. figure).Text = text("STR_RESULT_" .. figure:upper())
        if result.isPointsOnly and figure ~= "Score" then
            for _, row in ipairs({ "Head", "Own1", "Other1" }) do
                rows:Need(row .. "/" .. figure).Active = false
            end
        end
    end
    self.window:Need("Best").Active = false
    for i = 1, TEAM_SIZE do
        self:ShowPlayer(rows:Need("Own" .. i), result.own[i])
        self:ShowPlayer(rows:Need("Other" .. i), result.other[i])
    end
    part(rows, nil, "Grid"):Reposition()
    self:ShowButtons(self.hasPlayed and result.isRanked == true)
end

function UIChallengeResult:ShowScore(own, other)
    local window, outcome = self.window, not self.hasPlayed and "FINAL" or own > other and "WIN" or own < other and "LOSE" or "DRAW"
    label(window, "Title").Text = text("STR_RESULT_" .. outcome)
    label(window, "Own").Text = tostring(own)
    label(window, "Other").Text = tostring(other)
    if outcome ~= "WIN" then
        local band = part(window, "Band", "Shape")
        band.Color, band.ColorTo = Color.New(.42, .44, .72, 1), Color.New(.23, .2, .45, 1)
        for _, name in ipairs({ "Title", "Own", "Colon", "Other" }) do
            label(window, name).EdgeColor = Color.New(.09, .07, .18, 1)
        end
    end
end

function UIChallengeResult:ShowPlayer(row, player)
    row.Active = player ~= nil
    if not player then
        return
    end
    label(row, "Name").Text = player.Name
    for _, figure in ipairs(FIGURES) do
        label(row, figure).Text = tostring(player[figure])
    end
    local hasPortrait = player.role ~= nil
    row:Need("Face/Icon").Active = hasPortrait
    if hasPortrait then
        Roles.ShowFace(row, "Face/Icon", player.role)
    end
    if player.isBest then
        local card = self.window:Need("Best")
        card.Active, row:Need("Best").Active = true, true
        label(card, "Name").Text = player.Name
        label(card, "Figures").Text = text("STR_RESULT_POINTS", player.Score)
        if hasPortrait then
            Roles.ShowBust(card, "Bust", player.role)
        end
    end
end

-- After a ranked match the grade comes first: its screen moves the account's scores on.
function UIChallengeResult:ShowButtons(isGradeDue)
    self.window:Need("Grade").Active = isGradeDue
    self.window:Need("Hall").Active = not isGradeDue
    self.window:Need("Again").Active = not isGradeDue and self.hasPlayed
end

function UIChallengeResult:OpenGrade()
    local screen = addItem("Prefab/GUI/UIQualifyingNewerResultPanel", LuaUIManager.RootBasePanel)
    LuaHelper.SetClickOKCallback(screen, function() self:ShowButtons(false) end)
end

function UIChallengeResult:PlayAgain()
    self:Leave(true)
end

function UIChallengeResult:Leave(again)
    self.gameObject:Destroy()
    local hall = TopPanelManager:Find("UIHall")
    if not hall then
        GameSystem.Instance.mClient:Reset()
        jumpToUI("UIHall", 0, { again = again })
    elseif again then
        hall:Play()
    end
end

return UIChallengeResult
