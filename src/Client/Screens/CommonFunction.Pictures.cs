namespace Courtlark.Client;

/// <summary>The pictures of roles, and pictures and bundles from the web.</summary>
public static partial class CommonFunction
{
    /// <summary>The kinds of downloads.</summary>
    const int PICTURE = 0, BUNDLE = 1;

    static readonly byte[] JPG_FORMAT = [0xFF, 0xD8, 0xFF];
    static readonly byte[] GIF_FORMAT = [0x47, 0x49, 0x46, 0x38];
    static readonly byte[] TIFF_FORMAT = [0x49, 0x49, 0x2A, 0x00];
    static readonly byte[] PNG_FORMAT = [0x89, 0x50, 0x4E, 0x47];

    public static Atlas? GetRoleIconAtlas(uint roleId) => GetRoleAtlas(roleId, RoleRow(roleId)?.icon);
    public static string GetRoleIconName(uint roleId) => GetRoleSprite(roleId, RoleRow(roleId)?.icon);

    public static Atlas? GetRoleBustAtlas(uint roleId) =>
        BareBust(roleId) != null ? ResourceLoadManager.Instance.GetAtlas(UIPlayPlot.BUSTS) : GetRoleAtlas(roleId, RoleRow(roleId)?.icon_bust);

    public static string GetRoleBustIconName(uint roleId) =>
        BareBust(roleId) is { } bust ? UIPlayPlot.BustSprite(bust) : GetRoleSprite(roleId, RoleRow(roleId)?.icon_bust);

    /// <summary>A bust written without an atlas, as the loading screen and the dialogs need it, lies in the dialogs' atlas.</summary>
    static string? BareBust(uint roleId) => RoleRow(roleId)?.icon_bust is { Length: > 0 } bust && !bust.Contains('/') ? bust : null;

    static RoleBaseData? RoleRow(uint roleId) => GameSystem.Instance.RoleBaseConfigData2.GetConfigData(roleId);

    /// <param name="picture">"atlas/sprite", as in the role table.</param>
    static Atlas? GetRoleAtlas(uint roleId, string? picture)
    {
        var atlas = picture == null ? null : ResourceLoadManager.Instance.GetAtlas($"Atlas/icon/{picture.Split('/')[0]}", true, ResourceTag.etUIAtlas);
        if (atlas == null)
            Log.Error($"Role {roleId} has no atlas for its picture \"{picture}\".");
        return atlas;
    }

    static string GetRoleSprite(uint roleId, string? picture)
    {
        if (picture?.Split('/') is [_, var sprite, ..])
            return sprite;
        Log.Error($"GetRoleIconName Failed!id:{roleId},icon:{picture}");
        return "";
    }

    public static bool ByteArrayContais(byte[]? bytes, byte[]? prefix) => bytes != null && prefix != null && bytes.AsSpan().StartsWith(prefix);

    public static ImageFormat GetImageType(byte[]? bytes) =>
        ByteArrayContais(bytes, JPG_FORMAT) ? ImageFormat.Jpg
        : ByteArrayContais(bytes, GIF_FORMAT) ? ImageFormat.Gif
        : ByteArrayContais(bytes, TIFF_FORMAT) ? ImageFormat.Tiff
        : ByteArrayContais(bytes, PNG_FORMAT) ? ImageFormat.Png
        : ImageFormat.Unknown;

    /// <summary>Downloads a picture (type 0) or a bundle (1). After a failure the callback gets nothing.</summary>
    public static void StartWWWCoroutine(Component? owner, string? address, Action<EngineObject?>? callback, int type)
    {
        if (LoginManager.Instance.GetAreaId() != LoginManager.LOCAL_CHANNEL)
            Guarded.Run(() => (owner ?? GameSystem.Instance.mEngineFramework!).Run(Download(address, callback, type)));
    }

    static IEnumerator<Wait> Download(string? address, Action<EngineObject?>? callback, int type)
    {
        if (string.IsNullOrEmpty(address))
            yield break;
        if (callback == null)
            Log.Error($"No CallBack for path {address} to call!");
        var request = JsonRequest.Transfer(() => new(HttpMethod.Get, address));
        yield return Wait.Until(request);
        if (request.Result is not (null, _, { data: var bytes }))
        {
            Log.Warning($"Download www assets fail!type:{type},path:{address},error:{request.Result.Error}");
            callback?.Invoke(null);
        }
        else if (type == BUNDLE)
        {
            var bundle = Bundle.Open(bytes);
            callback?.Invoke(bundle);
            bundle?.Close(destroyLoaded: false);
        }
        else
            callback?.Invoke(type == PICTURE ? ReadPicture(address, bytes) : null);
    }

    /// <summary>Of a GIF, its first frame.</summary>
    static Texture? ReadPicture(string address, byte[] bytes)
    {
        var picture = Texture.Read(bytes);
        if (picture == null)
            Log.Error($"The picture at {address} cannot be decoded (format: {GetImageType(bytes)}).");
        return picture;
    }
}
