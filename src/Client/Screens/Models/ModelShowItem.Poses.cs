using Sequence = System.Collections.Generic.List<System.Collections.Generic.KeyValuePair<string, System.Collections.Generic.List<string>>>;

namespace Courtlark.Client;

/// <summary>What the model does: the poses of its role, or those of the exclusive suit that it wears.</summary>
public sealed partial class ModelShowItem
{
    /// <summary>The animation folder of the goal poses.</summary>
    const string GOAL_FOLDER = "animation";
    const int BACKGROUND_ORDER = 3;

    /// <summary>The poses of the best player instead of those of the hall.</summary>
    [Setting] public bool isMvp;

    /// <summary>Where the suit's background hangs; none: on the item.</summary>
    SceneObject? backGroundRoot;
    SceneObject? backGround;

    /// <summary>Animation folders, each with the clips that play from it.</summary>
    Sequence? seqAnimation;
    int seqAnimationIndex = -1;

    /// <summary>How many more times the first clip of an entry plays; after that any but the last may.</summary>
    int _repeatTimes;

    /// <summary>The display poses are playing, not the goal poses; only they get the suit's effects.</summary>
    bool isPlayDisPlayAnim = true;
    uint exclusiveFashionId;

    /// <summary>The suit whose effects may hang on the model.</summary>
    uint lastExclusiveFashionId;

    /// <summary>The suit whose poses are shown; 0: the role's own.</summary>
    public uint ExclusiveFashion
    {
        get => exclusiveFashionId;
        set
        {
            Log.Info($"ExclusiveFashion {value}");
            exclusiveFashionId = value;
            if ((DisplayOf(SuitOf(value)) ?? Roles.GetPlayerDisplayAnimation(_modelID)) is { } poses)
                Replace(poses);
        }
    }

    static FashionExclusive? SuitOf(uint id) => id == 0 ? null : GameSystem.Instance.fashionExclusiveConfig.GetFashionExclusiveCfg(id);

    Sequence? DisplayOf(FashionExclusive? suit) =>
        is_show_fashion == 1 && playerModel is { player: var player } ? suit?.GetDisplayAnimation(player.m_bodyType, player.m_gender) : null;

    public void SetBackRoot(SceneObject? root) => backGroundRoot = root;

    public void ClearBackGround() => Clear(ref backGround);

    /// <summary>From the start again, or on to the last entry.</summary>
    public void SetAnimationSeqReset(bool reset)
    {
        if (seqAnimation != null && seqAnimationIndex == seqAnimation.Count - 1)
            playerModel?.animation?.Stop();
        seqAnimationIndex = reset ? -1 : (seqAnimation?.Count ?? 0) - 1;
        if (!reset)
            modelAudio?.Stop();
    }

    public void PlayDisplayAnimation()
    {
        if ((DisplayOf(SuitOf(exclusiveFashionId)) ?? Roles.GetPlayerDisplayAnimation(_modelID)) is not { } poses)
            return;
        isPlayDisPlayAnim = true;
        Replace(poses);
    }

    public void PlayGoalAnimation()
    {
        if (is_show_fashion != 1 || playerModel is not { animation: { } animation, player: var player } || SuitOf(exclusiveFashionId) is not { } suit
            || suit.GetGoalAnimation(player.m_bodyType, player.m_gender) is not { } clips)
            return;
        isPlayDisPlayAnim = false;
        if (animation.Object.Get<AnimationEventReceive>() != null)
            foreach (var state in animation.States)
                RemoveEffects(suit.display_action_effectDic.GetValueOrDefault(state.Name));
        Replace([.. clips.Select(clip => KeyValuePair.Create(GOAL_FOLDER, new List<string> { clip }))]);
    }

    void Replace(Sequence poses)
    {
        if (playerModel is not { animation: { } animation } model)
            return;
        model.RemoveAnimation([.. animation.States.Select(state => state.Name)]);
        seqAnimation = poses;
        LoadClips();
        SetAnimationSeqReset(true);
    }

    void LoadClips()
    {
        foreach (var (folder, clips) in seqAnimation ?? [])
            playerModel!.CreateAnimation(folder, clips);
    }

