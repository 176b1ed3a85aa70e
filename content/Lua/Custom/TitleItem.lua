-- The title that a player wears.
local TitleItem = { uiName = "TitleItem" }

function TitleItem:SetInfo(title)
    self.gameObject.Active = title ~= nil
    label(self.gameObject, "Text").Text = title and title.name or ""
end

return TitleItem
