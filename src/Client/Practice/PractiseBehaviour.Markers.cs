namespace Courtlark.Client;

/// <summary>The base of every drill and course. This part keeps screen objects over points of the court.</summary>
public abstract partial class PractiseBehaviour
{
    const float MARKER_DEPTH = 2;

    readonly Dictionary<SceneObject, SceneObject> _ui_effects = [];

    public SceneObject CreateUIEffect(string path, SceneObject anchor)
    {
        var effect = LoadTemplate(path).Copy(UIManager.Instance?.m_uiRootBasePanel);
        effect.Scale = Vector3.One;
        effect.LocalPosition = Vector3.Zero;
        SetUIEffect(effect, anchor);
        return effect;
    }

    public void SetUIEffect(SceneObject effect, SceneObject anchor)
    {
        _ui_effects[effect] = anchor;
        UpdateUIEffect(effect, anchor);
    }

    public void DestroyUIEffect(SceneObject effect)
    {
        _ui_effects.Remove(effect);
        effect.Destroy();
    }

    public void UpdateUIEffects()
    {
        foreach (var (effect, anchor) in _ui_effects)
            if (effect.ActiveInScene)
                UpdateUIEffect(effect, anchor);
    }

    public static void UpdateUIEffect(SceneObject effect, SceneObject anchor)
    {
        if (Camera.Main is not { } camera || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screenCamera)
            return;
        effect.Position = screenCamera.ViewToWorld(camera.WorldToView(anchor.Position));
        effect.LocalPosition = new(MathF.Floor(effect.LocalPosition.X), MathF.Floor(effect.LocalPosition.Y), MARKER_DEPTH);
    }

    protected static SceneObject LoadTemplate(string path) =>
        ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etGameMatch) ?? throw new FileNotFoundException($"The template {path} is missing.");
}
