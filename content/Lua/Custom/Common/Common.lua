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

-- What the player wants to see in a match: effects of the court and of moves, whole names, and the accounts' where people meet.
LuaHelper.MatchSceneEffectEnable = true
LuaHelper.MatchPlayerEffectEnable = true
LuaHelper.MatchAllNameEnable = true
LuaHelper.MatchModelNameEnable = false

-- The quick messages that the player has on his buttons.
CustomAudioData = { curList = {}, btnList = {} }

-- Last: the player's settings change what stands above.
require "Custom/Common/Settings"
