namespace Courtlark.Client;

/// <summary>The pictures of activities.</summary>
public sealed class CDNActiveFileManager() : CDNFileManager<CDNActiveFileManager>("Active")
{
    protected override void LogLoad(string file, Exception? readError, Texture? texture)
    {
        if (readError is not (null or FileNotFoundException))
            Log.Error(readError.Message);
    }
}
