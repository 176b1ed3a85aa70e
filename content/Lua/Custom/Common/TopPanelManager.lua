-- The screen that the player is on. There is one at a time; the next one takes its place.

Scene = {}
TopPanelManager = {}

function TopPanelManager:ShowPanel(name, subID, params)
    local old = self.panel
    self.panel = nil
    local panel = CommonFunction.InstantiateObject("Prefab/GUI/" .. name, LuaUIManager.RootBasePanel)
    if not panel then
        error("there is no screen " .. name)
    end
    self.panel, self.name = panel, name
    local component = LuaHelper.GetComponent(panel, "LuaComponent")
    local screen = component and component.table
    if screen then
        screen.subID, screen.params = subID, params
    end
    if old then
        old:Destroy()
    end
end

-- The table of a screen, when the player is on it.
function TopPanelManager:Find(name)
    return self.name == name and LuaHelper.GetComponent(self.panel, "LuaComponent").table or nil
end

-- A screen is gone.
function TopPanelManager:SetLuaComNil(uiName)
    if self.name == uiName then
        self.panel, self.name = nil, nil
    end
end

-- To a screen of the hall, from wherever the player is. A league has its own screens once they exist; until then the hall.
function jumpToUI(target, subID, params)
    if type(target) == "number" then
        target = "UIHall"
    end
    Scene.targetUI, Scene.subID, Scene.params = target, subID, params
    if Scenes.Active == "Hall" then
        Scene.ShowTarget()
    else
        LuaUIManager.JumpToUI("Hall")
    end
end

-- Shows the screen that jumpToUI asked for.
function Scene.ShowTarget()
    local target, subID, params = Scene.targetUI, Scene.subID, Scene.params
    Scene.targetUI = nil
    TopPanelManager:ShowPanel(target, subID or 0, params)
end

-- The client has changed the scene. What stood on the screen belongs to the old one.
function Scene.Enter()
    if Scenes.Active == "Hall" and Scene.targetUI then
        LuaUIManager.DestroyBasePanelObjects()
        Scene.ShowTarget()
    end
end
