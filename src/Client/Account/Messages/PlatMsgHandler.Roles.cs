/*
 * Carries role, task, map, partner and pet messages of the platform server into the shared Account
 * and tells the screens and scripts that show them. RegisterRoles binds the ids to the handlers.
 * Handlers that answer a request store the result first and then call the script function of the
 * screen, so that it finds the new state; several tell the screen of a refusal too. Notifications
 * change held objects in place, matched by id or by position. Pet answers run through TakePet,
 * which ends in RefreshPartners.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>Messages of the platform server: roles, their tasks, the career, and the partners.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>How a role belongs to the account.</summary>
    const uint OWN = 1, FREE_FOR_A_WHILE = 2, ON_TRIAL = 3;
    /// <summary>
    /// The two task types whose completion sets a red dot; a finished task of another type is
    /// recorded without one.
    /// </summary>
    const uint MAIN_TASK = 2, DAILY_TASK = 3;

    /// <summary>
    /// The captain switch and the two guide messages are registered without a type and get the raw
    /// Pack, which the guide handlers pass on to GuideSystem.
    /// </summary>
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
        // An answer may come without a role; the step is stored all the same.
        if (answer.role is { } role)
            Account.AddInviteRoleInList(role);
        Account.CreateStep = answer.step;
    }

    static void InvitePlayerRespHandler(InviteRoleResp answer)
    {
        Log.Info("---------------------InvitePlayerRespHandler");
        if (IsRefused(answer.result))
            return;
        if (Expected(answer.role) is { } role)
            Account.AddInviteRoleInList(role);
        // The second screen is tried only if the first call returns false. The role is in the
        // account by then, so the script can look it up.
        if (!UIManager.TellScreen("UINewSign(Clone)", "InvitePlayerResp", answer, active: true))
            UIManager.TellScreen("VipPopup(Clone)", "InvitePlayerResp", answer, active: true);
    }

    /// <summary>
    /// The role detail can sit inside the role screen or the squad screen, so the second path is
    /// tried when the first one fails.
    /// </summary>
    static void TellRoleDetail(string function, object answer)
    {
        if (!UIManager.TellScreen("UIRole(Clone)/RoleDetail(Clone)", function, answer))
            UIManager.TellScreen("UISquad(Clone)/RoleDetail(Clone)", function, answer);
    }

    static void EnhanceLevelHandler(EnhanceLevelResp answer)
    {
        // Comes before the result is tested, so that a refusal also takes the wait mask away. The
        // screen is told in both cases, after the role was stored.
        CommonFunction.HideWaitMask();
        if (answer.result == 0 && Expected(answer.role) is { } role)
            Account.SetRoleInfo(role);
        TellRoleDetail("EnhanceLevelFromC", answer);
    }

    static void RoleResetHandler(ResetRoleResp answer)
    {
        CommonFunction.HideWaitMask();
        if (answer.result == 0 && Expected(answer.role) is { } role)
            Account.SetRoleInfo(role);
        UIManager.TellScreen("UIRole(Clone)", "OnResetFromC", answer);
    }

    static void ImproveQualityHandler(ImproveQualityResp answer)
    {
        // This answer carries a role id and a quality instead of a whole role, so just that value
        // of the held role is set.
        if (answer.result == 0)
            Account.SetRoleQuality(answer.role_id, answer.new_quality);
        TellRoleDetail("improveQualityFromC", answer);
    }

    /// <summary>A purchase that was refused brings nothing.</summary>
    static void BuyCaptainRespHandler(BuyCaptainResp answer)
    {
        if (answer.result == 0)
        {
            // The answer holds no complete role, so one is built from its id, the account and the
            // skill slots; other fields keep their defaults. The skills that come with the captain
            // are added as goods.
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
        // Tried before roles are removed, and the fashion screen only if the skill screen was not
        // closed. The popup below depends on the result: without a closed screen, roles go
        // silently.
        var isClosed = UIManager.TellScreen("UISkillManager(Clone)", "OnCloseDestroy", active: true)
            || UIManager.TellScreen("UIFashion(Clone)", "OnClose", active: true);
        foreach (var id in message.role_id_list)
        {
            // Skips a role that the account does not hold and one that it owns, so a role on the
            // list that is of type OWN by now stays. For the others, type is kept for the text of
            // the popup.
            if (Expected(Account.GetRole(id))?.RoleType() is not ({ } type and not OWN))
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
        // The squad comes from the message as a whole, and its first member becomes captain. An
        // empty squad leaves CaptainID as it was.
        Account.SquadInfo = message.squad;
        if (message.squad is [var first, ..])
            Account.CaptainID = first.role_id;
    }

    /// <summary>The first list after signing in marks nothing as new. A map whose red dot failed stays unrecorded, so the next list tries again.</summary>
    static void UpdateRoleMapInfoHandler(UpdateRoleMapAddAttr message)
    {
        const int NEW_MAPS = 2;
        // Holds the new maps of the latest message only. With maps 1 and 2 recorded and 1, 2 and 3
        // arriving, it ends up with 3 alone.
        Account.NewMapIDList.Clear();
        foreach (var map in message.info)
        {
            if (Account.MapIDInfo.Contains(map.id))
                continue;
            if (!Account.InitMap)
            {
                Account.NewMapIDList.Add(map.id);
                LuaScriptMgr.Instance?.SetGlobal("IsRefreshMap", NEW_MAPS);
                // A failure on "Role" skips "RoleDetail", and either failure skips the recording
                // below.
                if (!MarkNew("Role") || !MarkNew("RoleDetail"))
                    continue;
            }
            Account.MapIDInfo.Add(map.id);
        }
        if (!Account.InitMap)
            return;
        // Cleared only after the loop, which reads it for every map; cleared earlier, the rest of
        // the first list would count as new.
        Account.InitMap = false;
        LuaScriptMgr.Instance?.SetGlobal("IsRefreshMap", 0);
    }

    static void UpdateRoleImproveInfo(UpdateRoleChallengeInfo message)
    {
        if (Expected(Account.GetRoleInfo(message.rid)) is not { } role)
            return;
        // Takes the first improvement of the message and writes its value into the held ones with
        // the same id. One that the role does not have yet is not added.
        if (role.improve.Count > 0 && Expected(message.improve.FirstOrDefault()) is { } changed)
            foreach (var improvement in role.improve.FindAll(held => held.id == changed.id))
                improvement.value = changed.value;
        Account.SetRoleInfo(role);
    }

    static void UpdateRoleHonorInfo(UpdateRoleHonorInfo message)
    {
        // Again only the first entry counts, and an empty or missing honor list stays as it is.
        // The script is called in any case.
        if (Account.honorList is { Count: > 0 } honors && Expected(message.infos.FirstOrDefault()) is { } changed)
            honors.ReplaceEvery(changed, held => held.id == changed.id);
        LuaScriptMgr.Instance?.CallLuaFunction("RoleAdditionalInfo.UpdateRoleHonorInfo");
    }

    static void RoleOperationExpProssResp(NotifyRoleProficiencyChange message)
    {
        if (Expected(Account.GetRoleInfo(message.role_id)) is not { } role)
            return;
        if (role.grade_awards_flag.Count < message.grade_awards.Count)
            Log.Error($"Role {role.id} has {role.grade_awards_flag.Count} grade awards, but the server sends {message.grade_awards.Count}.");
        // Flags are matched by position, and the shorter list sets the end. With 3 held and 4
        // sent, the error is logged and the first 3 are copied; with 3 held and 2 sent, the third
        // keeps its value.
        for (var i = 0; i < Math.Min(role.grade_awards_flag.Count, message.grade_awards.Count); i++)
            role.grade_awards_flag[i] = message.grade_awards[i];
        // Scripts read the latest change from this record, under the names gradeAward, grade and
        // roleID.
        Account.RoleOperation = Record(new { gradeAward = ListOf(message.grade_awards), message.grade, roleID = message.role_id });
        role.grade = message.grade;
    }

    static void NotifyRoleTaskChangeHandler(NotifyRoleTaskChange message)
    {
        if (Account.RoleList is null or [])
        {
            Log.Warning("RoleList is not exist!!!!");
            return;
        }
        if (Expected(Account.GetRoleInfo(message.role_id)) is not { } role)
            return;
        // If the message names a task twice, its first entry counts.
        foreach (var task in message.progress.DistinctBy(task => task.id))
            role.tasks.ReplaceEvery(task, held => held.id == task.id);
        // Additions come before completions, so a task that is both added and completed in one
        // message ends up in complete_tasks alone. Deletion follows last and can take away a task
        // completed just now.
        role.tasks.AddRange(message.add);
        foreach (var task in message.complete)
        {
            role.complete_tasks.ReplaceOrAdd(task, held => held.id == task.id);
            Remove(role.tasks, task.id);
        }
        // An id of 0 means that there is nothing to delete.
        if (message.delete_task_id != 0)
            Remove(role.complete_tasks, message.delete_task_id);
    }

    /// <summary>
    /// Takes out the first task with the id and does nothing if there is none.
    /// </summary>
    static void Remove(List<TaskData> tasks, uint id)
    {
        if (tasks.Find(task => task.id == id) is { } found)
            tasks.Remove(found);
    }

    static void NotifyTaskFinished(NotifyTaskFinish message)
    {
        const uint DONE = 2;
        // Without a task list in the account, the message is dropped, red dot included.
        if (Account.taskInfo?.task_list is not { } tasks || Expected(message.task_info) is not { } finished)
            return;
        // A held task changes its state and keeps its other fields. An unknown one is added from
        // the message, with its state set to DONE whatever was sent.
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
        // The chapters are also taken with two of the refusals, too little Hp and no challenge
        // times left; after another error they are ignored.
        if ((ErrorID)answer.result is ErrorID.SUCCESS or ErrorID.NOT_ENOUGH_HP2 or ErrorID.NOT_ENOUGH_CHALLENGE_TIMES2)
            Account.ChangeChaptersData(answer.chapters);
    }

    /// <summary>
    /// Makes the scripts read the partners again, so it has to follow the change to
    /// Account.PartnerInfo. Without a script manager it does nothing.
    /// </summary>
    static void RefreshPartners() => LuaScriptMgr.Instance?.DoString("PartnerManager.RefreshData()");

    static void UpdatePetsInfos(UpdatePetInfo message)
    {
        if (Expected(message.info) is { } pet)
            Expected(Account.PartnerInfo)?.pets.ReplaceOrAdd(pet, held => held.id == pet.id);
        RefreshPartners();
    }

    static void OnUpdatePartnerResp(UpgradePartnerResp answer)
    {
        if (answer.result != 0)
            return;
        Account.PartnerInfo = answer.info;
        RefreshPartners();
    }

    /// <summary>
    /// Common end of the answers about pets. A refusal changes nothing and refreshes nothing;
    /// otherwise the scripts are refreshed even if no pet came along.
    /// </summary>
    static void TakePet(uint result, PetInfo? info)
    {
        if (result != 0)
            return;
        if (Expected(info) is { } pet)
            Expected(Account.PartnerInfo)?.pets.Replace(pet, held => held.id == pet.id);
        RefreshPartners();
    }

    static void OnSetPartnerCheerTeamSlotResp(SetPartnerCheerTeamSlotResp answer)
    {
        // Needed although TakePet tests the result as well, because the slots are changed before
        // that call.
        if (answer.result != 0)
            return;
        var slots = Expected(Account.PartnerInfo?.cheer_team)?.slots ?? [];
        if (answer.slots.Count < slots.Count)
            Log.Error($"The cheer team has {slots.Count} slots, but the server sends {answer.slots.Count}.");
        // Pairs the slots by position and stops at the shorter list: with 4 held and 3 sent, the
        // fourth keeps its pet. The values are copied into the held slots, so the objects stay the
        // same.
        foreach (var (held, changed) in slots.Zip(answer.slots))
            (held.pet_id, held.unlock) = (changed.pet_id, changed.unlock);
        TakePet(answer.result, answer.info);
    }

    static void SwitchCaptainRespHandler(Pack pack) { }

    static void UpdateFightRoleHandler(UpdateFightRole message) => Account.SetFightRole(message.info);

    static void BeginGuideHandler(Pack pack) => GuideSystem.Instance.BeginGuideHandler(pack);

    static void EndGuideHandler(Pack pack) => GuideSystem.Instance.EndGuideHandler(pack);

    /// <summary>
    /// Replaces all partner data at once; the pet and cheer team handlers then work inside this
    /// object.
    /// </summary>
    static void UpdatePartnerInfos(UpdatePartnerInfo message) => Account.PartnerInfo = message.info;

    static void OnBuyPetResp(BuyPetResp answer) => TakePet(answer.result, answer.info);

    static void OnUpgradePetResp(UpgradePetResp answer) => TakePet(answer.result, answer.info);

    static void OnAddPetStrengthResp(AddPetStrengthResp answer) => TakePet(answer.result, answer.info);
}
