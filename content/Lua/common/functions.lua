-- Small helpers that every script may use.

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
    object:Need(path).On.Click = LuaHelper.VoidDelegate(callback)
end

-- Takes a screen away: no more input, a short fade, gone.
function close(screen)
    FocusFrame.Close(screen)
end
