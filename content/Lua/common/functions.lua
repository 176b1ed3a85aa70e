-- Small helpers that every script may use.
import "Scheduler"

-- Walks a list of the client: for role in each(MainPlayer.Instance.RoleList) do ... end
function each(list)
    local i, count = -1, list and list.Count or 0
    return function()
        i = i + 1
        if i < count then
            return list:get_Item(i)
        end
    end
end

-- The text of that name, with {0}, {1} and so on filled in.
function text(name, ...)
    local values = { ... }
    return (CommonFunction.GetConstString(name):gsub("{(%d+)}", function(i)
        return tostring(values[tonumber(i) + 1])
    end))
end

-- Another player chose this name, so rude words in it are masked.
function playerName(name)
    return CommonFunction.PlayerName(name)
end

-- The rows of a table in Config but for those that are commented out, each with its cells as texts by the names of their columns.
function readTable(name)
    local rows, columns = {}, nil
    for line in LuaHelper.GetConfigText(name):gmatch("[^\r\n]+") do
        local cells = {}
        for cell in (line .. "\t"):gmatch("([^\t]*)\t") do
            table.insert(cells, cell)
        end
        if not columns then
            columns = cells
        elseif cells[1] ~= "#" then
            local row = {}
            for i, column in ipairs(columns) do
                row[column] = cells[i] or ""
            end
            table.insert(rows, row)
        end
    end
    return rows
end

-- A player's whole name. On the court everybody goes by three letters at most: the tags under the players cut longer names.
function fullName(role)
    return text("STR_ROLE_" .. role)
end

-- What a part of a screen shows: label(self.gameObject, "Window/Title").Text = "..."
function label(object, path)
    return part(object, path, "Label")
end

function part(object, path, class)
    return LuaHelper.GetComponent(path and object:Need(path) or object, class)
end

-- Calls back when the button at the path is clicked.
function click(object, path, callback)
    local button = path and object:Need(path) or object
    button.On.Click = LuaHelper.VoidDelegate(callback)
end

-- Takes a screen away: no more input, a short fade, gone.
function close(screen)
    FocusFrame.Close(screen)
end

-- A copy of a template below a parent, such as a row of a list.
function addItem(template, parent, name)
    local item = CommonFunction.InstantiateObject(template, parent)
    item.Name = name or item.Name
    return item
end

-- Removes whatever addItem has put below a parent.
function clear(parent)
    while parent.Children.Count > 0 do
        parent.Children:get_Item(0):DestroyNow()
    end
end

function showImage(object, path, atlas, image)
    local sprite = part(object, path, "Sprite")
    sprite.Atlas, sprite.Image = ResourceLoadManager.Instance:GetAtlas(atlas), image
end

local SECONDS_A_LETTER = .06

-- A line that nobody has to answer. It takes the place of the one before.
function toast(message, isTrouble)
    local old = LuaUIManager.RootBasePanel:Find("Toast")
    if old then
        old:DestroyNow()
    end
    local line = addItem(isTrouble and "Kit/TroubleToast" or "Kit/Toast", LuaUIManager.RootBasePanel, "Toast")
    label(line, "Line/Text").Text = message
    local fading = part(line, nil, "AlphaTween")
    fading.Delay = math.max(fading.Delay, #message * SECONDS_A_LETTER)
    fading.Finished = function() line:Destroy() end
    fading:Restart()
end

-- Seconds until a screen can be used again, should no match begin.
local LONGEST_START = 15

-- While a match comes up, nothing on the screen or beneath it can be pressed: it would lead the player away from his match.
-- The function that is returned ends that sooner; onEnd is called either way.
function hold(screen, onEnd)
    local cover = addItem("Kit/Cover", screen, "Cover")
    local function release()
        if cover then
            cover:DestroyNow()
            cover = nil
            onEnd()
        end
    end
    Scheduler.Instance:AddUnscaleTimer(LONGEST_START, false, release)
    return release
end

-- The button that starts a match answers at once: the loading screen may take a moment.
function showStart(screen, path)
    local word = label(screen, path .. "/Text")
    local usual = word.Text
    word.Text = text("STR_ONE_MOMENT")
    hold(screen, function() word.Text = usual end)
end

-- Asks before something that cannot be undone. The question goes with the page that the player is on.
function confirm(question, onYes)
    CommonFunction.ShowPopupMsg(question, TopPanelManager.panel, onYes, function() end)
end

-- A time of the server, in seconds, as the player's own calendar and clock show it.
function dateOf(time)
    return os.date("%Y-%m-%d  %H:%M", time)
end
