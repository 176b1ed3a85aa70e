using System.Numerics;

namespace Courtlark.Engine;

/// <summary>
/// The cameras that look into the world share one picture. It is finished (glow, contrast, warm light, dark corners) before the
/// interface is drawn over it, and on weak machines it is smaller than the window.
/// </summary>
sealed class WorldPicture
{
    const int GLOW_WIDTH = 320, GLOW_HEIGHT = 180;

    RenderTarget? picture, spare, finished, glow, glowAside;
    Material? finish, blur, enlarge, copy;
    bool isOpen;

    public bool Takes(Camera camera) => (isOpen || camera.Clear == Clear.Color) && (!camera.Orthographic || camera.Drawn != null);

    public RenderTarget Begin()
    {
        isOpen = true;
        var detail = Detail.Now;
        Renew(ref picture, Math.Max((int)(Window.Width * detail.Scale), 1), Math.Max((int)(Window.Height * detail.Scale), 1), detail.Samples, true);
        return picture!;
    }

    /// <summary>Draws the picture into the window, unless that is done already.</summary>
    public void Finish()
    {
        if (!isOpen)
            return;
        isOpen = false;
        if (Painter.Atmosphere is { } look && Find(ref finish, "Picture/Finish") && Find(ref blur, "Picture/Blur"))
            Develop(picture!, look);
        else
            Copy(picture!, null);
    }

    void Develop(RenderTarget drawn, Atmosphere look)
    {
        Renew(ref glow, GLOW_WIDTH, GLOW_HEIGHT, 0, false);
        Renew(ref glowAside, GLOW_WIDTH, GLOW_HEIGHT, 0, false);
        Blur(drawn, glowAside!, new(0.5f / GLOW_WIDTH, 0));
        Blur(glowAside!, glow!, new(0, 1f / GLOW_HEIGHT));

        var isSmall = drawn.Width < Window.Width;
        finish!.MainTexture = drawn;
        finish.Set("_GlowTex", glow);
        finish.Set("_Wash", look.Wash);
        finish.Set("_WashFrom", look.WashFromRight ? 0.98f : 0.02f);
        finish.Set("_Look", new Vector4(look.Glow, look.Contrast, look.Vignette, isSmall ? 0.25f : 0));
        if (!isSmall)
        {
            Painter.Aim(null);
            Painter.Fill(finish, 0);
            return;
        }
        // Weak machines finish the picture before it is enlarged, as the window has four times as many pixels.
        Renew(ref finished, drawn.Width, drawn.Height, 0, false);
        Painter.Aim(finished);
        Painter.Fill(finish, 0);
        if (!Find(ref enlarge, "Picture/Enlarge"))
        {
            Copy(finished!, null);
            return;
        }
        enlarge!.MainTexture = finished;
        Painter.Aim(null);
        Painter.Fill(enlarge, 0);
    }

    /// <summary>Each step gets the picture of the one before it; the last result becomes the picture.</summary>
    public void RunPasses(Action<RenderTarget, RenderTarget> steps, RenderTarget picture)
    {
        Renew(ref spare, picture.Width, picture.Height, 0, false);
        foreach (var step in Delegate.EnumerateInvocationList(steps))
        {
            try
            {
                step(picture, spare!);
            }
            catch (Exception error)
            {
                Log.Exception(error);
                continue;
            }
            Copy(spare!, picture);
        }
    }

    public void Forget()
    {
        picture = spare = finished = glow = glowAside = null;
        finish = blur = enlarge = copy = null;
        isOpen = false;
    }

    void Copy(Texture from, RenderTarget? to)
    {
        copy ??= new(Shader.BuiltIn("Copy"));
        copy.MainTexture = from;
        Painter.Aim(to);
        Painter.Fill(copy, 0);
    }

    void Blur(Texture from, RenderTarget to, Vector2 step)
    {
        blur!.MainTexture = from;
        blur.Set("_Step", new Vector4(step, 0, 0));
        Painter.Aim(to);
        Painter.Fill(blur, 0);
    }

    static bool Find(ref Material? material, string name)
    {
        if (material == null && Shader.Find(name) is { } shader)
            material = new(shader);
        return material != null;
    }

    static void Renew(ref RenderTarget? target, int width, int height, int samples, bool hasDepth)
    {
        if (target == null || target.Width != width || target.Height != height || target.Samples != samples)
        {
            target?.Destroy();
            target = new(width, height, samples, hasDepth);
        }
    }
}
