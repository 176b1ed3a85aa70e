namespace Courtlark.Client;

/// <summary>Lies behind the widgets of a screen: a place, out of focus, as its camera shows it. It is drawn once: from then on it costs one picture.</summary>
public sealed class Backdrop : Component
{
    const int WIDTH = 640, HEIGHT = 360;

    /// <summary>How far away the picture hangs, in metres.</summary>
    const float DISTANCE = 30;

    /// <summary>Pixels between the points that are blended, for each pass of the blur.</summary>
    static readonly float[] blurs = [0.8f, 1.6f];

    /// <summary>The template of the place. Its copy exists only while it is drawn.</summary>
    [Setting] public SceneObject? Place { get; set; }

    /// <summary>Where the place is seen from, and the point looked at.</summary>
    [Setting] public Vector3 Eye { get; set; }
    [Setting] public Vector3 Target { get; set; }
    [Setting] public float FieldOfView { get; set; } = 40;

    /// <summary>Multiplies the colours of the picture, to darken it.</summary>
    [Setting] public Color Tint { get; set; } = Color.White;

    SceneObject? hung;

    protected override void OnStarted()
    {
        if (Place == null || Shader.Find("Unlit/Texture") is not { } flat)
            return;
        hung = new("Backdrop", Object) { LocalPosition = new(0, 0, DISTANCE) };
        var renderer = hung.Add<MeshRenderer>();
        renderer.Mesh = Sheet();
        renderer.CastsShadows = false;
        renderer.SharedMaterial = new(flat) { MainTexture = Take(), Color = Tint };
        Fill();
    }

    protected override void OnFrame() => Fill();

    /// <summary>Fits the picture to all that the camera sees at that distance, also when the window is resized.</summary>
    void Fill()
    {
        if (hung == null)
            return;
        var camera = Object.Need<Camera>();
        var up = DISTANCE * camera.Slope;
        hung.Scale = new(up * Math.Max((float)camera.PixelWidth / camera.PixelHeight, (float)WIDTH / HEIGHT), up, 1);
    }

    Texture Take()
    {
        var place = Place!.Copy();
        var eye = new SceneObject { Position = Eye, Forward = Target - Eye };
        var picture = new RenderTarget(WIDTH, HEIGHT);
        var camera = eye.Add<Camera>();
        (camera.Target, camera.FieldOfView, camera.Enabled) = (picture, FieldOfView, false);
        camera.Draw();
        eye.DestroyNow();
        place.DestroyNow();
        if (Shader.Find("Picture/Blur") is not { } shader)
            return picture;
        var other = new RenderTarget(WIDTH, HEIGHT);
        var blur = new Material(shader);
        foreach (var step in blurs)
        {
            Soften(picture, other, new(step / WIDTH, 0));
            Soften(other, picture, new(0, step / HEIGHT));
        }
        other.Destroy();
        return picture;

        void Soften(Texture from, RenderTarget to, Vector2 step)
        {
            blur.MainTexture = from;
            blur.Set("_Step", new Vector4(step, 0, 0));
            Draw.Fill(to, blur);
        }
    }

    static Mesh Sheet()
    {
        var mesh = new Mesh();
        mesh.Points.AddRange([new(-1, -1, 0), new(1, -1, 0), new(1, 1, 0), new(-1, 1, 0)]);
        mesh.Normals.AddRange(Enumerable.Repeat(-Vector3.UnitZ, 4));
        mesh.Uv.AddRange([new(0, 0), new(1, 0), new(1, 1), new(0, 1)]);
        mesh.Triangles.AddRange([0, 2, 1, 0, 3, 2]);
        return mesh;
    }
}
