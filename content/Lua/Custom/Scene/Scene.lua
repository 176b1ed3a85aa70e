-- Stands in every court. The hall's screens stay behind.
local Court = { uiName = "Scene" }

function Court:Awake()
    LuaUIManager.DestroyBasePanelObjects()
    TopPanelManager.panel, TopPanelManager.name = nil, nil
    RoomByTypeCtrl.OnMatch()
end

return Court
