-- The client reports to parts of a hall that this one doesn't have: shops, clubs, events, red dots. Here they are, doing nothing.
local modules = {
    AntiAddiction = { "CloseMsg" },
    CareerThoryInfo = { "UpdateThoryInfo" },
    Drill = { "GetDrillInfoResp", "AddPropLevelResp", "AddClassResp", "ResetDrillPointResp" },
    ExperienceCardMgr = { "Init", "AddCard", "DelCard", "Clear" },
    FineOperatingActivity = { "refreshPackGift" },
    FirstBoxAwardManager = { "MessageHandler" },
    MyCorpsCtrl = { "UpdateMyContribution" },
    NearbyPersonInfo = { "CleanNearbyPersons" },
    PartnerManager = { "RefreshData" },
    PlatGameFriendsData = {},
    PrivacySettings = { "OnCallPermissionCallback" },
    Promotion = { "SetLastResult", "SetPromotionMatchByMatchType", "PromotedApplyResp" },
    RanksExData = { "UpdateTroopsInfo" },
    RoleAdditionalInfo = { "UpdateRoleHonorInfo" },
    SGInfoCtrl = { "InitActivatedInfo" },
    SelectRoleCtrl = { "InitTopRoleId" },
    Shop = { "UpdateFlashSaleStoreInfo" },
    TitleInfoCtrl = { "InitTitleInfo" },
    UpdateRedDotHandler = { "MessageHandler", "OperateSkillTip", "OperateFashionTip" },
    WeekMatchMgr = { "HandlerNotifyMasterMatchConfig" },
}

local function nothing()
end

for name, functions in pairs(modules) do
    _G[name] = {}
    for _, member in ipairs(functions) do
        _G[name][member] = nothing
    end
end

-- Matches begin from a room at once: there is no queue and no picking phase.
GameProcessUtil.HandleMatchInfo = nothing
GameProcessUtil.HandleNotifyEntryPrepareResp = nothing
GameProcessUtil.OnMatchOver = nothing

-- The client writes the club's contribution here after a result.
MyCorpsCtrl.info = {}

-- Titles are worn only in matches that the server sends: it knows which one a player has.
function TitleInfoCtrl.GetCurTitleId()
    return 0
end
