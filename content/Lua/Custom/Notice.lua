-- A dialog that only tells something. Its template's parameter "about" names where the message comes from.
local Notice = { uiName = "Notice" }

local messages = {}

function messages.DarkRoom()
    return text("STR_DARK_ROOM")
end

function messages.Level()
    return text("STR_TEAM_UPGRADE", MainPlayer.Instance.Level)
end

function messages.Team()
    local names = {}
    for place, id in ipairs(Roles.Team()) do
        names[place] = fullName(id)
    end
    return table.concat(names, "\n")
end

-- The sign-in screen puts the dialog below itself.
function messages.Server(screen)
    return part(screen.Parent, nil, "UILogin").AnnounceNotice
end

function Notice:Start()
    label(self.gameObject, "Window/Message").Text = messages[self.about](self.gameObject)
    click(self.gameObject, "Window/ButtonOK", function() close(self.gameObject) end)
end

return Notice
