using static Courtlark.Client.LuaTool;

namespace Courtlark.Client;

/// <summary>Roles, their tasks, the career, and the partners.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>How a role belongs to the account.</summary>
    const uint OWN = 1, FREE_FOR_A_WHILE = 2, ON_TRIAL = 3;
    const uint MAIN_TASK = 2, DAILY_TASK = 3;

    void RegisterRoles()
    {
        RegisterHandler<CreateStepInResp>(MsgID.CreateStepInRespID, CreateStepInRespHandler);
        RegisterHandler<InviteRoleResp>(MsgID.InviteRoleRespID, InvitePlayerRespHandler);
        RegisterHandler<EnhanceLevelResp>(MsgID.EnhanceLevelRespID, EnhanceLevelHandler);
        RegisterHandler<ResetRoleResp>(MsgID.ResetRoleRespID, RoleResetHandler);
        RegisterHandler<ImproveQualityResp>(MsgID.ImproveQualityRespID, ImproveQualityHandler);
        RegisterHandler<BuyCaptainResp>(MsgID.BuyCaptainRespID, BuyCaptainRespHandler);
        RegisterHandler(MsgID.SwitchCaptainRespID, SwitchCaptainRespHandler);
        RegisterHandler<UpdateFightRole>(MsgID.UpdateFightRoleID, UpdateFightRoleHandler);
        RegisterHandler<NotifyFreeRoleTimeout>(MsgID.NotifyFreeRoleTimeoutID, HandleNotifyFreeRoleTimeout);
        RegisterHandler<UpdateRoleMapAddAttr>(MsgID.UpdateRoleMapAddAttrID, UpdateRoleMapInfoHandler);
        RegisterHandler<UpdateRoleChallengeInfo>(MsgID.UpdateRoleChallengeInfoID, UpdateRoleImproveInfo);
        RegisterHandler<UpdateRoleHonorInfo>(MsgID.UpdateRoleHonorInfoID, UpdateRoleHonorInfo);
        RegisterHandler<NotifyRoleProficiencyChange>(MsgID.NotifyRoleProficienChangeID, RoleOperationExpProssResp);
        RegisterHandler<NotifyRoleTaskChange>(MsgID.NotifyRoleTaskChangeID, NotifyRoleTaskChangeHandler);
        RegisterHandler<NotifyTaskFinish>(MsgID.NotifyTaskFinishID, NotifyTaskFinished);
        RegisterHandler<SweepSectionResp>(MsgID.SweepSectionRespID, SweepSectionRespHandle);
        RegisterHandler(MsgID.BeginGuideRespID, BeginGuideHandler);
        RegisterHandler(MsgID.EndGuideRespID, EndGuideHandler);
        RegisterHandler<UpdatePartnerInfo>(MsgID.UpdatePartnerInfoID, UpdatePartnerInfos);
        RegisterHandler<UpdatePetInfo>(MsgID.UpdatePetInfoID, UpdatePetsInfos);
        RegisterHandler<UpgradePartnerResp>(MsgID.UpgradePartnerRespID, OnUpdatePartnerResp);
        RegisterHandler<BuyPetResp>(MsgID.BuyPetRespID, OnBuyPetResp);
        RegisterHandler<UpgradePetResp>(MsgID.UpgradePetRespID, OnUpgradePetResp);
        RegisterHandler<AddPetStrengthResp>(MsgID.AddPetStrengthRespID, OnAddPetStrengthResp);
        RegisterHandler<SetPartnerCheerTeamSlotResp>(MsgID.SetPartnerCheerTeamSlotRespID, OnSetPartnerCheerTeamSlotResp);
    }

    static void CreateStepInRespHandler(CreateStepInResp answer)
    {
        if (IsRefused(answer.result))
            return;
        if (answer.role is { } role)
            Account.AddInviteRoleInList(role);
        Account.CreateStep = answer.step;
    }

    static void InvitePlayerRespHandler(InviteRoleResp answer)
    {
        Log.Info("---------------------InvitePlayerRespHandler");
        if (IsRefused(answer.result))
            return;
        if (answer.role is { } role)
            Account.AddInviteRoleInList(role);
        if (!UIManager.TellScreen("UINewSign(Clone)", "InvitePlayerResp", answer, active: true))
            UIManager.TellScreen("VipPopup(Clone)", "InvitePlayerResp", answer, active: true);
    }

    static void TellRoleDetail(string function, object answer)
    {
        if (!UIManager.TellScreen("UIRole(Clone)/RoleDetail(Clone)", function, answer))
            UIManager.TellScreen("UISquad(Clone)/RoleDetail(Clone)", function, answer);
    }

    static void EnhanceLevelHandler(EnhanceLevelResp answer)
    {
        CommonFunction.HideWaitMask();
        if (answer is { result: 0, role: { } role })
            Account.SetRoleInfo(role);
        TellRoleDetail("EnhanceLevelFromC", answer);
    }

    static void RoleResetHandler(ResetRoleResp answer)
    {
        CommonFunction.HideWaitMask();
        if (answer is { result: 0, role: { } role })
            Account.SetRoleInfo(role);
        UIManager.TellScreen("UIRole(Clone)", "OnResetFromC", answer);
    }

    static void ImproveQualityHandler(ImproveQualityResp answer)
    {
        if (answer.result == 0)
            Account.SetRoleQuality(answer.role_id, answer.new_quality);
        TellRoleDetail("improveQualityFromC", answer);
    }

    /// <summary>A purchase that was refused brings nothing.</summary>
    static void BuyCaptainRespHandler(BuyCaptainResp answer)
    {
        if (answer.result == 0)
        {
            var captain = new RoleInfo { id = answer.id, acc_id = Account.AccountID! };
            captain.skill_slot_info.AddRange(answer.skill_slot_info);
            foreach (var skill in answer.skill_goods)
                Account.AddGoods(new(skill));
            Account.CaptainInfos.Add(captain);
        }
        UIManager.TellScreen("UICaptain(Clone)", "on_buy_resp_from_csharp", answer);
    }

    static void HandleNotifyFreeRoleTimeout(NotifyFreeRoleTimeout message)
    {
        var isClosed = UIManager.TellScreen("UISkillManager(Clone)", "OnCloseDestroy", active: true)
            || UIManager.TellScreen("UIFashion(Clone)", "OnClose", active: true);
        foreach (var id in message.role_id_list)
        {
            if (Account.GetRole(id)?.RoleType() is not ({ } type and not OWN))
                continue;
            if (isClosed)
                CommonFunction.ShowPopupMsg(type switch
                {
                    FREE_FOR_A_WHILE => "当前限免球员限免时间已到",
                    ON_TRIAL => "当前体验球员体验时间已到",
                    _ => "",
                }, UIManager.Instance?.goUIRoot);
            Account.RemoveRole(id);
        }
        Account.SquadInfo = message.squad;
        if (message.squad is [var first, ..])
            Account.CaptainID = first.role_id;
    }

    /// <summary>What comes first after signing in is nothing new.</summary>
    static void UpdateRoleMapInfoHandler(UpdateRoleMapAddAttr message)
    {
        const int NEW_MAPS = 2;
        Account.NewMapIDList.Clear();
        foreach (var map in message.info)
        {
            if (Account.MapIDInfo.Contains(map.id))
                continue;
            if (!Account.InitMap)
            {
                Account.NewMapIDList.Add(map.id);
                LuaScriptMgr.Instance?.GetLuaTable("_G")?.Set("IsRefreshMap", NEW_MAPS);
                MarkNew("Role");
                MarkNew("RoleDetail");
            }
            Account.MapIDInfo.Add(map.id);
        }
        if (!Account.InitMap)
            return;
        Account.InitMap = false;
        LuaScriptMgr.Instance?.GetLuaTable("_G")?.Set("IsRefreshMap", 0);
    }

    static void UpdateRoleImproveInfo(UpdateRoleChallengeInfo message)
    {
        if (message.improve is not [var changed, ..])
            return;
        foreach (var improvement in Account.GetRoleInfo(message.rid)?.improve ?? [])
            if (improvement.id == changed.id)
                improvement.value = changed.value;
    }

    static void UpdateRoleHonorInfo(UpdateRoleHonorInfo message)
    {
        if (message.infos is [var changed, ..])
            Account.honorList.ReplaceEvery(changed, held => held.id == changed.id);
        LuaScriptMgr.Instance?.CallLuaFunction("RoleAdditionalInfo.UpdateRoleHonorInfo");
    }

    static void RoleOperationExpProssResp(NotifyRoleProficiencyChange message)
    {
        var table = Pick(message, "grade");
        table.Set("gradeAward", CreateLuaTable(message.grade_awards));
        table.Set("roleID", message.role_id);
        Account.RoleOperation = table;
        if (Account.GetRoleInfo(message.role_id) is not { } role)
            return;
        for (var i = 0; i < Math.Min(role.grade_awards_flag.Count, message.grade_awards.Count); i++)
            role.grade_awards_flag[i] = message.grade_awards[i];
        role.grade = message.grade;
    }

    static void NotifyRoleTaskChangeHandler(NotifyRoleTaskChange message)
    {
        if (Account.GetRoleInfo(message.role_id) is not { } role)
        {
            Log.Warning(Account.RoleList is null or [] ? "RoleList is not exist!!!!" : $"Tasks of role {message.role_id}, which the account doesn't own.");
            return;
        }
        foreach (var task in message.progress.DistinctBy(task => task.id))
            role.tasks.ReplaceEvery(task, held => held.id == task.id);
        role.tasks.AddRange(message.add);
        foreach (var task in message.complete)
        {
            role.complete_tasks.ReplaceOrAdd(task, held => held.id == task.id);
            Remove(role.tasks, task.id);
        }
        if (message.delete_task_id != 0)
            Remove(role.complete_tasks, message.delete_task_id);
    }

    static void Remove(List<TaskData> tasks, uint id)
    {
        if (tasks.Find(task => task.id == id) is { } found)
            tasks.Remove(found);
    }

    static void NotifyTaskFinished(NotifyTaskFinish message)
    {
        const uint DONE = 2;
        if (Account.taskInfo?.task_list is not { } tasks || message.task_info is not { } finished)
            return;
        if (tasks.Find(task => task.id == finished.id) is { } held)
            held.state = DONE;
        else
        {
            finished.state = DONE;
            tasks.Add(finished);
        }
        if (finished.type is MAIN_TASK or DAILY_TASK)
            MarkNew(finished.type == MAIN_TASK ? "Task" : "Daily");
    }

    static void SweepSectionRespHandle(SweepSectionResp answer)
    {
        Log.Info("---------------------SweepSectionRespHandle");
        if ((ErrorID)answer.result is ErrorID.SUCCESS or ErrorID.NOT_ENOUGH_HP2 or ErrorID.NOT_ENOUGH_CHALLENGE_TIMES2)
            Account.ChangeChaptersData(answer.chapters);
    }

    static void RefreshPartners() => LuaScriptMgr.Instance?.DoString("PartnerManager.RefreshData()");

    static void UpdatePetsInfos(UpdatePetInfo message)
    {
        if (message.info is { } pet)
            Account.PartnerInfo?.pets.ReplaceOrAdd(pet, held => held.id == pet.id);
        RefreshPartners();
    }

    static void OnUpdatePartnerResp(UpgradePartnerResp answer)
    {
        if (answer.result != 0)
            return;
        Account.PartnerInfo = answer.info;
        RefreshPartners();
    }

    static void TakePet(uint result, PetInfo? pet)
    {
        if (result != 0)
            return;
        Account.PartnerInfo?.pets.Replace(pet!, held => held.id == pet?.id);
        RefreshPartners();
    }

    static void OnSetPartnerCheerTeamSlotResp(SetPartnerCheerTeamSlotResp answer)
    {
        if (answer.result != 0)
            return;
        foreach (var (held, changed) in (Account.PartnerInfo?.cheer_team?.slots ?? []).Zip(answer.slots))
            (held.pet_id, held.unlock) = (changed.pet_id, changed.unlock);
        TakePet(answer.result, answer.info);
    }

    static void SwitchCaptainRespHandler(Pack pack) { }

    static void UpdateFightRoleHandler(UpdateFightRole message) => Account.SetFightRole(message.info);

    static void BeginGuideHandler(Pack pack) => GuideSystem.Instance.BeginGuideHandler(pack);

    static void EndGuideHandler(Pack pack) => GuideSystem.Instance.EndGuideHandler(pack);

    static void UpdatePartnerInfos(UpdatePartnerInfo message) => Account.PartnerInfo = message.info;

    static void OnBuyPetResp(BuyPetResp answer) => TakePet(answer.result, answer.info);

    static void OnUpgradePetResp(UpgradePetResp answer) => TakePet(answer.result, answer.info);

    static void OnAddPetStrengthResp(AddPetStrengthResp answer) => TakePet(answer.result, answer.info);
}
