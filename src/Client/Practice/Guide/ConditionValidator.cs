using System.Globalization;

namespace Courtlark.Client;

/// <summary>Whether the account and the open screens meet the conditions that guides and the hall's functions wait for.</summary>
public sealed partial class ConditionValidator : Singleton<ConditionValidator>
{
    readonly Dictionary<ConditionType, Func<string, bool>> tests;

    public ConditionValidator() => tests = new()
    {
        [ConditionType.None] = ValidateNone,
        [ConditionType.CaptainLevel] = ValidateCaptainLevel,
        [ConditionType.CareerSectionComplete] = ValidateCareerSectionComplete,
        [ConditionType.CareerSectionUI] = ValidateCareerSectionUI,
        [ConditionType.GuideModuleComplete] = ValidateGuideModuleComplete,
        [ConditionType.TaskComplete] = ValidateTaskComplete,
        [ConditionType.CareerChapterUI] = ValidateCareerChapterUI,
        [ConditionType.StarAwardReceive] = ValidateStarAwardReceive,
        [ConditionType.SkillEquip] = ValidateSkillEquip,
        [ConditionType.TattooEquip] = ValidateTattooEquip,
        [ConditionType.CreateStep] = ValidateCreateStep,
        [ConditionType.CurCareerStar] = ValidateCurCareerStar,
        [ConditionType.SquadRoleHeadEquiped] = ValidateSquadRoleHeadEquiped,
        [ConditionType.AnyEquipmentUpgraded] = ValidateAnyEquipmentUpgraded,
        [ConditionType.TaskAwardReceived] = ValidateTaskAwardReceived,
        [ConditionType.NoExpGoods] = ValidateNoExpGoods,
        [ConditionType.RoleNotInSquad] = ValidateRoleNotInSquad,
        [ConditionType.AnyRoleImproved] = ValidateAnyRoleImproved,
        [ConditionType.AcquiringGoods] = ValidateAcquiringGoods,
        [ConditionType.FailedAtSection] = ValidateFailedAtSection,
        [ConditionType.AnyRoleUpgraded] = ValidateAnyRoleUpgraded,
        [ConditionType.SkillOwned] = ValidateSkillOwned,
        [ConditionType.SkillUpgraded] = ValidateSkillUpgraded,
        [ConditionType.BadgeEquiped] = ValidateBadgeEquiped,
        [ConditionType.LotteryFree] = ValidateLotteryFree,
        [ConditionType.GuideRunning] = ValidateGuideRunning,
        [ConditionType.BadgeSlotEquiped] = ValidateBadgeSlotEquiped,
        [ConditionType.FashionGuide] = ValidateFashionGuide,
        [ConditionType.BagGuide] = ValidateBagGuide,
    };

    /// <summary>In list order, until the answer is certain. An empty set passes unless <paramref name="matchAnyOne"/>.</summary>
    public bool Validate(List<ConditionType> conditions, List<string> args, bool matchAnyOne)
    {
        foreach (var (i, condition) in conditions.Index())
        {
            if (i >= args.Count)
            {
                Log.Info("ConditionValidator, wrong arg count.");
                conditions.ForEach(listed => Log.Info($"ConditionValidator, Condition: {listed}"));
                args.ForEach(arg => Log.Info($"ConditionValidator, Argument: {arg}"));
                return false;
            }
            if (Validate(condition, args[i]) == matchAnyOne)
                return matchAnyOne;
        }
        return !matchAnyOne;
    }

    /// <summary>A type without a test and an unreadable argument are errors, and count as not met.</summary>
    public bool Validate(ConditionType condition, string arg)
    {
        if (!tests.TryGetValue(condition, out var test))
        {
            Log.Error($"Error condition type: {condition}");
            return false;
        }
        try
        {
            return test(arg);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Log.Error($"ConditionValidator, {condition} cannot read its argument '{arg}': {error.Message}");
            return false;
        }
    }

    public bool ValidateNone(string arg) => true;
    public bool ValidateTattooEquip(string arg) => false;
    public bool ValidateGuideRunning(string arg) => GuideSystem.Instance is not { curModule: null, curStep: null, requestingBeingGuide: false };

    static uint ToUInt(string arg) => uint.Parse(arg, CultureInfo.InvariantCulture);

    static (uint, uint) ToPair(string arg) => arg.Split(',') is [var first, var second, ..]
        ? (ToUInt(first), ToUInt(second))
        : throw new FormatException("Two numbers with a comma between them are expected.");

    /// <summary>Logs the line that goes with the answer, if there is one.</summary>
    static bool Logged(bool isMet, string? met = null, string? unmet = null)
    {
        if ((isMet ? met : unmet) is { } line)
            Log.Info(line);
        return isMet;
    }
}
