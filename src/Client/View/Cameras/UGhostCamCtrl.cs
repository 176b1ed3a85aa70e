namespace Courtlark.Client;

/// <summary>
/// Lays a player's trail over the picture of the match camera. A second camera, which sees only him, paints him in light at
/// a fixed pace; each of these pictures joins the fading ones before it.
/// </summary>
public sealed class UGhostCamCtrl : Component
{
    /// <summary>Passes of the trail's shader: the player joins the trail, and the trail lies over the picture.</summary>
    const int JOIN = 0, SHOW = 1;
    const string TRAIL_LAYER = "ghostEffect";
    const string OWN_LAYER = "Player";

    public Camera? GhostShootCam;
    public SceneObject? TargetPlayer;

    /// <summary>Seconds between two pictures of the player.</summary>
    [Setting] public float interval = 0.13f;
    [Setting] public float Intensity = 1;
    [Setting] public Color RimColor = Color.Bytes(0, 181, 255);

    Camera? renderCamera;
    Material? ghoastMaterial;
    Material? xayRimMaterial;

    /// <summary>The current trail and the one before it, in turn.</summary>
    readonly RenderTarget?[] textureG = new RenderTarget?[2];
    RenderTarget? curTargetTex;
    RenderTarget? curTex;
    SceneObject? skeleton;
    Routine? showCor;
    Routine? stopCor;

    protected override void OnCreated()
    {
        renderCamera = Object.Get<Camera>();
        if (Shader.Find("Custom/GhostEffect") is { } trail)
            ghoastMaterial = new(trail);
        if (Shader.Find("Custom/XrayRim") is not { } rim)
            return;
        xayRimMaterial = new(rim);
        xayRimMaterial.Set("_RimColor", RimColor);
        xayRimMaterial.Set("Intensity", Math.Clamp(Intensity, 0, 2));
    }

    protected override void OnEnabled()
    {
        if (ghoastMaterial != null)
            renderCamera?.Drawn += LayOver;
    }

    protected override void OnDisabled() => renderCamera?.Drawn -= LayOver;

    /// <param name="delay">Seconds of game time.</param>
    public void GhostPlay(float delay)
    {
        if (ghoastMaterial != null && showCor == null)
            showCor = EngineFramework.Instance.Run(Trail(delay));
        stopCor?.Stop();
    }

    /// <summary>Only the latest stop is pending, so that a new start can cancel it.</summary>
    public void GhostStop(float delay)
    {
        stopCor?.Stop();
        stopCor = EngineFramework.Instance.Run(End(delay));
    }

    IEnumerator<Wait> Trail(float delay)
    {
        yield return Wait.Seconds(delay);
        Enabled = true;
        GhostShootCam?.Object.Active = true;
        SetUpTarget();
        for (var step = 0; ; step++)
        {
            PaintTarget();
            curTex = Trails(step);
            curTex.Clear(default);
            ghoastMaterial!.Set("_Tex1", Trails(step + 1));
            ghoastMaterial.Set("_MainTex", curTargetTex);
            Draw.Fill(curTex, ghoastMaterial, JOIN);
            yield return Wait.Seconds(interval);
        }
    }

    IEnumerator<Wait> End(float delay)
    {
        yield return Wait.Seconds(delay);
        showCor?.Stop();
        showCor = null;
        if (skeleton != null)
            skeleton.Layer = Layers.Number(OWN_LAYER);
        curTex = null;
        foreach (var trail in textureG)
            trail?.Clear(default);
        Enabled = false;
        GhostShootCam?.Object.Active = false;
    }

    RenderTarget Trails(int step) => textureG[step % 2] ??= NewPicture();

    RenderTarget NewPicture() => new(renderCamera!.PixelWidth, renderCamera.PixelHeight);

    void SetUpTarget()
    {
        if (TargetPlayer == null || GhostShootCam == null)
            return;
        skeleton = TargetPlayer;
        skeleton.Layer = Layers.Number(TRAIL_LAYER);
        GhostShootCam.Sees = Layers.Mask(TRAIL_LAYER);
        GhostShootCam.Target = curTargetTex ??= NewPicture();
    }

    void PaintTarget()
    {
        // It stays his own: a shared material would be copied at its next change, and his model would go on marking the one that nobody sees.
        if (skeleton == null || skeleton.Get<Renderer>() is not { Material: { } own } renderer)
            return;
        if (xayRimMaterial != null)
        {
            xayRimMaterial.MainTexture = own.MainTexture;
            renderer.Material = xayRimMaterial;
        }
        GhostShootCam?.Draw();
        renderer.Material = own;
    }

    void LayOver(RenderTarget picture, RenderTarget result)
    {
        ghoastMaterial!.Set("_Tex0", picture);
        ghoastMaterial.Set("_Tex1", curTex);
        Draw.Fill(result, ghoastMaterial, SHOW);
    }

    public static Texture? GetTex2D(RenderTarget? picture)
    {
        if (picture == null)
            return null;
        Texture copy = new(picture.Width, picture.Height);
        picture.Read(new(0, 0, picture.Width, picture.Height), copy);
        return copy;
    }

    protected override void OnDestroyed()
    {
        showCor?.Stop();
        stopCor?.Stop();
        foreach (var picture in (ReadOnlySpan<RenderTarget?>)[.. textureG, curTargetTex])
            picture?.Destroy();
    }
}
