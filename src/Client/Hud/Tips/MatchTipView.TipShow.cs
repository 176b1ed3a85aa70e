namespace Courtlark.Client;

/// <summary>How a tip is shown.</summary>
public sealed partial class MatchTipView
{
    /// <summary>A pooled tip with its sprite and tweens. There is one of each kind: showing it again moves it.</summary>
    public sealed class TipShow
    {
        public required SceneObject root;
        public SceneObject? firstChild;
        public Sprite? sprite;
        public Label? label;
        public AlphaTween? tweenAlpha;
        public MoveTween? tweenPos;
        public Tween? tweener;
        public Vector3 Origion;
        public required string path;
        public Action? playTween;

        public string text
        {
            set
            {
                if (label != null && value.Length > 0)
                    label.Text = value;
            }
        }

        public string spriteName
        {
            set
            {
                if (sprite != null && value.Length > 0)
                    sprite.Image = value;
            }
        }

        public string atlasName
        {
            set
            {
                if (sprite != null && value.Length > 0)
                    sprite.Atlas = ResourceLoadManager.Instance.GetAtlas(value);
            }
        }

        public bool Perfect
        {
            set
            {
                if (value)
                    sprite?.NaturalSize();
            }
        }

        public Action? AlphaAddOnFinished { set => SetFinished(tweenAlpha, value); }
        public Action? PosAddOnFinished { set => SetFinished(tweenPos, value); }
        public Action? AddOnFinished { set => SetFinished(tweener, value); }

        static void SetFinished(Tween? tween, Action? finished)
        {
            if (tween != null && finished != null)
                tween.Finished = finished;
        }

        public void ResetTween()
        {
            foreach (var tween in (Tween?[])[tweener, tweenAlpha, tweenPos])
            {
                tween?.Factor = 0;
                tween?.Sample(0);
            }
        }

        public void Play() => playTween?.Invoke();
    }

    sealed record Kind(string Key, string Path, Action<TipShow> Bind);

    static readonly Kind[] kinds =
    [
        new("PlayerTip", "Prefab/GUI/PlayerTip", tip =>
            (tip.sprite, tip.tweenPos, tip.tweenAlpha) = (tip.root.Get<Sprite>(), tip.root.Get<MoveTween>(), tip.root.Get<AlphaTween>())),
        new("MatchTipAnim", "Prefab/GUI/MatchTipAnim", BindBacked),
        new("MatchTipScoreDiff", "Prefab/GUI/MatchTipScoreDiff", BindBacked),
        new("MatchAchievementItem", ACHIEVEMENT, BindCard),
        new("MatchAchievementItem1", ACHIEVEMENT, BindCard),
        new("ButtonTalk4", "Prefab/GUI/ButtonTalk4", tip =>
            (tip.sprite, tip.tweenAlpha) = (tip.root.Get<Sprite>("LeftSprite"), tip.root.Get<AlphaTween>())),
        new("UIGoal", "Prefab/GUI/UIGoal", _ => { }),
    ];

    static void BindBacked(TipShow tip) =>
        (tip.sprite, tip.tweener, tip.firstChild) = (tip.root.Get<Sprite>(), tip.root.Get<Tween>(), tip.root.Children.FirstOrDefault());

    static void BindCard(TipShow tip) => tip.tweener = tip.root.Get<MatchAchievementItem>()?.fadeAway;

    void InitTips()
    {
        foreach (var kind in kinds)
            Add(kind);
    }

    void Add(Kind kind)
    {
        if (TryGetObject(kind.Path) is not { } root)
            return;
        TipShow tip = new() { root = root, path = kind.Path, Origion = root.LocalPosition };
        kind.Bind(tip);
        root.Active = false;
        root.Parent = ParkingPlace;
        m_matchTips[kind.Key] = tip;
    }

    static SceneObject? ParkingPlace
    {
        get
        {
            if (UIManager.Instance?.m_uiRoot is { } root)
                return root.Object;
            if (GameSystem.Instance.mEngineFramework is not { } framework)
                return null;
            Log.Error(" ui root not found,its dangerous to put a go on Engine FrameWork");
            return framework.Object;
        }
    }

    /// <summary>A tip that was destroyed with the tip panel is taken from the pool again.</summary>
    TipShow? Find(string key)
    {
        if (m_matchTips.TryGetValue(key, out var tip) && tip.root == null)
        {
            m_matchTips.Remove(key);
            Add(Array.Find(kinds, kind => kind.Key == key)!);
        }
        return m_matchTips.GetValueOrDefault(key);
    }
}
