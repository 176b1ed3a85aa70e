-- The offer of a video after a lost ranked match. The client removes it when the video closes, and shows the result itself if it was not watched.
local UIAdvertisementRank = { uiName = "UIAdvertisementRank" }

-- The advertising scene whose reward is that the loss costs no star.
local KEEP_STAR = 1

-- The answer comes when this screen has gone.
local function awaitReward()
    Platform.Listen(UIAdvertisementRank.uiName, "ViewAdertFinishResp", function(answer)
        if answer.ad_scence == KEEP_STAR then
            LuaHelper.SendMatchResult(true)
        end
    end)
end

function UIAdvertisementRank:Start()
    click(self.gameObject, "Window/ButtonOK", function()
        LuaHelper.OnClickShowAdInCurMatch(true)
        LuaHelper.ShowADVideo(KEEP_STAR, 0, "", 0, awaitReward)
    end)
    click(self.gameObject, "Window/ButtonCancel", function()
        LuaHelper.OnClickShowAdInCurMatch(false)
        close(self.gameObject)
        LuaHelper.SendMatchResult(false)
    end)
end

return UIAdvertisementRank
