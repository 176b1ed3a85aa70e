-- A line that fades by itself.
local TipWithTween = { uiName = "TipWithTween" }

function TipWithTween:SetMessage(message)
    part(self.gameObject, nil, "TipWithTween").message = message
end

return TipWithTween
