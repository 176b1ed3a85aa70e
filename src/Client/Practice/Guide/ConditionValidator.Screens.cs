using System.Globalization;

namespace Courtlark.Client;

/// <summary>Conditions on what an open screen shows; they read its script's table.</summary>
public sealed partial class ConditionValidator
{
    const string CAREER = "UICareer(Clone)";

    public SceneObject? basePanel => UIManager.Instance?.m_uiRootBasePanel;

    public bool ValidateCareerSectionUI(string arg)
    {
        var wanted = ToPair(arg);
        if (Shown($"{CAREER}/UICareerSection(Clone)") is not { } screen)
            return Logged(false, unmet: "Validate career section UI, false, UI not visible.");
        var (chapter, section) = (NumberOf(screen, "chapterID"), NumberOf(screen, "sectionID"));
        var place = $"Chapter: {chapter} Section: {section}";
        return Logged((chapter, section) == wanted, $"Validate career section UI, true, {place}", $"Validate career section UI, false, {place}");
    }

    /// <summary>0 stands for any chapter.</summary>
    public bool ValidateCareerChapterUI(string arg)
    {
        var wanted = ToUInt(arg);
        if (Shown(CAREER) is not { } screen)
            return Logged(false, unmet: "Validate career chapter UI, false, UI not visible");
        var chapter = NumberOf(screen, "chapterID");
        return Logged(wanted == 0 || chapter == wanted, unmet: $"Validate career chapter UI, false, Chapter: {chapter}");
    }

    public bool ValidateCurCareerStar(string arg)
    {
        var stars = ToUInt(arg);
        if (Shown(CAREER) is not { } screen)
            return Logged(false, unmet: "Validate cur career star num, false, UI not visible");
        var chapter = NumberOf(screen, "chapterID");
        var asked = $"Chapter: {chapter} Star num:{stars}";
        return Logged(Account.GetChapter(chapter)?.star_num >= stars, $"Validate cur career star num, true, {asked}", $"Validate cur career star num, false, {asked}");
    }

    public bool ValidateAcquiringGoods(string arg)
    {
        var id = ToUInt(arg);
        try
        {
            if (Shown("GoodsAcquirePopup(Clone)")?.Need<LuaComponent>().table is { } popup)
                return Logged(((LuaFunction)popup["HasGoods"]!).Call(id) is [true, ..],
                    $"Validate goods acquire, true, GoodsID: {id}", $"Validate goods acquire, false, GoodsID: {id}");
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
        return Logged(false, unmet: "Validate goods acquire, false, UI not visible");
    }

    public bool ValidateFailedAtSection(string arg)
    {
        const string FAILED = "Validate failed at section, false,";
        var wanted = ToUInt(arg);
        if (Shown("UIMatchResult(Clone)") is not { } screen)
            return Logged(false, unmet: $"{FAILED} UI not visible");
        try
        {
            if ((bool)screen.Need<LuaComponent>().table!["isWin"]!)
                return Logged(false, unmet: $"{FAILED} match win.");
            if (NumberOf(screen, "leagueType") != (uint)LeagueType.LT_CAREER)
                return Logged(false, unmet: $"{FAILED} match is not career.");
            var section = Convert.ToUInt32(LuaScriptMgr.Instance!.DoString("return CurSectionID").FirstOrDefault(), CultureInfo.InvariantCulture);
            return Logged(section == wanted, unmet: $"{FAILED} cur section ID:{section}");
        }
        catch (Exception error)
        {
            Log.Exception(error);
            return false;
        }
    }

    SceneObject? Shown(string path) => basePanel?.Find(path) is { Active: true } screen ? screen : null;

    /// <summary>0 while the script has not set it.</summary>
    static uint NumberOf(SceneObject screen, string field) => Convert.ToUInt32(screen.Need<LuaComponent>().table?[field], CultureInfo.InvariantCulture);
}
