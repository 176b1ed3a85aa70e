namespace Courtlark.Client;

public sealed partial class PlayerView(Player player, MatchView matchView) : ViewBase((int)PlayerView.ViewType.Count)
{
    public enum ViewType { Animation, AOD, Skill, Count }

    public override string name => $"PlayerView({player})";
    public Player player { get; } = player;
    public MatchView matchView { get; } = matchView;
    public PlayerModel? model;
    public SkillEffectSystem? m_skillEffectSystem { get; set; }
    public PlayerInfoVisualizer? infoVisualizer { get; private set; }
    public AnimationView? animView => GetChild<AnimationView>((int)ViewType.Animation);
    public SceneObject? gameObject => model?.gameObject;
    public bool EnableAllName => false;
    public bool EnableModelName => false;

    public void Show() { }
    public void Hide() { }
    public void ImmSync() { }
    public void ShowBillboard(SceneObject? target) { }
    public void PlayPose(UResultPose poseInfo) { }
    public void StopPose() { }
    public void ShowIndicator(Color color, bool enableAnim) { }
    public void HideIndicator() { }
    public void UpdateIndicator(Color color) { }
    public void UpdateIndicatorColor() { }
    public void ShowBallOwnerIndicator(bool show) { }
    public void ShowBallTargetIndicator(bool show) { }
    public void SetBallOwner(Player? player) { }
    public void ShowPickAndRoll() { }
    public void HidePickAndRoll() { }
    public void SetCrownState(bool isOpen) { }
    public void ShowAlleyoopTipView(bool show, SkillBuff? buff) { }
}
