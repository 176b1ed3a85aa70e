/*
 * Keeps the roles, captains, tasks, maps and partners in Account in step with the server. A
 * handler registered in RegisterRoles unpacks its message, looks at the result where there is one,
 * changes Account, and then tells whoever shows it. Telling goes three ways: TellScreen calls a
 * function of an open screen's Lua table, MarkNew sets a red dot, and RefreshPartners has the
 * partner scripts read again. Account has to be changed before any of them is called, as they may
 * read it. Lists are mostly updated through Replace, which swaps an entry found by its id.
 */
using static Courtlark.Client.LuaTool;

namespace Courtlark.Client;

/// <summary>Roles, their tasks, the career, and the partners.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>How a role belongs to the account.</summary>
    const uint OWN = 1, FREE_FOR_A_WHILE = 2, ON_TRIAL = 3;
    /// <summary>
    /// Types of a task, as NotifyTaskFinished reads them to choose the red dot: 2 marks "Task" and
    /// 3 marks "Daily".
    /// </summary>
    const uint MAIN_TASK = 2, DAILY_TASK = 3;

    void RegisterRoles()
    {
        RegisterHandler(MsgID.CreateStepInRespID, CreateStepInRespHandler);
        RegisterHandler(MsgID.InviteRoleRespID, InvitePlayerRespHandler);
        RegisterHandler(MsgID.EnhanceLevelRespID, EnhanceLevelHandler);
        RegisterHandler(MsgID.ResetRoleRespID, RoleResetHandler);
        RegisterHandler(MsgID.ImproveQualityRespID, ImproveQualityHandler);
        RegisterHandler(MsgID.BuyCaptainRespID, BuyCaptainRespHandler);
        RegisterHandler(MsgID.SwitchCaptainRespID, _ => { });
        RegisterHandler(MsgID.UpdateFightRoleID, pack => Account.SetFightRole(pack.Deserialize<UpdateFightRole>().info));
        RegisterHandler(MsgID.NotifyFreeRoleTimeoutID, HandleNotifyFreeRoleTimeout);
        RegisterHandler(MsgID.UpdateRoleMapAddAttrID, UpdateRoleMapInfoHandler);
        RegisterHandler(MsgID.UpdateRoleChallengeInfoID, UpdateRoleImproveInfo);
        RegisterHandler(MsgID.UpdateRoleHonorInfoID, UpdateRoleHonorInfo);
        RegisterHandler(MsgID.NotifyRoleProficienChangeID, RoleOperationExpProssResp);
        RegisterHandler(MsgID.NotifyRoleTaskChangeID, NotifyRoleTaskChangeHandler);
        RegisterHandler(MsgID.NotifyTaskFinishID, NotifyTaskFinished);
        RegisterHandler(MsgID.SweepSectionRespID, SweepSectionRespHandle);
        RegisterHandler(MsgID.UpdatePartnerInfoID, pack => Account.PartnerInfo = pack.Deserialize<UpdatePartnerInfo>().info);
        RegisterHandler(MsgID.UpdatePetInfoID, UpdatePetsInfos);
        RegisterHandler(MsgID.UpgradePartnerRespID, OnUpdatePartnerResp);
        // The three pet answers are of different types but carry the same two values, so they are
        // unpacked here and share TakePet.
        RegisterHandler(MsgID.BuyPetRespID, pack => { var answer = pack.Deserialize<BuyPetResp>(); TakePet(answer.result, answer.info); });
        RegisterHandler(MsgID.UpgradePetRespID, pack => { var answer = pack.Deserialize<UpgradePetResp>(); TakePet(answer.result, answer.info); });
        RegisterHandler(MsgID.AddPetStrengthRespID, pack => { var answer = pack.Deserialize<AddPetStrengthResp>(); TakePet(answer.result, answer.info); });
        RegisterHandler(MsgID.SetPartnerCheerTeamSlotRespID, OnSetPartnerCheerTeamSlotResp);
    }

    /// <summary>Lets a screen that is open react, whatever it makes of it. False when it isn't there.</summary>
    static bool TellScreen(string path, string function, object? message = null, bool active = false)
    {
        // Without active, a screen that exists but is hidden hears the call too. With it, a hidden
        // screen counts as not there.
        if (UIManager.Instance?.m_uiRootBasePanel?.Find(path) is not { } screen || active && !screen.Active)
            return false;
        try
        {
            // The table goes along as the first argument, as a Lua method expects its self. If the
            // component, the table or the function is missing, the call is left out without an
            // error.
            var table = screen.Get<LuaComponent>()?.table;
            (table?[function] as LuaFunction)?.Call(table, message);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
        // True says that the screen was found, not that its function ran or went well. Callers
        // that try a second screen on false therefore don't do so after a script error.
        return true;
    }

    static void CreateStepInRespHandler(Pack pack)
    {
        var answer = pack.Deserialize<CreateStepInResp>();
        if (answer.result != 0)
        {
            CommonFunction.ShowErrorMsg((int)answer.result);
            return;
        }
        // An answer may come without a role; the step is taken over all the same.
        if (answer.role is { } role)
            Account.AddInviteRoleInList(role);
        Account.CreateStep = answer.step;
    }

    static void InvitePlayerRespHandler(Pack pack)
    {
        Log.Info("---------------------InvitePlayerRespHandler");
        var answer = pack.Deserialize<InviteRoleResp>();
        if (answer.result != 0)
        {
            CommonFunction.ShowErrorMsg((int)answer.result);
            return;
        }
        if (answer.role is { } role)
            Account.AddInviteRoleInList(role);
        // One of the two screens hears the answer. The popup is tried when the sign screen is
        // missing or hidden.
        if (!TellScreen("UINewSign(Clone)", "InvitePlayerResp", answer, active: true))
            TellScreen("VipPopup(Clone)", "InvitePlayerResp", answer, active: true);
    }

    /// <summary>
    /// The detail panel can sit under either of two screens. The first one found takes the answer,
    /// even if it is hidden.
    /// </summary>
    static void TellRoleDetail(string function, object answer)
    {
        if (!TellScreen("UIRole(Clone)/RoleDetail(Clone)", function, answer))
            TellScreen("UISquad(Clone)/RoleDetail(Clone)", function, answer);
    }

    /// <summary>
    /// Account changes on success alone, but the screen gets the answer either way, so it has to
    /// look at the result itself. Resetting a role and improving its quality work the same way.
    /// </summary>
    static void EnhanceLevelHandler(Pack pack)
    {
        var answer = pack.Deserialize<EnhanceLevelResp>();
        if (answer is { result: 0, role: { } role })
            Account.SetRoleInfo(role);
        TellRoleDetail("EnhanceLevelFromC", answer);
    }

    static void RoleResetHandler(Pack pack)
    {
        var answer = pack.Deserialize<ResetRoleResp>();
        if (answer is { result: 0, role: { } role })
            Account.SetRoleInfo(role);
        TellScreen("UIRole(Clone)", "OnResetFromC", answer);
    }

    static void ImproveQualityHandler(Pack pack)
    {
        var answer = pack.Deserialize<ImproveQualityResp>();
        // This answer holds no whole role, just its id and the new quality, so that one value is
        // set.
        if (answer.result == 0)
            Account.SetRoleQuality(answer.role_id, answer.new_quality);
        TellRoleDetail("improveQualityFromC", answer);
    }

    /// <summary>A purchase that was refused brings nothing.</summary>
    static void BuyCaptainRespHandler(Pack pack)
    {
        var answer = pack.Deserialize<BuyCaptainResp>();
        if (answer.result == 0)
        {
            // The answer doesn't contain a finished role. It is put together here from the id, the
            // signed-in account and the skill slots.
            var captain = new RoleInfo { id = answer.id, acc_id = Account.AccountID! };
            captain.skill_slot_info.AddRange(answer.skill_slot_info);
            // The skills are goods of their own and enter Account before the captain who uses them
            // is listed.
            foreach (var skill in answer.skill_goods)
            {
                var goods = new Goods();
                goods.Init(skill);
                Account.AddGoods(goods);
            }
            Account.CaptainInfos.Add(captain);
        }
        TellScreen("UICaptain(Clone)", "on_buy_resp_from_csharp", answer);
    }

    /// <summary>
    /// Closes a screen that may show an expired role, removes those roles, then takes over the
    /// squad that the server made without them.
    /// </summary>
    static void HandleNotifyFreeRoleTimeout(Pack pack)
    {
        // The fashion screen is tried when the skill screen isn't open, so at most one is closed.
        // The popups below appear if one was.
        var isClosed = TellScreen("UISkillManager(Clone)", "OnCloseDestroy", active: true) || TellScreen("UIFashion(Clone)", "OnClose", active: true);
        var message = pack.Deserialize<NotifyFreeRoleTimeout>();
        foreach (var id in message.role_id_list)
        {
            // Skips a role that isn't held and one that the account owns. If ids 5 and 6 arrive
            // with types 1 and 3, role 5 stays and role 6 is removed.
            if (Account.GetRole(id) is not { RoleType: not OWN and var type })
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
        // Taken over even if no role was removed above. The first member becomes captain; an empty
        // squad leaves the captain as it was.
        Account.SquadInfo = message.squad;
        if (message.squad is [var first, ..])
            Account.CaptainID = first.role_id;
    }

    /// <summary>What comes first after signing in is nothing new.</summary>
    static void UpdateRoleMapInfoHandler(Pack pack)
    {
        const int NEW_MAPS = 2;
        // Holds the new maps of the latest message alone. If maps 4 and 5 come first and a later
        // message brings 5 and 6, it then contains just 6.
        Account.NewMapIDList.Clear();
        foreach (var map in pack.Deserialize<UpdateRoleMapAddAttr>().info)
        {
            if (Account.MapIDInfo.Contains(map.id))
                continue;
            // InitMap is still true during the first message, so its maps are recorded below
            // without red dots.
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
        // Switched off after the loop and not inside it, so that all maps of the first message
        // count as known.
        Account.InitMap = false;
        LuaScriptMgr.Instance?.GetLuaTable("_G")?.Set("IsRefreshMap", 0);
    }

    static void UpdateRoleImproveInfo(Pack pack)
    {
        var message = pack.Deserialize<UpdateRoleChallengeInfo>();
        // Takes the first improvement of the message; an empty list ends here. A role that isn't
        // found gives an empty loop below.
        if (message.improve is not [var changed, ..])
            return;
        foreach (var improvement in Account.GetRoleInfo(message.rid)?.improve ?? [])
            if (improvement.id == changed.id)
                improvement.value = changed.value;
    }

    static void UpdateRoleHonorInfo(Pack pack)
    {
        // Without an honorList the count is null, the comparison is false and the loop doesn't
        // start. The script below is called whether or not anything changed.
        if (pack.Deserialize<UpdateRoleHonorInfo>().infos is [var changed, ..])
            for (var i = 0; i < Account.honorList?.Count; i++)
                if (Account.honorList[i].id == changed.id)
                    Account.honorList[i] = changed;
        LuaScriptMgr.Instance?.CallLuaFunction("RoleAdditionalInfo.UpdateRoleHonorInfo");
    }

    static void RoleOperationExpProssResp(Pack pack)
    {
        var message = pack.Deserialize<NotifyRoleProficiencyChange>();
        var table = Pick(message, "grade");
        table.Set("gradeAward", ToTable(message.grade_awards));
        table.Set("roleID", message.role_id);
        // Set before the role is looked up, so the scripts get the change even for a role that
        // Account doesn't hold.
        Account.RoleOperation = table;
        if (Account.GetRoleInfo(message.role_id) is not { } role)
            return;
        // Copies as many flags as both lists have. With five flags and three awards, the first
        // three are overwritten and the last two stay.
        for (var i = 0; i < Math.Min(role.grade_awards_flag.Count, message.grade_awards.Count); i++)
            role.grade_awards_flag[i] = message.grade_awards[i];
        role.grade = message.grade;
    }

    /// <summary>
    /// The order of the steps matters. Added tasks come before completed ones, so a task that is in
    /// both ends up completed, and the deletion comes last, so it also reaches a task completed by
    /// this same message. Progress on a task that isn't held is dropped.
    /// </summary>
    static void NotifyRoleTaskChangeHandler(Pack pack)
    {
        var message = pack.Deserialize<NotifyRoleTaskChange>();
        if (Account.GetRoleInfo(message.role_id) is not { } role)
            return;
        foreach (var task in message.progress)
            Replace(role.tasks, task, held => held.id == task.id);
        role.tasks.AddRange(message.add);
        foreach (var task in message.complete)
        {
            // Recorded as complete once: a repeated message replaces the entry instead of adding a
            // second.
            if (!Replace(role.complete_tasks, task, held => held.id == task.id))
                role.complete_tasks.Add(task);
            Remove(role.tasks, task.id);
        }
        Remove(role.complete_tasks, message.delete_task_id);
    }

    /// <summary>
    /// Takes out the first task with this id, and does nothing if there is none.
    /// </summary>
    static void Remove(List<TaskData> tasks, uint id)
    {
        if (tasks.Find(task => task.id == id) is { } found)
            tasks.Remove(found);
    }

    static void NotifyTaskFinished(Pack pack)
    {
        const uint DONE = 2;
        // Before the task list has arrived there is nothing to update, and the message is dropped.
        if (Account.taskInfo?.task_list is not { } tasks || pack.Deserialize<NotifyTaskFinish>().task_info is not { } finished)
            return;
        // A task that is held keeps its data and changes its state alone. One that isn't is added
        // as sent, with its state overwritten by DONE.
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

    static void SweepSectionRespHandle(Pack pack)
    {
        Log.Info("---------------------SweepSectionRespHandle");
        var answer = pack.Deserialize<SweepSectionResp>();
        // These two errors bring chapters to take over, just as success does. After any other
        // error the chapters stay as they are.
        if ((ErrorID)answer.result is ErrorID.SUCCESS or ErrorID.NOT_ENOUGH_HP2 or ErrorID.NOT_ENOUGH_CHALLENGE_TIMES2)
            Account.ChangeChaptersData(answer.chapters);
    }

    static void RefreshPartners() => LuaScriptMgr.Instance?.CallLuaFunction("PartnerManager.RefreshData");

    /// <summary>
    /// Adds a pet that isn't held yet, where TakePet only replaces. The scripts refresh even if
    /// there were no partners to update.
    /// </summary>
    static void UpdatePetsInfos(Pack pack)
    {
        if (Account.PartnerInfo?.pets is { } pets && pack.Deserialize<UpdatePetInfo>().info is { } pet
            && !Replace(pets, pet, held => held.id == pet.id))
            pets.Add(pet);
        RefreshPartners();
    }

    static void OnUpdatePartnerResp(Pack pack)
    {
        var answer = pack.Deserialize<UpgradePartnerResp>();
        if (answer.result != 0)
            return;
        Account.PartnerInfo = answer.info;
        RefreshPartners();
    }

    /// <summary>
    /// Shared end of the pet answers. A pet that isn't in the list is not added here, but the
    /// scripts refresh all the same.
    /// </summary>
    static void TakePet(uint result, PetInfo? pet)
    {
        if (result != 0)
            return;
        Replace(Account.PartnerInfo?.pets, pet!, held => held.id == pet?.id);
        RefreshPartners();
    }

    static void OnSetPartnerCheerTeamSlotResp(Pack pack)
    {
        var answer = pack.Deserialize<SetPartnerCheerTeamSlotResp>();
        if (answer.result != 0)
            return;
        // Slots are matched by position, not by id, up to the end of the shorter list. They are
        // changed in place, before TakePet refreshes the scripts that read them.
        foreach (var (held, changed) in (Account.PartnerInfo?.cheer_team?.slots ?? []).Zip(answer.slots))
            (held.pet_id, held.unlock) = (changed.pet_id, changed.unlock);
        TakePet(answer.result, answer.info);
    }
}
