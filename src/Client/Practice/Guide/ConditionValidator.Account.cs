using System.Globalization;

namespace Courtlark.Client;

/// <summary>What guides and the hall's functions wait for. This part has the conditions on what the account has and has done.</summary>
public sealed partial class ConditionValidator
{
    /// <summary>The first level that counts as upgraded.</summary>
    const uint UPGRADED = 2;
    const uint TASK_PAID = 3;

    static MainPlayer Account => MainPlayer.Instance;
    static IEnumerable<RoleInfo> Roles => Account.RoleList.Select(role => role.RoleInfo);

    public bool ValidateCaptainLevel(string arg) => Account.Level >= ToUInt(arg);

    public bool ValidateCreateStep(string arg) =>
        Logged(Account.CreateStep == ToUInt(arg), unmet: $"Validate create step failed, Cur step: {Account.CreateStep} Expected step: {arg}");

    public bool ValidateGuideModuleComplete(string arg) => LoggedComplete("guide module", Account.IsGuideCompleted(ToUInt(arg)), arg);
    public bool ValidateTaskComplete(string arg) => LoggedComplete("task", Account.IsTaskCompleted(ToUInt(arg)), arg);

    public bool ValidateTaskAwardReceived(string arg)
    {
        var id = ToUInt(arg);
        return Account.taskInfo?.task_list.Find(task => task.id == id) is null or { state: TASK_PAID, awarded: 1 };
    }

    public bool ValidateCareerSectionComplete(string arg)
    {
        var (chapter, section) = ToPair(arg);
        return Account.CheckSectionComplete(chapter, section);
    }

    public bool ValidateStarAwardReceive(string arg)
    {
        var (chapter, level) = ToPair(arg);
        return (Account.GetChapter(chapter), level) is ({ is_bronze_awarded: true }, 1) or ({ is_silver_awarded: true }, 2) or ({ is_gold_awarded: true }, 3);
    }

    public bool ValidateRoleNotInSquad(string arg) => !Account.IsInSquad(ToUInt(arg));
    public bool ValidateAnyRoleImproved(string arg) => LoggedFailure("AnyRoleImproved", Roles.Any(role => role.star != 0));
    public bool ValidateAnyRoleUpgraded(string arg) => LoggedFailure("AnyRoleUpgraded", Roles.Any(role => role.level >= UPGRADED));

    public bool ValidateSquadRoleHeadEquiped(string arg) =>
        Account.SquadInfo.ElementAtOrDefault(int.Parse(arg, CultureInfo.InvariantCulture)) is { } member
        && Utils.IsValidID(Account.GetEquipInfoBySlotID(member.status, EquipmentSlotID.ESID_HEAD));

    public bool ValidateAnyEquipmentUpgraded(string arg) =>
        LoggedFailure("AnyEquipmentUpgraded", Account.EquipmentGoodsList.Values.Any(goods => goods.GetLevel() >= UPGRADED));

    public bool ValidateNoExpGoods(string arg) => Account.ConsumeGoodsList.Values.All(goods => goods.GetSubCategory() != GoodsSubCategory.GSC_1);

    public bool ValidateSkillOwned(string arg) =>
        Logged(Account.GetGoodsCount(ToUInt(arg)) != 0, "ConditionValidator, SkillOwned succeed", "ConditionValidator, SkillOwned failed");

    public bool ValidateSkillEquip(string arg) =>
        LoggedOutcome("SkillEquip", Roles.SelectMany(role => role.skill_slot_info).Select(slot => slot.skill_id).Contains(ToUInt(arg)), arg);

    public bool ValidateSkillUpgraded(string arg) =>
        LoggedOutcome("SkillUpgraded", Account.GetGoodsList(GoodsCategory.GC_SKILL, ToUInt(arg)).Exists(goods => goods.GetLevel() >= UPGRADED), arg);

    public bool ValidateBadgeEquiped(string arg)
    {
        var slots = (Account.badgeSystemInfo.books ?? []).SelectMany(book => book.slot_list);
        return LoggedOutcome("BadgeEquiped", slots.Where(slot => slot.status == BadgeSlotStatus.UNLOCK).Select(slot => slot.badge_id).Contains(ToUInt(arg)), arg);
    }

    public bool ValidateBadgeSlotEquiped(string arg)
    {
        var (bookId, slotId) = ToPair(arg);
        return Account.badgeSystemInfo.GetBadgeBookByBookId(bookId).OrError($"ValidateBadgeSlotEquiped, error book ID:{bookId}") is { } book
            && book.slot_list.Find(slot => slot.id == slotId).OrError($"ValidateBadgeSlotEquiped, error slot ID:{bookId} {slotId}")
                is { status: BadgeSlotStatus.UNLOCK, badge_id: not 0 };
    }

    /// <summary>True for any currency that has no lottery.</summary>
    public bool ValidateLotteryFree(string arg)
    {
        var currency = ToUInt(arg);
        var isFree = currency == GlobalConst.DIAMOND_ID ? IsUnused("gSpecialLotteryFreeTimes", Account.LotteryInfo?.free_times2)
            : currency != GlobalConst.GOLD_ID || IsUnused("gNormalLotteryFreeTimes", Account.LotteryInfo?.free_times1);
        return LoggedOutcome("LotteryFree", isFree, arg);

        static bool IsUnused(string freeDraws, uint? used) => GameSystem.Instance.CommonConfig.GetUInt(freeDraws) != 0 && used == 0;
    }

    public bool ValidateFashionGuide(string arg) => IsFirstVisit(nameof(ValidateFashionGuide), "FIRST_ENTER_FASHION", arg);
    public bool ValidateBagGuide(string arg) => IsFirstVisit(nameof(ValidateBagGuide), "FIRST_ENTER_BAG", arg);

    /// <summary>The screen's script sets the preference at the first visit.</summary>
    static bool IsFirstVisit(string test, string preference, string arg) =>
        Logged(ToUInt(arg) == 1, unmet: $"ConditionValidator, {test} not ifExamine")
        && Logged(Prefs.Get(Account.AccountID + preference, 0) == 0, $"ConditionValidator, {test} ifExamine", $"ConditionValidator, not {test} ifExamine");

    static bool LoggedFailure(string test, bool isMet) => Logged(isMet, unmet: $"ConditionValidator, {test} failed.");

    static bool LoggedOutcome(string test, bool isMet, string arg) =>
        Logged(isMet, $"ConditionValidator, {test} succeed. {arg}", $"ConditionValidator, {test} failed. {arg}");

    static bool LoggedComplete(string what, bool isMet, string id)
    {
        Log.Info($"Validate {what} complete, {isMet}, ID: {id}");
        return isMet;
    }
}
