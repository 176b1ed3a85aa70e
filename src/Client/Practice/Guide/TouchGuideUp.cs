namespace Courtlark.Client;

/// <summary>The finger and the point of a touch guide. Events of its template's clip call <see cref="Click"/> and <see cref="Normal"/>.</summary>
public sealed class TouchGuideUp : Component
{
    [Setting] public string fingerNormal = "", fingerClick = "", pointNormal = "", pointClick = "";
    Sprite point = null!, finger = null!;
    SceneObject fingerNode = null!;

    /// <summary>Degrees. The finger stays upright.</summary>
    public float angle
    {
        set
        {
            Object.LocalAngles = new(0, 0, value);
            fingerNode.LocalAngles = new(0, 0, -value);
        }
    }

    protected override void OnCreated()
    {
        point = Object.Need<Sprite>("Point");
        fingerNode = point.Object.Children[0];
        finger = fingerNode.Children[0].Need<Sprite>();
    }

    public void Click() => (finger.Image, point.Image) = (fingerClick, pointClick);
    public void Normal() => (finger.Image, point.Image) = (fingerNormal, pointNormal);
}
