-- How a match has ended. After a match on a server the client sets "pack", the server's answer;
-- after one of the player's own the hall sets "result" (see GameProcessUtil.ReadResult).
local UIChallengeResult = { uiName = "UIChallengeResult" }

local figures = { "Score", "Rebound", "Assist", "Block", "Steal" }

function UIChallengeResult:Awake()
    click(self.gameObject, "Window/Hall", function() self:Leave(false) end)
    click(self.gameObject, "Window/Again", function() self:Leave(true) end)
end

local function readPlayers(list, into)
    for _, data in ipairs(list) do
        local role = GameSystem.Instance.RoleBaseConfigData2:GetConfigData(data.role_id)
        table.insert(into, {
            Name = data.name ~= "" and data.name or role and fullName(data.role_id) or "", Score = data.total_score, Rebound = data.rebound,
            Assist = data.assist, Block = data.block, Steal = data.steal, isBest = data.mvp == 1,
        })
    end
end

-- The account's own team comes first.
local function readPack(pack)
    local answer = protobuf.decode("vesk.proto.msg.ExitGameResp", pack)
    local isAway = false
    for _, data in ipairs(answer.away_data) do
        isAway = isAway or data.acc_id == MainPlayer.Instance.AccountID
    end
    local result = { players = {}, own = answer.home_score, other = answer.away_score }
    if isAway then
        result.own, result.other = result.other, result.own
    end
    readPlayers(isAway and answer.away_data or answer.home_data, result.players)
    readPlayers(isAway and answer.home_data or answer.away_data, result.players)
    return result
end

function UIChallengeResult:Start()
    local result = self.result or readPack(self.pack)
    local window = self.gameObject:Need("Window")
    local outcome = result.own > result.other and "WIN" or result.own < result.other and "LOSE" or "DRAW"
    label(window, "Title").Text = text("STR_RESULT_" .. outcome)
    if outcome ~= "WIN" then
        local band = part(window, "Band", "Shape")
        band.Color, band.ColorTo = Color.New(.42, .44, .72, 1), Color.New(.23, .2, .45, 1)
        for _, name in ipairs({ "Title", "Own", "Colon", "Other" }) do
            label(window, name).EdgeColor = Color.New(.09, .07, .18, 1)
        end
    end
    label(window, "Own").Text = tostring(result.own)
    label(window, "Other").Text = tostring(result.other)
    label(window, "Hall/Text").Text = text("STR_RESULT_HALL")
    label(window, "Again/Text").Text = text("STR_RESULT_AGAIN")
    for _, figure in ipairs(figures) do
        local title = label(window, "Head/" .. figure)
        title.Text, title.Size, title.Color = text("STR_RESULT_" .. figure:upper()), 20, Color.New(.73, .7, .9, 1)
    end
    for i = 1, 6 do
        local row, player = window:Need("Row" .. i), result.players[i]
        row.Active = player ~= nil
        if player then
            label(row, "Name").Text = player.Name
            row:Need("Best").Active = player.isBest
            for _, figure in ipairs(figures) do
                label(row, figure).Text = tostring(player[figure])
            end
        end
    end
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
