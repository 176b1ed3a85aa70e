namespace Courtlark.Client;

/// <summary>A strip of triangles that lies on the floor; its pattern runs along it.</summary>
public sealed class ArrowLine : Component
{
    const float SAME_LENGTH = 0.01f;

    /// <summary>Repeats of the pattern a second.</summary>
    [Setting] public float m_moveSpeed = 1;
    [Setting] public Vector3 _startPos;
    [Setting] public float _length = 1;
    [Setting] public float _width = 0.5f;
    Material? m_material;
    ExtendShape.Strip? m_strip;
    bool m_dirty;

    public Vector3 m_startPos
    {
        get => _startPos;
        set
        {
            _startPos = value;
            m_dirty = true;
        }
    }

    public float m_length
    {
        get => _length;
        set
        {
            if (Math.Abs(value - _length) <= SAME_LENGTH)
                return;
            _length = value;
            m_dirty = true;
        }
    }

    protected override void OnCreated()
    {
        var renderer = Object.Get<MeshRenderer>();
        m_material = renderer?.Material;
        m_strip = new(1, _length, _width, _startPos, renderer, m_material);
    }

    protected override void OnFrame()
    {
        if (m_dirty)
        {
            m_dirty = false;
            m_material?.TextureScale = new(1, _length / _width);
            m_strip?.Reset(_length, _width);
        }
        if (m_material == null)
            return;
        var at = m_material.TextureOffset.Y;
        m_material.TextureOffset = new(1, at - MathF.Ceiling(at) - m_moveSpeed * Clock.Delta);
    }
}
