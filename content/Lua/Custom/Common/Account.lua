-- What the client tells the scripts about the account.

-- The player is in: after signing in, and after a lost connection.
function LuaEnterGame()
    Settings.Apply()
    RoomByTypeCtrl.Listen()
    RoomByTypeCtrl.OnEntered()
end

-- The player has left his account.
function Logout()
    RoomByTypeCtrl.CloseRoom()
    RoomByTypeCtrl.last, RoomByTypeCtrl.isAwaited, Scene.origin = nil, false, nil
    Roles.Forget()
end

RuvaManager = {}

-- The server has refused the account. Its start and its duration are in seconds.
function RuvaManager.AccountFrozen(ban)
    CommonFunction.ShowTip(text("STR_ACCOUNT_FROZEN_UNTIL", dateOf(ban.startTime + ban.duration), ban.reason or ""))
end

UITrialsTaskManager = {}

function UITrialsTaskManager.UseRedeemCodeCallback(success, message)
    local screen = TopPanelManager:Find("UIAccount")
    if screen then
        screen:OnRedeemed(success, message)
    end
end
