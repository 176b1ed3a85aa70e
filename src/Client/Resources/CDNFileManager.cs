namespace Courtlark.Client;

/// <summary>Loads pictures that servers name by address: fetched once, they are kept as files named after the address's last segment.</summary>
/// <param name="folder">Below "CDN".</param>
public abstract class CDNFileManager<T>(string folder) : Singleton<T> where T : class, new()
{
    /// <summary>The files that were asked for since the last <see cref="ClearCache"/>.</summary>
    readonly HashSet<string> filesSet = [];

    public string CDNFolder => Directory.CreateDirectory($"{ResPath.PersistentDataPath}CDN/{folder}").FullName;

    /// <summary>Null for an address that names no file.</summary>
    public string? CDNFile(string? url) => SafeFiles.NameIn(url ?? "") is { } name ? $"{CDNFolder}/{name}" : null;

    public void DownLoadFile(string? url)
    {
        if (CDNFile(url) is not { } file)
            return;
        filesSet.Add(file);
        // A friend's host sends no files: it could fill the disk.
        if (!File.Exists(file) && FriendsGame.Joined == null)
            EngineFramework.Instance.Run(Download(url!, file));
    }

    static IEnumerator<Wait> Download(string url, string file)
    {
        var request = new HttpHelper().GetResponseBufferAsync(url);
        yield return Wait.Until(() => request.IsCompleted);
        if (request.Error == "")
            SafeFiles.Replace(file, stream => stream.Write(request.Buffer));
        else
            Log.Error($"{typeof(T).Name} : {url} => {request.Error}");
    }

    /// <summary>Deletes the files that nobody has asked for since the last time.</summary>
    public void ClearCache()
    {
        foreach (var file in Directory.GetFiles(CDNFolder).Reverse())
            if (!filesSet.Contains(CDNFile(file)!))
                File.Delete(file);
        filesSet.Clear();
    }

    /// <summary>Calls back with null while the picture has not been fetched.</summary>
    public void LoadTexture(string? url, Action<Texture?>? callback)
    {
        if (CDNFile(url) is { } file && File.Exists(file))
            EngineFramework.Instance.Run(Load(file, callback));
        else
        {
            Log.Warning($"Not File, CDN url : {url}");
            callback?.Invoke(null);
        }
    }

    IEnumerator<Wait> Load(string file, Action<Texture?>? callback)
    {
        var reading = Task.Run(() => File.ReadAllBytes(file));
        yield return Wait.Until(reading);
        var texture = reading.IsCompletedSuccessfully ? Texture.Read(reading.Result) : null;
        LogLoad(file, reading.Exception?.InnerException, texture);
        callback?.Invoke(texture);
    }

    protected abstract void LogLoad(string file, Exception? readError, Texture? texture);
}
