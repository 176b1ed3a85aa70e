using System.Globalization;

namespace Courtlark.Client;

/// <summary>Takes pictures of what a camera sees.</summary>
public static class ScreenShotUtil
{
    const float WIDTH = 1280;
    const int PATIENCE = 10;

    /// <summary>None when the folder is not there and shall not be made.</summary>
    public static string? GetPictureCachePath(bool create)
    {
        var folder = $"{App.DataFolder}/Picture";
        if (create)
            Directory.CreateDirectory(folder);
        return Directory.Exists(folder) ? folder : null;
    }

    public static void ClearPictureCachePath()
    {
        if (GetPictureCachePath(false) is { } folder)
            foreach (var file in Directory.GetFiles(folder))
                File.Delete(file);
    }

    public static string GetPictureName() => $"{DateTime.Now.ToString("yyyy_MM_dd_HH_mm_ss", CultureInfo.InvariantCulture)}.png";
    public static string GetPicturePath() => $"{GetPictureCachePath(true)}/{GetPictureName()}";

    public static string SaveTexture(Texture texture)
    {
        var path = GetPicturePath();
        File.WriteAllBytes(path, texture.ToPng());
        Log.Info($"SaveTexture : {path}");
        return path;
    }

    /// <summary>The caller has to return the texture to <see cref="RenderCache"/>.</summary>
    public static Texture Screenshot(Camera camera, Rect region, int width, int height)
    {
        var target = RenderCache.Instance.GetRenderTexture(width, height);
        target.Clear(new(0, 0, 0));
        camera.DrawAsShown(target);
        var picture = RenderCache.Instance.GetTexture((int)region.Width, (int)region.Height);
        target.Read(region, picture);
        RenderCache.Instance.FreeRenderTexture(target);
        return picture;
    }

    public static Texture Screenshot(Camera camera)
    {
        var factor = WIDTH / Device.Width;
        var (width, height) = (factor * Device.Width, factor * Device.Height);
        return Screenshot(camera, new(0, 0, width, height), (int)width, (int)height);
    }

    public static string ScreenshotAndSave(Camera camera, Rect region, int width, int height)
    {
        var picture = Screenshot(camera, region, width, height);
        var path = SaveTexture(picture);
        RenderCache.Instance.FreeTexture(picture);
        return path;
    }

    public static void Screenshot(Action<string?>? callback) => EngineFramework.Instance.Run(CaptureScreenshot(GetPictureName(), callback));

    /// <summary>Of the interface. Calls back with the file, or with none when it didn't appear.</summary>
    public static IEnumerator<Wait> CaptureScreenshot(string name, Action<string?>? callback)
    {
        var path = $"{App.DataFolder}/Picture/{name}";
        if (File.Exists(path))
        {
            Log.Info($"CaptureScreenshot Delete : {path}");
            var isDeleted = TryFile(() => File.Delete(path));
            // Windows keeps a deleted file as long as another program reads it.
            for (var waited = 0; isDeleted && File.Exists(path); waited++)
            {
                Log.Info($"Wait CaptureScreenshot Delete : {path} => {waited}");
                yield return Wait.Frame;
            }
        }
        yield return Wait.EndOfFrame;
        var isWritten = UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is { } camera && TryFile(() => Write(camera, path));
        for (var waited = 1; !isWritten || !File.Exists(path); waited++)
        {
            Log.Info($"Save File Wait : {waited}");
            yield return Wait.Frame;
            if (waited <= PATIENCE)
                continue;
            callback?.Invoke(null);
            Log.Info($"{path} Not Exists");
            yield break;
        }
        Log.Info($"File : {path}");
        callback?.Invoke(path);
    }

    static void Write(Camera camera, string path)
    {
        GetPictureCachePath(true);
        var picture = Screenshot(camera);
        var image = picture.ToPng();
        RenderCache.Instance.FreeTexture(picture);
        File.WriteAllBytes(path, image);
    }

    static bool TryFile(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error.Message);
            return false;
        }
    }
}
