namespace Courtlark.Client;

/// <summary>A chart of five abilities as the corners of a shape.</summary>
public sealed class CaptainInfoDisplay : Component
{
    static readonly Color face = Color.Bytes(41, 53, 165), outline = Color.Bytes(20, 0, 255);

    Mesh _mesh = null!;

    /// <summary>The middle, and the corners of a player who is perfect.</summary>
    readonly Vector3[] _pointArray = [new(0, -10, 0), new(0, 96, 0), new(100, 23, 0), new(61, -96, 0), new(-62, -96, 0), new(-100, 23, 0)];
    readonly float[] _scaleL = [1, 1, 1, 1, 1];

    protected override void OnCreated()
    {
        var renderer = Object.GetOrAdd<MeshRenderer>();
        renderer.Mesh = _mesh = new();
        if (Shader.Find("Toon/Advanced Outline") is { } shader)
            renderer.Material = new(shader) { Color = outline };
    }

    protected override void OnStarted() => Draw();

    public void setScale(float a, float b, float c, float d, float e)
    {
        (_scaleL[0], _scaleL[1], _scaleL[2], _scaleL[3], _scaleL[4]) = (a, b, c, d, e);
        Draw();
    }

    void Draw()
    {
        _mesh.Points = [.. Enumerable.Range(0, _scaleL.Length).SelectMany(i => (Vector3[])[_pointArray[0], Corner(i), Corner((i + 1) % _scaleL.Length)])];
        _mesh.Triangles = [.. Enumerable.Range(0, _mesh.Points.Count)];
        _mesh.Colors = [.. Enumerable.Repeat(face, _mesh.Points.Count)];
        _mesh.Changed();
    }

    Vector3 Corner(int index) => Vector3.Lerp(_pointArray[0], _pointArray[index + 1], _scaleL[index]);
}
