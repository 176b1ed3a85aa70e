namespace Courtlark.Client;

/// <summary>A tip about an achievement within a match, as a banner. It slides in, and fades after a while or when the next one pushes it up.</summary>
public sealed class MatchAchievementItem : Component
{
    /// <summary>The parts of the banner in one level's colour.</summary>
    sealed class Variant(SceneObject root)
    {
        public readonly SceneObject grid = root;
        public readonly Sprite icon = root.Need<Sprite>("Icon"), title = root.Need<Sprite>("Title/Top");
        public readonly Sprite intro = root.Need<Sprite>("Intro/Top1"), introAdd = root.Need<Sprite>("Intro/Top1/Sprite");
        public readonly Label name = root.Need<Label>("Name"), introNum = root.Need<Label>("Intro/Top1/Num");
    }

    /// <summary>By level, from 1.</summary>
    static readonly string[] variantNames = ["Widget_Blue", "Widget_zise", "Widget_Chengse", "Widget_Green"];

    public Player? player;
    public MatchAchievement? matchAchievement;
    Tween slideIn = null!, moveUp = null!;
    Variant[] transArray = [];

    public Tween fadeAway { get; private set; } = null!;

    protected override void OnCreated()
    {
        var banner = Object.Need("Widget1");
        var tweens = banner.Components.OfType<Tween>().ToList();
        (slideIn, moveUp, fadeAway) = (tweens[0], tweens[1], tweens[2]);
        transArray = [.. variantNames.Select(name => new Variant(banner.Need(name)))];
        foreach (var variant in transArray)
            variant.grid.Need<UIFinishEvent>().onFinish = Fade;
        moveUp.Finished = Fade;
    }

    void Fade() => fadeAway.Play();

    public void ReStart()
    {
        foreach (var later in (Tween[])[fadeAway, moveUp])
        {
            later.Restart();
            later.Enabled = false;
        }
        slideIn.Restart();
        cStart();
    }

    public void cStart()
    {
        if (player == null || matchAchievement == null)
            return;
        for (var i = 0; i < transArray.Length; i++)
        {
            transArray[i].grid.Active = i == matchAchievement.level - 1;
            if (transArray[i].grid.Active)
                Fill(transArray[i], player, matchAchievement);
        }
        Object.Active = true;
    }

    static void Fill(Variant variant, Player player, MatchAchievement achievement)
    {
        var isTeamPlay = achievement.type > PlayerStatistics.StatType.Ground;
        variant.name.Text = isTeamPlay ? CommonFunction.GetConstString("STR_TeamWork") : CommonFunction.FilterDirtyWordFilter(player.m_name);
        if (!isTeamPlay)
            (variant.icon.Atlas, variant.icon.Image) = FaceOf(player.m_roleInfo.id);
        Show(variant.title, achievement.title);
        Show(variant.intro, achievement.intro[0]);
        var isCounted = variant.introNum.Object.Active = variant.introAdd.Object.Active = achievement.intro.Length > 1;
        if (isCounted)
        {
            variant.introNum.Text = $"{player.mStatistics.GetStatValue(achievement.type)}";
            Show(variant.introAdd, achievement.intro[1]);
        }
        if (variant.grid.Get<ClipPlayer>() is { Clip: { } clip } animation)
            animation.Restart(clip.Name);
    }

    /// <summary>A computer player has the face of the role whose shape he borrows.</summary>
    public static (Atlas? Atlas, string Image) FaceOf(uint roleId)
    {
        var isRole = GameSystem.Instance.RoleBaseConfigData2.roleBaseDatas.TryGetValue(roleId, out var role);
        var shape = isRole ? (uint)role!.shape : GameSystem.Instance.NPCConfigData.GetConfigData(roleId)?.shape ?? roleId;
        var pictured = isRole ? roleId : shape;
        return (getAtlas(shape) ?? CommonFunction.GetRoleIconAtlas(pictured), CommonFunction.GetRoleIconName(pictured));
    }

    static void Show(Sprite sprite, string? image)
    {
        sprite.Image = image ?? "";
        sprite.NaturalSize();
    }

    public static Atlas? getAtlas(uint id) => GameSystem.Instance.RoleBaseConfigData2.GetConfigData(id)?.icon is { } icon
        ? ResourceLoadManager.Instance.GetAtlas($"Atlas/icon/{icon.Split('/')[0]}", true, ResourceTag.etMatchAtlas)
        : null;

    /// <summary>Makes room for a new banner.</summary>
    public void MoveUp()
    {
        moveUp.Play();
        if (moveUp is MoveTween move)
            move.Object.LocalPosition = move.From;
        slideIn.Enabled = false;
    }
}
