-- The room that the player is in, and what he asks of the server about it. UIRoom shows it.
--   room: match_type, league_type, and info, the server's RoomInfo; nil outside a room
--   last: the request that opened the room of the last match, for "Play again"
RoomByTypeCtrl = {}
local Room = RoomByTypeCtrl

-- The server's numbers for the sides of a room.
Room.HOME, Room.AWAY, Room.REFEREE = 0, 1, 2

local RAT_CHANGE_POS, RAT_INVITE = 1, 7
local RIS_WORLD = 1

-- The CreateRoomReq that awaits its answer, and whether its match is to start as soon as the room is open.
local opening, startsAtOnce

local function show()
    local screen = TopPanelManager:Find("UIRoom")
    if screen and screen.started then
        screen:Show()
    end
end

-- Every request about a room names the account and the mode.
local function send(name, fields)
    local room = Room.room
    if not room then
        return
    end
    fields.acc_id, fields.room_id = MainPlayer.Instance.AccountID, room.info.id
    fields.match_type, fields.league_type = room.match_type, room.league_type
    Platform.Send(name, fields)
end

local function enter(answer)
    Room.room = { match_type = answer.match_type, league_type = answer.league_type, info = answer.room_info }
    Room.last = { match_type = answer.match_type, league_type = answer.league_type }
    Room.Pick(Roles.Picked())
end

-- The request holds match_type, league_type and whatever else the mode needs of a CreateRoomReq.
function Room.Open(request)
    Room.Leave()
    request.acc_id = MainPlayer.Instance.AccountID
    opening, startsAtOnce = request, false
    Platform.Send("CreateRoomReq", request)
end

-- A match against the computer, without the room's screen.
function Room.PlayAlone(request)
    Room.Open(request)
    startsAtOnce = true
end

function Room.Leave()
    send("ExitRoomReq", {})
    Room.CloseRoom()
end

function Room.Pick(role)
    Roles.Pick(role)
    send("SelectFightRole", { role_id = role, flag = 1, role_pos = 0 })
end

function Room.MoveTo(side)
    send("RoomActionReq", { type = RAT_CHANGE_POS, invite_source = RIS_WORLD, pos_action = { dest_side = side } })
end

function Room.Invite()
    send("RoomActionReq", { type = RAT_INVITE, invite_source = RIS_WORLD })
end

function Room.Start()
    send("StartMatchReq", {})
end

function Room.IsHost()
    return Room.room ~= nil and Room.room.info.master_acc_id == MainPlayer.Instance.AccountID
end

function Room.HasCompany()
    local info = Room.room and Room.room.info
    return info ~= nil and #info.home_info + #info.away_info + #info.view_info > 1
end

-- Forgets the room locally; the server is not told.
function Room.CloseRoom()
    Room.room, opening = nil, nil
end

-- A match begins, and its room ends with that.
function Room.OnMatch()
    if Room.room then
        Room.last.wasAlone = not Room.HasCompany()
    else
        Room.last = nil
    end
    Room.CloseRoom()
end

-- The player has accepted an invitation.
function Room.OnJoined(answer)
    enter(answer)
    if TopPanelManager:Find("UIRoom") then
        show()
    else
        jumpToUI("UIRoom")
    end
end

-- The host has left.
function Room.DestroyRoomHander()
    if not Room.room or Room.IsHost() then
        return
    end
    Room.CloseRoom()
    if TopPanelManager:Find("UIRoom") then
        jumpToUI("UIHall")
    end
    toast(text("STR_ROOM_CLOSED"), true)
end

local function onCreated(answer)
    -- The player has chosen another mode since, or has left.
    if not opening or opening.match_type ~= answer.match_type or opening.league_type ~= answer.league_type then
        return
    end
    local request = opening
    opening = nil
    if not Platform.Refused(answer) then
        enter(answer)
        Room.last = request
        if startsAtOnce then
            Room.Start()
        end
    end
    show()
end

local function onChanged(notice)
    if Room.room and notice.room_info and notice.room_info.id == Room.room.info.id then
        Room.room.info = notice.room_info
        show()
    end
end

local function onAction(answer)
    if not Platform.Refused(answer) and answer.type == RAT_INVITE then
        toast(text("STR_ROOM_INVITED"))
    end
end

-- A start that is refused leaves nobody sitting in a room that he cannot see.
local function onStarted(answer)
    if Platform.Refused(answer) and not TopPanelManager:Find("UIRoom") then
        Room.Leave()
    end
end

function Room.Listen()
    Platform.Listen("Room", "CreateRoomResp", onCreated)
    Platform.Listen("Room", "NotifyRoomInfo", onChanged)
    Platform.Listen("Room", "RoomActionResp", onAction)
    Platform.Listen("Room", "StartMatchResp", onStarted)
    Platform.Listen("Room", "ExitRoomResp", function() end)
end

-- The server takes a player out of his room when his link is lost.
function Room.OnEntered()
    local wasInRoom = Room.room or opening
    Room.CloseRoom()
    if wasInRoom and TopPanelManager:Find("UIRoom") then
        jumpToUI("UIHall")
    end
end

-- No mode has voice chat.
function Room.CheckShowSpeaker()
    return false
end

Room.CheckShowNomalSpeaker = Room.CheckShowSpeaker
