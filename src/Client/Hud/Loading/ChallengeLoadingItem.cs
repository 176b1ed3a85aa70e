namespace Courtlark.Client;

/// <summary>A player's card on the loading screen of a match.</summary>
public sealed class ChallengeLoadingItem : Component
{
    /// <summary>A computer player who is shown as a person: he pretends to load, too.</summary>
    public bool fake;
    public int index;

    /// <summary>Called with the card's index each time that the counter has reached its number.</summary>
    public Action<int>? onProgressOver;

    float _progress;
    TweenNumber labelProgress = null!;
    Label labelName = null!, labelVip = null!, fashionName = null!, roleName = null!, rankNum = null!;
    Sprite spritePosition = null!, spritePosFrame = null!, roleIcon = null!, uiDanName = null!, background = null!, rankSprite = null!, speaker = null!;
    SceneObject vipNode = null!, danEffect = null!, fashionGrade = null!, titleGrid = null!, roleRank = null!;

    protected override void OnCreated()
    {
        labelProgress = Object.Need("Loading").GetOrAdd<TweenNumber>();
        labelProgress.mode = TweenNumber.Mode.Linear;
        labelProgress.suffix = "%";
        labelProgress.onFinish.Add(OnReached);
        labelName = Object.Need<Label>("Name");
        spritePosition = Object.Need<Sprite>("Position");
        spritePosFrame = Object.Need<Sprite>("Position/Bg");
        roleIcon = Object.Need<Sprite>("roleIcon");
        vipNode = Object.Need("Vip");
        vipNode.Active = false;
        labelVip = Object.Need<Label>("Vip/Num");
        uiDanName = Object.Need<Sprite>("Icon");
        danEffect = Object.Need("IconEffect");
        uiDanName.Object.Active = danEffect.Active = false;
        fashionGrade = Object.Need("FashionLevel");
        fashionName = Object.Need<Label>("FashionLevel/FashionName");
        roleName = Object.Need<Label>("PosName");
        background = Object.Need<Sprite>("Background");
        titleGrid = Object.Need("TitleGrid");
        roleRank = Object.Need("RankInfo");
        rankSprite = Object.Need<Sprite>("RankInfo/info");
        rankNum = Object.Need<Label>("RankInfo/Num");
        speaker = Object.Need<Sprite>("Speaker");
    }

    protected override void OnStarted()
    {
        if (fake)
            labelProgress.updatePerc = 0.7f + 0.5f * Random.Shared.NextSingle();
    }

    protected override void OnDestroyed() => labelProgress.onFinish.Remove(OnReached);

    void OnReached() => onProgressOver?.Invoke(index);

    /// <summary>The record of a computer player only has his position and whose looks he borrows.</summary>
    public Core.RoleInfoCore RoleInfo
    {
        set
        {
            var roles = GameSystem.Instance.RoleBaseConfigData2;
            var npc = roles.roleBaseDatas.ContainsKey(value.id) ? null : GameSystem.Instance.NPCConfigData.GetConfigData(value.id);
            var row = roles.GetConfigData(npc?.shape ?? value.id);
            var position = (Core.PositionType)(npc?.position ?? (uint)(row?.position ?? 0));
            spritePosition.Image = $"Skilled_{position.ToString()[3..]}";
            if (row is { icon_bust.Length: > 0 })
            {
                var portrait = $"z_l{row.icon_bust}{(value.level > 1 ? $"_s{value.level - 1}" : "")}";
                ResourceLoadManager.Instance.SetSpriteName(roleIcon, $"Texture/Player/{portrait}", portrait);
            }
            fashionGrade.Active = false;
            fashionName.Text = roleName.Text = "";
            spritePosition.Object.LocalPosition = spritePosition.Object.LocalPosition with { X = 0 };
        }
    }

    public uint grade { set => spritePosFrame.Image = $"Skilled_{value + 1}"; }

    public float progress
    {
        set
        {
            var target = value;
            if (fake)
                target += (value - _progress) * (2 * Random.Shared.NextSingle() - 1);
            if (fake && value >= 100 || target > 100)
                target = 100;
            _progress = value;
            labelProgress.targetValue = (int)target;
        }
    }

    public string name { set => labelName.Text = value; }

    public uint Vip
    {
        set
        {
            vipNode.Active = value > 0;
            labelVip.Text = $"{value}";
        }
    }

    /// <summary>The first three have pictures.</summary>
    public uint Ranking
    {
        set
        {
            roleRank.Active = value != 0 && value - 1 < GameSystem.Instance.CommonConfig.GetUInt("gRoleRankInfoLock");
            rankNum.Object.Active = value > 3;
            rankNum.Text = $"{value}";
            if (value is >= 1 and <= 3)
                rankSprite.Image = $"RankList_n{value}";
        }
    }

    public void SetSpeaker(int open)
    {
        speaker.Object.Active = open == 1;
        speaker.Image = open == 1 ? "Chat_speaker_normal" : "Chat_speaker_close";
    }

    public void BackGround(bool isLeft) => background.Image = isLeft ? "VS_bg7" : "VS_bg6";

    public void ShowTitle(uint titleId)
    {
        if (titleId == 0 || CommonFunction.InstantiateObject("Prefab/GUI/TitleItem", titleGrid)?.Get<LuaComponent>()?.table is not { } title)
            return;
        (title["SetInfo"] as LuaFunction)?.Call(title, LuaHelper.GetTitleById(titleId), true);
    }

    /// <summary>The ranked grade of a score: its name, and its emblem in motion.</summary>
    /// <param name="is_star">1 for the top grade, which no score reaches.</param>
    public void ShowDanEffect(bool isShow, uint score, uint is_star)
    {
        uiDanName.Object.Active = danEffect.Active = isShow;
        var (ladder, isTop) = (GameSystem.Instance.qualifyingNewerConfig, is_star == 1);
        if (!isShow || (isTop ? ladder.GetMRTGrade() : ladder.GetGrade(score)) is not { } rank)
            return;
        uiDanName.Image = $"match_qualifying_dun{rank.section - 1}";
        uiDanName.NaturalSize();
        foreach (var old in danEffect.Children.ToList())
            old.DestroyNow();
        if (danEffect.Children.Count > 0)
        {
            Log.Error("clean children failed!");
            return;
        }
        var effect = CommonFunction.InstantiateObject($"Prefab/GUI/Dan/{rank.dan_word_effect}", danEffect);
        effect?.Active = true;
        effect?.LocalPosition = ladder.GetDanEffectPos(score, isTop, "vsload");
        effect?.Scale = ladder.GetDanEffectScale(score, isTop, "vsload");
        if (effect?.Get<StateAnimator>() is { } animator)
            animator.Play(rank.dan_word_effect);
        else
            Log.Warning($"The grade effect {rank.dan_word_effect} is missing, or has no animator.");
    }
}