    void PrepareSequence(Core.RoleInfoCore role)
    {
        var player = playerModel!.player;
        var suit = PlayerModel.ExclusiveSuit(role);
        ClearBackGround();
        seqAnimationIndex = -1;
        if (isMvp)
        {
            var own = is_show_fashion == 1 ? suit?.GetMvpAnimation(player.m_bodyType, player.m_gender) : null;
            seqAnimation = own is { Count: > 0 } ? own : Roles.GetPlayerMvpAnimation(_modelID);
        }
        else
        {
            seqAnimation = DisplayOf(suit) is { Count: > 0 } own ? own : Roles.GetPlayerDisplayAnimation(_modelID);
            if (is_show_fashion == 1 && suit is { bageffect: not "" })
                ShowBackground($"Object/Effect/{suit.bageffect}");
        }
        if (seqAnimation == null)
            Log.Error($"No SeqAnimation At Player : {_modelID}");
        LoadClips();
    }

    /// <summary>Outside the interface the variant "02" is preferred.</summary>
    void ShowBackground(string path)
    {
        var parent = backGroundRoot ?? Object;
        if (Layers.Name(parent.Layer) == "Default")
            backGround = CommonFunction.InstantiateObject($"{path}02", parent);
        backGround ??= CommonFunction.InstantiateObject(path, parent);
        if (backGround == null)
            return;
        GameUtils.SetLayerRecursive(backGround, parent.Layer);
        CommonFunction.SetBackGroundSortOrder(backGround, BACKGROUND_ORDER);
    }

    protected override void OnFrame()
    {
        if (_modelID == 0 || _goModel == null)
            return;
        if (seqAnimation == null)
            Log.Error($"No seqAnimation : {_modelID}");
        if (seqAnimation is not { Count: > 0 } sequence || playerModel?.animation is not { } animation)
            return;
        if (!animation.Playing)
            PlayNext(sequence, animation);
        playerModel.Show(true);
    }

    void PlayNext(Sequence sequence, ClipPlayer animation)
    {
        seqAnimationIndex = Math.Min(seqAnimationIndex + 1, sequence.Count - 1);
        _repeatTimes--;
        var clips = sequence[seqAnimationIndex].Value;
        var choice = 0;
        if (_repeatTimes < 0)
        {
            choice = Random.Shared.Next(Math.Max(clips.Count - 1, 1));
            _repeatTimes = 0;
        }
        if (choice >= clips.Count)
            return;
        CheckAnimationEvent(clips[choice]);
        if (!animation.Play(clips[choice]))
            Log.Error($"Animation Had No  Clip : {clips[choice]}");
    }

    /// <summary>Lets a clip bring the effects that the worn suit has for it, and clears away those of another suit.</summary>
    public void CheckAnimationEvent(string clipName)
    {
        if (!AutoDressUp || playerModel?.animation is not { Playing: false } animation)
            return;
        animation.Object.GetOrAdd<AnimationEventReceive>();
        if (exclusiveFashionId != lastExclusiveFashionId)
            foreach (var effects in SuitOf(lastExclusiveFashionId)?.display_action_effectDic.Values ?? Enumerable.Empty<List<string>>())
                RemoveEffects(effects);
        if (SuitOf(exclusiveFashionId) == null && SuitOf(lastExclusiveFashionId) == null && WornSlots is { } worn)
            RefreshFashionExclusive(worn);
        lastExclusiveFashionId = exclusiveFashionId;

        if (!isPlayDisPlayAnim || SuitOf(exclusiveFashionId)?.display_action_effectDic.ContainsKey(clipName) != true || animation.State(clipName) is not { Clip: var clip })
            return;
        var text = $"{clipName}|{exclusiveFashionId}";
        clip.Events.Clear();
        clip.Events.Add(new(0, nameof(AnimationEventReceive.AnimationReceive), text));
        clip.Events.Add(new(clip.Length, nameof(AnimationEventReceive.AnimationFinishReceive), text));
    }

    void RemoveEffects(List<string>? effects)
    {
        foreach (var effect in effects ?? [])
            AnimationEventReceive.Remove(playerModel!.gameObject!, effect, evenLasting: true);
    }
}
