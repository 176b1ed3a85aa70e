namespace Courtlark.Client;

/// <summary>Shows several models in one picture. They are moved away from the screen, in front of a camera that all such displays share.</summary>
public sealed class ModelsShow : Component
{
    static RenderTarget? renderTexture;
    static Camera? renderCamera;

    [Setting] public List<ModelShowItem> models = [];

    /// <summary>How far the models and the camera are moved, in the world.</summary>
    [Setting] public Vector3 targetPos = new(500, 0, -5);
    [Setting] public Picture drovTexture = null!;

    /// <summary>Moves the models each time, so it is for models that were built anew.</summary>
    public void RefreshCamera()
    {
        foreach (var item in models)
            ChangeModePos(item.playerModel?.gameObject ?? throw new InvalidOperationException($"{item.Name} has no model yet."));
        if (renderCamera == null)
        {
            renderCamera = new SceneObject("RenderCamera") { SurvivesScenes = true }.Add<Camera>();
            renderCamera.Background = default;
            renderTexture = new(Device.Width, Device.Height);
        }
        var camera = renderCamera;
        (camera.Target, camera.Orthographic, camera.Size, camera.Far, camera.Sees) = (renderTexture, true, 2, 10, Layers.Mask("GUI"));
        camera.Object.Position = Object.Position;
        (drovTexture.Width, drovTexture.Height) = (camera.PixelWidth, camera.PixelHeight);
        ChangeModePos(camera.Object);
        ChangeCameraPos(camera, camera.Object.Position);
        drovTexture.Texture = renderTexture;
    }

    public void ChangeModePos(SceneObject what) => what.Position += targetPos;

    protected override void OnStarted() => RefreshCamera();
    protected override void OnEnabled() => renderCamera?.Object.Active = true;
    protected override void OnDisabled() => renderCamera?.Object.Active = false;

    /// <summary>Puts the middle of what the camera sees on a point.</summary>
    static void ChangeCameraPos(Camera camera, Vector3 point)
    {
        var depth = (camera.Far + camera.Near) / 2;
        var moved = camera.Object.Position + (point - camera.ViewToWorld(new(0.5f, 0.5f, depth)));
        camera.Object.Position = moved with { Z = point.Z - depth };
    }
}
