-- What the client tells the hall about matches.
GameProcessUtil = {}

-- A match of the player's own begins.
function GameProcessUtil.OnNotifyGameStart()
end

-- After a match, or when the player has left one.
function GameProcessUtil.ReturnFromMatchOrUISelectRole(matchType, leagueType, selectRole)
    local match = GameSystem.Instance.mClient.mCurMatch
    leaveMatch(leagueType, { result = match and match.over and GameProcessUtil.ReadResult(match) or nil })
end

function GameProcessUtil.JoinGameProcess(body)
    RoomByTypeCtrl.OnJoined(Platform.Read("JoinRoomResp", body))
end

-- The server's answer to a choice of character. The seats show the choice by the room's next notice.
function GameProcessUtil.SelectFightRoleHandle(body)
    Platform.Refused(Platform.Read("NotifySelectFightRole", body))
end

-- The game server has let a spectator go.
function ExitWatchGame()
    leaveMatch("UIWatchList")
end

function ExitRefereeGame()
    leaveMatch("UIHall")
end

-- The question mark beside the scream dial.
function showScreamRule()
    CommonFunction.ShowRitchTip(text("STR_SCREAM_RULE"), nil, nil, nil, nil, nil, false)
end

-- The score, the player's own side first, and what each player has done.
function GameProcessUtil.ReadResult(match)
    local result = { players = {}, own = match.m_homeScore, other = match.m_awayScore }
    local teams = { match.m_homeTeam, match.m_awayTeam }
    if not match.m_homeTeam:InTeam(MainPlayer.Instance.AccountID) then
        result.own, result.other = result.other, result.own
        teams[1], teams[2] = teams[2], teams[1]
    end
    local best
    for _, team in ipairs(teams) do
        for player in each(match.playerMgr.m_Players) do
            if player.m_team == team then
                local did, role = player.mStatistics, GameSystem.Instance.RoleBaseConfigData2:GetConfigData(player.m_id)
                local row = {
                    Name = role and fullName(player.m_id) or player.m_name, Score = did.total_score, Rebound = did.success_rebound_times,
                    Assist = did.secondary_attack, Block = did.success_block_times, Steal = did.success_steal_times,
                }
                row.worth = row.Score + row.Rebound + row.Assist + row.Block + row.Steal
                if not best or row.worth > best.worth then
                    best = row
                end
                table.insert(result.players, row)
            end
        end
    end
    if best then
        best.isBest = true
    end
    return result
end
