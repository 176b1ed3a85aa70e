-- Read once the client is up: the classes that all screens use, and what the client calls by name.

import "LuaHelper"
import "LuaUIManager"
import "CommonFunction"
import "GameSystem"
import "MainPlayer"
import "Prefs"
import "AudioManager"
import "vesk.proto.msg.MatchType"
import "vesk.proto.msg.LeagueType"
import "vesk.proto.msg.PositionType"
import "Scenes"
import "Clock"
import "FocusFrame"
import "ResourceLoadManager"
import "GuideSystem"

MsgID = protobuf.enum("vesk.proto.msg.MsgID")
ErrorID = protobuf.enum("vesk.proto.msg.ErrorID")

require "Custom/Common/TopPanelManager"
require "Custom/Common/Platform"
require "Custom/Common/Modes"
require "Custom/Common/Roles"
require "Custom/Common/RoomByTypeCtrl"
require "Custom/Common/GameProcessUtil"
require "Custom/Common/Account"
require "Custom/Common/Unused"

-- The start over several frames leaves this one out.
if not gtJoycfg then
    require "System/joycfg"
end

-- What the player wants to hear, on this device.
AudioSettings = { musicMute = Prefs.Has("musicMute"), soundMute = Prefs.Has("soundMute") }

-- A screen's switch for one of the two.
function AudioSettings.Offer(screen, path, muted, name)
    local switch = part(screen, path, "Toggle")
    switch.On = not AudioSettings[muted]
    label(screen, path .. "/Text").Text = text(name)
    click(screen, path, function()
        AudioSettings[muted] = not switch.On
        if switch.On then
            Prefs.Delete(muted)
        else
            Prefs.Set(muted, "yes")
        end
        AudioManager.Instance:UpdateByAudioSettings()
    end)
end

-- What he wants to see in a match: effects of the court and of moves, whole names, and the roles' instead of the accounts'.
LuaHelper.MatchSceneEffectEnable = true
LuaHelper.MatchPlayerEffectEnable = true
LuaHelper.MatchAllNameEnable = true
LuaHelper.MatchModelNameEnable = true

-- The quick messages that the player has on his buttons.
CustomAudioData = { curList = {}, btnList = {} }

-- The bar beside a player who charges a shot. An account has it until the player switches it off.
ShotMeter = {}
local METER, HIDDEN, SHOWN = "ShootHelperEnable", 1, 2

function ShotMeter.IsShown()
    return CommonFunction.PreferGetInt(METER) ~= HIDDEN
end

function ShotMeter.Show(shown)
    CommonFunction.PreferSetInt(METER, shown and SHOWN or HIDDEN)
end
