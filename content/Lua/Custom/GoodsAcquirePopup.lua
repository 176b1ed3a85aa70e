-- What the player has just been given. The client calls SetGoodsData by this global name, once for each item,
-- and sets jumpToPractise when the popup ends a drill.
import "GlobalConst"

GoodsAcquirePopup = { uiName = "GoodsAcquirePopup" }

function GoodsAcquirePopup:Awake()
    self.goods = {}
    -- Guides wait for an item to be shown here. They call this without the popup.
    self.HasGoods = function(id) return self.goods[id] == true end
    click(self.gameObject, "Window/ButtonOK", function() self:OnClose() end)
end

function GoodsAcquirePopup:SetGoodsData(id, count)
    self.goods[id] = true
    local grid = self.gameObject:Need("Window/Goods")
    part(addItem("Prefab/GUI/GoodsIconConsume", grid), nil, "LuaComponent").table:SetData(id, count)
    part(grid, nil, "Grid"):Reposition()
    if id == GlobalConst.GOLD_ID then
        self.gameObject:Need("Window/Hint").Active = true
        label(self.gameObject, "Window/Hint").Text = text("STR_GOLD_HINT")
    end
end

function GoodsAcquirePopup:OnClose()
    close(self.gameObject)
    if self.jumpToPractise then
        leaveMatch("UIPractice", { nextShowUI = "UIPracticeCourt" })
    end
end

return GoodsAcquirePopup
