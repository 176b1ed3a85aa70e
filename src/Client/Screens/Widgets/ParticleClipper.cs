namespace Courtlark.Client;

/// <summary>On a soft-clipping panel: cuts the particles below it off at the panel's edges, as the panel does with widgets.</summary>
public sealed class ParticleClipper : Component
{
    const string ShaderName = "Custom/ParticleClipperS";

    /// <summary>Seconds.</summary>
    const float ClipInterval = 0.5f;

    Panel m_targetPanel = null!;
    Shader m_shader = null!;

    protected override void OnStarted()
    {
        m_targetPanel = Object.Get<Panel>() ?? throw new InvalidOperationException("Cann't find the right UIPanel");
        if (m_targetPanel.Clipping != Clipping.Soft)
            throw new InvalidOperationException("Don't need to clip");
        m_shader = Shader.Find(ShaderName) ?? throw new InvalidOperationException($"The shader {ShaderName} is missing.");
        Clip();
        After(ClipInterval, Clip, again: true);
    }

    void Clip()
    {
        var area = AreaInWorld();
        foreach (var particles in Object.AllBelow<Particles>())
        {
            if (particles.SharedMaterial is not { } material)
                continue;
            material.Shader = m_shader;
            material.Set("_Area", area);
        }
    }

    /// <summary>Left, bottom, right, top.</summary>
    Vector4 AreaInWorld()
    {
        var root = Scenes.Find("UIRoot(Clone)") ?? throw new InvalidOperationException("Particles are clipped only below the interface root.");
        var unit = 2f / root.Need<InterfaceRoot>().Height;
        var clip = m_targetPanel.ClipArea;
        var middle = (Object.Position - root.Position).AsVector2() + (new Vector2(clip.X, clip.Y) + m_targetPanel.ClipOffset) * unit;
        var half = new Vector2(clip.Width, clip.Height) / 2 * unit;
        return new(middle - half, middle.X + half.X, middle.Y + half.Y);
    }
}
