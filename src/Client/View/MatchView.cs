namespace Courtlark.Client;

/// <summary>The root of the tree that shows a match.</summary>
public class MatchView(GameMatch match) : ViewBase((int)MatchView.ViewType.Count)
{
    public enum ViewType
    {
        GameTime = 0,
        Statistics = 1,
        Tip = 2,
        AssistTip = 3,
        Sound = 4,
        Player0 = 5,
        Scene = 11,
        Count = 12,
    }

    public UController? m_uiController;
    public string? watchingAccountID;
    public Panel? m_uiInGamePanel;
    public IMatchUI? m_uiMatch;
    public SceneObject? m_shadowEffect;
    public readonly Dictionary<string, SceneObject> BallEffectDict = [];

    public override string name => "MatchView";
    public GameMatch match { get; } = match;
    public UCamCtrl_MatchNew? m_cam { get; set; }
    public UCamCtrl_FollowPath? m_camFollowPath { get; set; }
    public MatchTipView? tipView => GetChild<MatchTipView>((int)ViewType.Tip);
    public SceneView? sceneView => GetChild<SceneView>((int)ViewType.Scene);
    public string mainAccID => MainPlayer.Instance.AccountID ?? "";
    public Player? mainRole => match.GetMainRole(mainAccID);
    public virtual bool EnableAODView => true;
    public virtual bool EnableOpeningShow => true;
    public virtual bool EnableGoalShow => true;

    public PlayerView? GetPlayerView(int index) => GetChild<PlayerView>((int)ViewType.Player0 + index);
    public virtual void GetOpeningShowAnims(out List<string> anims) => anims = [];
    public void GetGShowAnims(out List<string> anims) => anims = [];
    public string GetSkinBallName(uint id) => "";
    public SceneObject? GetOrCreateEffect(string name, Dictionary<string, SceneObject> map) => null;

    public void StartLoading() { }
}
