-- The announcement that the login screen has fetched.
local UILogin = import "UILogin"

local NoticePopup = { uiName = "NoticePopup" }

function NoticePopup:Awake()
    label(self.gameObject, "Window/Scroll/Text").Text = UILogin.Instance.AnnounceNotice
    click(self.gameObject, "Window/Close", function()
        close(self.gameObject)
    end)
end

return NoticePopup
