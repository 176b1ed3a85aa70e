namespace Courtlark.Client;

/// <summary>Comes up over a player and fades.</summary>
public class UIPopupElement : Component
{
    public UINumberEffector? m_effector;

    public virtual void SetColor(Color color)
    {
        foreach (var child in Object.Children)
            child.Get<Sprite>()?.Color = color;
    }
}

/// <summary>A picture that comes up over a player.</summary>
public sealed class UIPopup_Miss : UIPopupElement
{
    Sprite? mPic;

    protected override void OnStarted()
    {
        mPic = Object.GetBelow<Sprite>();
        mPic?.NaturalSize();
    }

    public override void SetColor(Color color) => mPic?.Color = color;
}
