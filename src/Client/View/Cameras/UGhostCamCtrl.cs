namespace Courtlark.Client;

/// <summary>Draws the trail that a player leaves behind.</summary>
public sealed class UGhostCamCtrl : Component
{
    public Camera? GhostShootCam;
    public SceneObject? TargetPlayer;

    public void GhostPlay(float time) { }
    public void GhostStop(float time) { }
}
