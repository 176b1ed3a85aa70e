namespace Courtlark.Client;

/// <summary>Loads the pictures of activities from their addresses, or from the files that were kept.</summary>
public sealed class CDNActiveFileManager() : CDNFileManager<CDNActiveFileManager>("Active")
{
    protected override void LogLoad(string file, Exception? readError, Texture? texture)
    {
        if (readError is not (null or FileNotFoundException))
            Log.Error(readError.Message);
    }
}
