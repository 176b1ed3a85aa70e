-- A box with a message and up to two answers. The client sets the message first and then onOKClick, onCancelClick,
-- okLabel and cancelLabel; the same box may be filled again. A box with a time or a countdown, in seconds, answers OK by itself.
import "DepthOrder"

local PopupMessage = { uiName = "PopupMessage" }

-- One answer is enough, and nobody gives it to what he cannot see yet. An invitation waits while a match comes up.
local function closes(self, answer)
    return function(button)
        if self.closing or self.isNew or self.acc_name and RoomByTypeCtrl.isStarting then
            return
        end
        local told = self[answer]
        self:Close()
        if told then
            told(button)
        end
    end
end

function PopupMessage:Awake()
    part(self.gameObject, nil, "Panel").Alpha = 0
    click(self.gameObject, "Window/OK", closes(self, "onOKClick"))
    click(self.gameObject, "Window/Cancel", closes(self, "onCancelClick"))
    click(self.gameObject, "Window/Close", closes(self, "onCancelClick"))
end

function PopupMessage:SetMessage(message, second, time)
    if type(second) == "string" then
        message = message .. "\n" .. second
    end
    label(self.gameObject, "Window/Message").Text = message
    self.isNew = true
    self.time, self.countdown, self.since = time, nil, nil
    if self.closing then
        self:ComeBack()
    end
end

function PopupMessage:SetTitle(title)
    label(self.gameObject, "Window/Title").Text = title
end

-- A cross in the corner, for those who want neither answer.
function PopupMessage:SetCanClose(can)
    self.gameObject:Need("Window/Close").Active = can
end

-- Layout waits for the first frame, and the box with it: by then the client has set all texts and callbacks.
function PopupMessage:Update()
    if self.isNew then
        self.isNew = false
        part(self.gameObject, nil, "Panel").Alpha = 1
        self:ShowAnswers()
    end
    local seconds = self.time or self.countdown
    if seconds and not self.closing then
        self:CountDown(seconds)
    end
end

function PopupMessage:ShowAnswers()
    local window = self.gameObject:Need("Window")
    local ok, cancel = window:Need("OK"), window:Need("Cancel")
    label(window, "Time").Text = ""
    label(ok, "Text").Text = self.okLabel or text("BUTTON_OK")
    -- A cancel action always gets its button, also when the caller names none.
    local isNamed = (self.cancelLabel or "") ~= ""
    label(cancel, "Text").Text = isNamed and self.cancelLabel or text("BUTTON_CANCEL")
    cancel.Active = isNamed or self.onCancelClick ~= nil
    local place = ok.LocalPosition
    place.x = cancel.Active and -cancel.LocalPosition.x or 0
    ok.LocalPosition = place
    if self.acc_name then
        label(window, "Name").Text = self.acc_name
        local mode = Modes.Find(self.match_type, self.league_type)
        label(window, "Mode").Text = mode and Modes.Title(mode) or ""
        -- The client leaves an invitation where it is, and the tour's bubble lies above all screens.
        if GuideSystem.Instance.curStep then
            DepthOrder.BringForward(self.gameObject)
        end
    end
end

function PopupMessage:CountDown(seconds)
    self.since = self.since or Clock.RealNow
    local left = math.ceil(seconds - (Clock.RealNow - self.since))
    label(self.gameObject, "Window/Time").Text = tostring(math.max(left, 0))
    if left <= 0 then
        self.time, self.countdown = nil, nil
        closes(self, "onOKClick")(self.gameObject)
    end
end

function PopupMessage:Close()
    if self.closing then
        return
    end
    self.closing = true
    self.gameObject:Need("Mask").Active = false
    part(self.gameObject, "Window", "FocusFrame").Enabled = false
    local tween = part(self.gameObject, "Window", "AlphaTween")
    tween.Finished = function()
        if self.closing then
            self.gameObject:Destroy()
        end
    end
    tween:Restart()
end

-- Cancels the closing, because a button's callback may fill this box with the next message.
function PopupMessage:ComeBack()
    self.closing = false
    self.gameObject:Need("Mask").Active = true
    part(self.gameObject, "Window", "FocusFrame").Enabled = true
    part(self.gameObject, "Window", "AlphaTween"):Play(false)
end

return PopupMessage
