-- An item and how many there are of it.
import "GlobalConst"

local GoodsIconConsume = { uiName = "GoodsIconConsume" }

-- By goods id; all others get a cart, and gold its coin.
local ICONS = { [1] = "Gem", [3] = "Trophy", [5] = "Team", [6] = "Person", [11] = "Gem" }

function GoodsIconConsume:SetData(id, count)
    local goods = GameSystem.Instance.GoodsConfigData:GetgoodsAttrConfig(id)
    self.gameObject:Need("Coin").Active, self.gameObject:Need("Icon").Active = id == GlobalConst.GOLD_ID, id ~= GlobalConst.GOLD_ID
    part(self.gameObject, "Icon", "Sprite").Image = ICONS[id] or "Cart"
    label(self.gameObject, "Num").Text = tostring(count)
    label(self.gameObject, "Name").Text = goods and goods.name or ""
end

return GoodsIconConsume
