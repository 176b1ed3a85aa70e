-- The match waits while this is open. The client sets outClicked and continueClicked, and whether somebody only watches.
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
    label(self.gameObject, "Window/Message").Text = text(self.isWatching and "STR_PAUSE_WATCHING" or "STR_PAUSE")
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
