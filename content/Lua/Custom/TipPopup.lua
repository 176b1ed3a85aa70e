-- Shows the description of an item. The client sets id first.
local TipPopup = { uiName = "TipPopup" }

function TipPopup:SetOtherDes(description)
    local goods = GameSystem.Instance.GoodsConfigData:GetgoodsAttrConfig(self.id)
    label(self.gameObject, "Window/Title").Text = goods and goods.name or ""
    label(self.gameObject, "Window/Message").Text = description
    click(self.gameObject, "Window/ButtonOK", function() close(self.gameObject) end)
end

return TipPopup
