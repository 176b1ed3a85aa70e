namespace Courtlark.Client;

/// <summary>Two panels that slide out for a moment: the talent that has just fired, and the attribute bonuses of the top-battle talent.</summary>
public sealed partial class UIMatch
{
    const SkillBuff.BName TOP_BATTLE = SkillBuff.BName.TopBattle;
    const string BONUS = "Prefab/GUI/UIMatch_TalentDescItem";

    /// <summary>More bonuses than these do not fit.</summary>
    const int MOST_BONUSES = 2;

    SceneObject? talentShowObj, talent_topbattleObj, talent_topbattleGrid;
    Label? talentLabel;
    MoveTween? talentAnim, talent_topbattleAnim;
    ScrollView? talent_topBattleScroll;
    bool isCanShowTalent, isCanShowTalentTopBattle;

    /// <summary>Both panes share these two: the seconds until they go, and whether the last one went out or back.</summary>
    float talentShowTime;
    bool talentShowState;

    static float TalentStays => GameSystem.Instance.CommonConfig.GetFloat("gTalentShowTime");

    static bool HasTopBattle(Player player) => player.m_buffSystem.GetSkillBuff(TOP_BATTLE) != null;

    void InitTalents()
    {
        talentShowObj = Object.Need("NormalUINode/TalentShow");
        talentLabel = talentShowObj.Need<Label>("Label");
        talentAnim = talentShowObj.Get<MoveTween>();
        talentShowObj.Need("Eye").On.Click = OnClickShowTalent;
        talent_topbattleObj = Object.Need("NormalUINode/Talent_TopBattle");
        talent_topbattleAnim = talent_topbattleObj.Need("Bg").Get<MoveTween>();
        talent_topbattleObj.Need("Bg/Eye").On.Click = OnClickShowTalentTopBattle;
        talent_topBattleScroll = talent_topbattleObj.Get<ScrollView>("Bg/Scroll");
        talent_topbattleGrid = talent_topbattleObj.Need("Bg/Scroll/Grid");
        talentShowTime = TalentStays;
        if (IsNarrowScreen && talentAnim != null)
            (talentAnim.From, talentAnim.To) = (new(-557.5f, 12, 0), new(-348.37f, 12, 0));
    }

    public void ShowCurrentTalent(uint curTalentID, Player sendRole)
    {
        if (sendRole != _matchView?.mainRole || talentShowObj == null)
            return;
        talentShowObj.Active = true;
        talentLabel?.Text = ConfigManager.Instance.GetConfig<TalentConfig>().GetConfigData(curTalentID) is { talentShowDec: { Length: > 0 } text }
            ? text : $"当前天赋。。。{curTalentID}";
        SetShowTalentObjState(true);
    }

    public void SetShowTalentObjState(bool show)
    {
        isCanShowTalent = show;
        Slide(talentAnim, show);
    }

    public void SetShowTalentTopBattleObjState(bool show)
    {
        isCanShowTalentTopBattle = show;
        Slide(talent_topbattleAnim, show);
    }

    void Slide(MoveTween? pane, bool outwards)
    {
        talentShowState = outwards;
        if (outwards)
            talentShowTime = TalentStays;
        pane?.Play(outwards);
    }

    public void OnClickShowTalent(SceneObject eye) => SetShowTalentObjState(!talentShowState);
    public void OnClickShowTalentTopBattle(SceneObject eye) => SetShowTalentTopBattleObjState(!talentShowState);

    void StepTalents(float seconds)
    {
        if (isCanShowTalent && (talentShowTime -= seconds) <= 0)
            SetShowTalentObjState(false);
        if (isCanShowTalentTopBattle && (talentShowTime -= seconds) <= 0)
            SetShowTalentTopBattleObjState(false);
    }

    /// <summary>Whoever has the talent for it sees his bonuses from the start, in the matches that count scores.</summary>
    void CheckTalentTopBattleShow()
    {
        if (m_match == null || _matchView?.mainRole is not { } role || talent_topbattleGrid == null || !HasTopBattle(role)
            || !IsListed("gCanShowMVPMatchType", (uint)m_match.matchType) && !IsListed("gCanShowMVPLeagueType", (uint)m_match.leagueType))
            return;
        talent_topbattleObj?.Active = true;
        foreach (var (name, text) in role.Talent_TopBattle_AttrDesc)
        {
            var item = CommonFunction.InstantiateObject(BONUS, talent_topbattleGrid);
            item?.Name = name;
            item?.GetBelow<Label>(inactive: true)?.Text = text;
        }
        talent_topbattleGrid.Get<Grid>()?.Reposition();
        talent_topBattleScroll?.Reset();
        talent_topBattleScroll?.Enabled = role.talent_addSkillList.Count > MOST_BONUSES;
        UpdateMVPScore(mvpbase, role);
        SetShowTalentTopBattleObjState(true);
    }

    static bool IsListed(string setting, uint type) =>
        type != 0 && GameSystem.Instance.CommonConfig.GetString(setting).Split(',').Any(entry => uint.TryParse(entry, out var listed) && listed == type);

    void ShowTalentTopBattle()
    {
        talent_topbattleObj?.Active = true;
        if (talent_topbattleGrid == null || _matchView?.mainRole?.Talent_TopBattle_AttrDesc is not { } texts)
            return;
        foreach (var item in talent_topbattleGrid.Children)
            if (texts.TryGetValue(item.Name, out var text))
                item.GetBelow<Label>(inactive: true)?.Text = text;
    }
}
