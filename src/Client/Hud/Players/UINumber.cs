namespace Courtlark.Client;

/// <summary>A whole number made of pictures, which pops up over the court.</summary>
public sealed class UINumber : UIPopupElement
{
    public enum Alignment
    {
        left,
        right,
        center,
    }

    const string ATLAS = "Atlas/NumberUI";

    /// <summary>Negative ones are not drawn.</summary>
    [Setting] public int m_value;
    [Setting] public Alignment m_alignMode;
    [Setting] public Atlas? m_atlas;

    /// <summary>Depth of the first digit; each further digit lies over the one before it.</summary>
    [Setting] public int m_depth;

    /// <summary>Depths kept for each number, and so the most digits that it should have.</summary>
    [Setting] public int m_depthSectionCount = 20;

    /// <summary>Distance from one digit to the next, in widths of a digit.</summary>
    [Setting] public float m_fIntervalAdjust = 1;
    public int m_uuid;

    int m_iLastValue;
    Alignment m_lastAlignment;

    /// <summary>The highest digit comes first.</summary>
    readonly List<Sprite> m_sprites = [];

    bool IsValid
    {
        get
        {
            if (m_value < 0)
                return false;
            for (var above = Object.Parent; above != null; above = above.Parent)
                if (above.Tag == "UIRoot" && above.Layer == Object.Layer)
                    return true;
            Log.Error("GUINumber component owner must attached under UIRoot and layer must be the same");
            return false;
        }
    }

    protected override void OnStarted()
    {
        m_atlas ??= ResourceLoadManager.Instance.GetAtlas(ATLAS, false, ResourceTag.etAtlasNotConfirmed);
        if (m_atlas == null)
            Log.Error("atlas can not be loaded.");
    }

    public void SetOrder(int depth) => m_depth = depth * m_depthSectionCount;

    /// <summary>Puts the digits that are drawn now at exactly this depth.</summary>
    public void SetDigitOrder(int depth)
    {
        foreach (var digit in m_sprites)
            digit.Depth = depth;
    }

    protected override void OnFrame()
    {
        if (m_value == m_iLastValue && m_alignMode == m_lastAlignment || !IsValid)
            return;
        (m_iLastValue, m_lastAlignment) = (m_value, m_alignMode);
        foreach (var old in m_sprites)
            old.Object.DestroyNow();
        m_sprites.Clear();
        Draw($"{m_value:d}");
        Align(m_alignMode);
    }

    void Draw(string digits)
    {
        if (digits.Length > m_depthSectionCount)
            Log.Warning($"number value: {digits.Length}exceed: {m_depthSectionCount}");
        var x = 0f;
        foreach (var digit in digits)
        {
            var sprite = new SceneObject($"Time{digit}", Object) { Layer = Object.Layer }.Add<Sprite>();
            sprite.Atlas = m_atlas;
            sprite.Image = $"Time{digit}";
            sprite.Depth = m_depth + m_sprites.Count;
            sprite.NaturalSize();
            sprite.Object.LocalPosition = new(x + sprite.Width / 2f, 0, 0);
            x += sprite.Width * m_fIntervalAdjust;
            m_sprites.Add(sprite);
        }
    }

    public void Align(Alignment alignment)
    {
        if (alignment != Alignment.center)
            return;
        var width = 0;
        foreach (var child in Object.Children)
            width += child.Get<Sprite>()?.Width ?? 0;
        foreach (var child in Object.Children)
            child.LocalPosition -= new Vector3(width / 2f, 0, 0);
    }
}
