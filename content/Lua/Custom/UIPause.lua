-- The way out of a match. It waits while this is open, unless it is played on a server: then the client sets "companions",
-- how many other people play. It also sets outClicked and continueClicked, and whether somebody only watches.
local UIPause = { uiName = "UIPause" }

function UIPause:Awake()
    self.meter = part(self.gameObject, "Window/Meter", "Toggle")
    self.meter.On = ShotMeter.IsShown()
    label(self.gameObject, "Window/Meter/Text").Text = text("STR_SHOT_METER")
    AudioSettings.Offer(self.gameObject, "Window/Music", "musicMute", "STR_MUSIC")
    AudioSettings.Offer(self.gameObject, "Window/Sounds", "soundMute", "STR_SOUNDS")
    click(self.gameObject, "Window/goout_btn", function(button) self:Close("outClicked", button) end)
    click(self.gameObject, "Window/continue_btn", function(button) self:Close("continueClicked", button) end)
end

function UIPause:Start()
    local about = self.isWatching and "STR_PAUSE_WATCHING" or not self.companions and "STR_PAUSE"
        or self.companions > 0 and "STR_LEAVE_OTHERS" or "STR_LEAVE_ALONE"
    label(self.gameObject, "Window/Message").Text = text(about)
    if self.companions and not self.isWatching then
        label(self.gameObject, "Window/Title").Text = text("STR_LEAVE")
    end
    if self.praise then
        self:ShowPraise()
    end
end

-- The skill course borrows the window for one line and the two buttons.
function UIPause:ShowPraise()
    local window = self.gameObject:Need("Window")
    for _, name in ipairs({ "Controls", "Meter", "Music", "Sounds" }) do
        window:Need(name).Active = false
    end
    local frame, message = part(window, nil, "Shape"), label(window, "Message")
    frame.Width, frame.Height = 588, 280
    label(window, "Title").Text, message.Text = text("STR_SKILL_LEARNED"), self.praise
    window:Need("Message").LocalPosition = Vector3.New(message.Width / 2, 12, 0)
    window:Need("goout_btn").LocalPosition = Vector3.New(-112, -78, 0)
    window:Need("continue_btn").LocalPosition = Vector3.New(112, -78, 0)
end

function UIPause:Close(answer, button)
    local told = self[answer]
    ShotMeter.Show(self.meter.On)
    close(self.gameObject)
    if told then
        told(button)
    end
end

return UIPause
