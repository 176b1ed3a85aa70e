namespace Courtlark.Client;

/// <summary>
/// Shows a role as a living model on a screen. This part gives it a camera of its own, whose picture lies on the screen. All such models share one.
/// </summary>
public sealed partial class ModelShowItem
{
    public enum CameraAlignmentType
    {
        Top,
        Bottom,
        Left,
        Right,
        LeftTop,
        LeftBottom,
        RightTop,
        RightBottom,
        Center,
    }

    const float renderTextureHWRatio = 2;

    /// <summary>Between the lower edge of the picture and the feet.</summary>
    const float ROOM_BELOW = 0.1f;

    /// <summary>Far from everything else that is drawn.</summary>
    static readonly Vector3 cameraPlace = new(50, 50, 0);

    static readonly Vector2[] anchors =
        [new(0.5f, 1), new(0.5f, 0), new(0, 0.5f), new(1, 0.5f), new(0, 1), new(0, 0), new(1, 1), new(1, 0), new(0.5f, 0.5f)];

    static RenderTarget? renderTexture;
    static Camera? renderCamera;

    [Setting] public bool isRenderTexture;

    /// <summary>In pixels.</summary>
    [Setting] public int renderTextureWidth = 450;

    /// <summary>The model stays where it was aligned once.</summary>
    bool _isSetCameraFixed;

    public RenderTarget CameraRenderTexture
    {
        get
        {
            MakeCamera();
            return renderTexture!;
        }
    }

    public Camera RenderCamera
    {
        get
        {
            MakeCamera();
            return renderCamera!;
        }
    }

    /// <summary>The camera goes with the item that made it; the next one who needs it makes another.</summary>
    void MakeCamera()
    {
        if (renderTexture != null && renderCamera != null)
            return;
        renderTexture?.Destroy();
        renderTexture = new(renderTextureWidth, (int)(renderTextureWidth * renderTextureHWRatio), samples: 2) { Name = $"{Object.Name}_renderTexture" };
        renderCamera = new SceneObject("RenderCamera", Object) { Position = cameraPlace, Rotation = Quaternion.Identity }.Add<Camera>();
        (renderCamera.Target, renderCamera.Background) = (renderTexture, default);
        (renderCamera.Orthographic, renderCamera.Size, renderCamera.Far) = (true, 1, 10);
        renderCamera.Sees = Layers.Mask("GUI");
    }

    void PlaceBeforeCamera(SceneObject model)
    {
        model.LocalPosition = new(10000, 0, BEFORE_SCREEN);
        if (!_isSetCameraFixed && model.Find("root/Bip001/Bip001 Footsteps") is { } feet)
            Align(model, feet.Position - new Vector3(0, ROOM_BELOW, 0), CameraAlignmentType.Bottom);
    }

    /// <summary>Moves the model so that the point lies at that edge or corner of the picture.</summary>
    public void AlignmentCamera(Vector3 point, CameraAlignmentType type, bool isSetCameraFixed)
    {
        if (!isRenderTexture || _goModel == null)
            return;
        Align(_goModel, point, type);
        _isSetCameraFixed = isSetCameraFixed;
    }

    void Align(SceneObject model, Vector3 point, CameraAlignmentType type)
    {
        var camera = RenderCamera;
        var distance = (camera.Far + camera.Near) / 2;
        var anchor = camera.ViewToWorld(new(anchors.ElementAtOrDefault((int)type), distance));
        model.Position = new(anchor.X - point.X + model.Position.X, anchor.Y - point.Y + model.Position.Y, distance);
    }
}
