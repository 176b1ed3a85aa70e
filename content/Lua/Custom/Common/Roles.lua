-- The characters: which ones the player has picked, and how a screen shows one.
Roles = {}

-- By position, as the role table numbers them.
local POSITIONS = { "PF", "SF", "C", "PG", "SG" }

-- The attribute value that fills a bar.
local FULL_BAR = 800

local team, picked

function Roles.Get(id)
    return GameSystem.Instance.RoleBaseConfigData2:GetConfigData(id)
end

-- The character that somebody on the court looks like: a computer player has an id of its own. Nil for an unknown one.
function Roles.LookOf(id)
    local roles = GameSystem.Instance.RoleBaseConfigData2.roleBaseDatas
    local look = roles:ContainsKey(id) and id or GameSystem.Instance.NPCConfigData:GetShapeID(id)
    return roles:ContainsKey(look) and look or nil
end

-- The ids of the three on the hall's stage, the captain first.
function Roles.Team()
    if not team then
        team = {}
        for role in each(MainPlayer.Instance.RoleList) do
            if #team < 3 then
                table.insert(team, role.ID)
            end
        end
    end
    return team
end

function Roles.MakeCaptain(place)
    team[1], team[place] = team[place], team[1]
    picked = nil
end

-- Whom the player takes into a room: the captain, until he picks somebody else.
function Roles.Picked()
    return picked or Roles.Team()[1]
end

function Roles.Pick(id)
    picked = id
end

function Roles.Forget()
    team, picked = nil, nil
end

function Roles.Position(id)
    return POSITIONS[Roles.Get(id).position]
end

function Roles.ShowFace(object, path, id)
    part(object, path, "Sprite").Image = Roles.Get(id).icon:match("[^/]+$")
end

function Roles.ShowBust(object, path, id)
    local image = "z_l" .. Roles.Get(id).icon_bust
    showImage(object, path, "Texture/Player/" .. image, image)
end

-- Fills Name, Position, GoodAt, and a bar Attr1, Attr2 ... for each of the attribute ids.
function Roles.ShowCard(card, id, attributes)
    local role = Roles.Get(id)
    label(card, "Name").Text = fullName(id)
    label(card, "Position").Text = text("STR_POSITION_" .. role.position)
    label(card, "GoodAt").Text = role.goodAt
    for i, attribute in ipairs(attributes) do
        local bar, value = card:Need("Attr" .. i), role.attrs:get_Item(attribute)
        label(bar, "Name").Text = GameSystem.Instance.AttrNameConfigData:GetAttrName(attribute)
        label(bar, "Value").Text = tostring(value)
        part(bar, "Bar", "Slider").Value = value / FULL_BAR
    end
end
