namespace Courtlark.Client;

/// <summary>Loads the pictures of the popups after a sign-in, and icons that scripts name by address.</summary>
public sealed class CDNPushPopFileManager() : CDNFileManager<CDNPushPopFileManager>("PushPop")
{
    protected override void LogLoad(string file, Exception? readError, Texture? texture)
    {
        if (readError is FileNotFoundException)
            Log.Warning($"[CDN加载] 文件不存在: {file}");
        else if (readError != null)
            Log.Error($"[CDN加载] WWW加载失败: {readError.Message} (文件: {file})");
        else if (texture != null)
            Log.Info($"[CDN加载] 成功: {file} (Texture尺寸: {texture.Width}x{texture.Height})");
        else
            Log.Error($"[CDN加载] Texture无效: {file} (宽/高: 0/0)");
    }
}
