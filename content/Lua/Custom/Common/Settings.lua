-- What the client reads to play music and sounds.
AudioSettings = {}

-- Kept on this device.
local function sound(muted, words)
    AudioSettings[muted] = Prefs.Has(muted)
    return {
        words = words,
        isOn = function() return not AudioSettings[muted] end,
        switch = function(on)
            AudioSettings[muted] = not on
            if on then
                Prefs.Delete(muted)
            else
                Prefs.Set(muted, "yes")
            end
            AudioManager.Instance:UpdateByAudioSettings()
        end,
    }
end

local OFF, ON = 1, 2

-- Kept for the account under its key. "apply" is told at every sign-in and at every change; what the client looks up by the key needs none.
local function choice(key, words, isOnAtFirst, apply)
    return {
        words = words,
        isOn = function()
            local kept = CommonFunction.PreferGetInt(key)
            return kept == ON or kept ~= OFF and isOnAtFirst
        end,
        switch = function(on)
            CommonFunction.PreferSetInt(key, on and ON or OFF)
            if apply then
                apply(on)
            end
        end,
    }
end

-- Each by the name of its toggle.
local settings = {
    Music = sound("musicMute", "STR_MUSIC"),
    Sounds = sound("soundMute", "STR_SOUNDS"),
    -- The bar beside a player who charges a shot.
    Meter = choice("ShootHelperEnable", "STR_SHOT_METER", true),
}

Settings = {}

-- For the account that has signed in.
function Settings.Apply()
    for _, setting in pairs(settings) do
        setting.switch(setting.isOn())
    end
end

-- Makes the toggles work that stand directly below an object.
function Settings.Offer(group)
    for name, setting in pairs(settings) do
        if group:Find(name) then
            local toggle = part(group, name, "Toggle")
            toggle.On = setting.isOn()
            label(group, name .. "/Text").Text = text(setting.words)
            click(group, name, function() setting.switch(toggle.On) end)
        end
    end
end
