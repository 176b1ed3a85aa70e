namespace Courtlark.Client;

/// <summary>A tip: a text or a picture, an instructor, and buttons to go on.</summary>
public sealed class GuideTip : Component
{
    Sprite? tipSprite;

    protected override void OnCreated() => tipSprite = Object.Get<Sprite>("Top");

    /// <summary>The picture, in its own size.</summary>
    public string sTip
    {
        get => tipSprite?.Object.Name ?? "";
        set
        {
            if (tipSprite == null)
                return;
            tipSprite.Image = value;
            tipSprite.NaturalSize();
        }
    }

    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;
}
