using System.Numerics;

namespace Courtlark.Engine;

public sealed class Camera : Component
{
    public static Camera? Main => default!;
    [Setting] public int Order { get; set; } = default!;
    [Setting] public int Sees { get; set; } = default!;
    [Setting] public bool Orthographic { get; set; } = default!;
    [Setting] public float Size { get; set; } = default!;
    [Setting] public float FieldOfView { get; set; } = default!;
    [Setting] public float Near { get; set; } = default!;
    [Setting] public float Far { get; set; } = default!;
    [Setting] public Clear Clear { get; set; } = default!;
    [Setting] public Color Background { get; set; } = default!;
    [Setting] public RenderTarget? Target { get; set; } = default!;
    public int PixelWidth => default!;
    public int PixelHeight => default!;
    public Vector3 WorldToView(Vector3 point) => default!;
    public Vector3 ViewToWorld(Vector3 view) => default!;
    public void Draw() { }
    public Action<RenderTarget, RenderTarget>? Drawn { get; set; } = default!;
}

public enum Clear
{ Nothing, Depth, Color }
