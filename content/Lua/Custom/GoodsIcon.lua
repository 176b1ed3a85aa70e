-- An item without a number. The client sets goodsID before the first frame.
local GoodsIcon = { uiName = "GoodsIcon" }

function GoodsIcon:Start()
    part(self.gameObject, "Item", "LuaComponent").table:SetData(self.goodsID, "")
end

return GoodsIcon
