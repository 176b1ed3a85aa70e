namespace Courtlark.Client;

public sealed class PlayerInfoVisualizer(Player? owner, PlayerView playerView)
{
    readonly Player? m_owner = owner;
    readonly PlayerView m_playerView = playerView;

    public SceneObject? infoNode { get; private set; }
    public SceneObject? goPlayerInfo { get; private set; }
    public SceneObject? goState { get; private set; }
    public SceneObject? goCountDown { get; private set; }

    public void SetActive(bool bActive) { }
    public void ShowStrengthBar(bool bShow) { }
    public void ShowStaminaBar(bool bShow) { }
    public void Update() { }
    public void LateUpdate() { }
    public void Destroy() { }
}
