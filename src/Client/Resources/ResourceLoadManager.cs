using Loader;

namespace Courtlark.Client;

/// <summary>The entry point through which screens, views and scripts load and release assets.</summary>
public sealed class ResourceLoadManager : Courtlark.Match.Singleton<ResourceLoadManager>
{
    public static string streamingAssetsPath => App.PackagedFolder;

    static CLoaderHelper Helper => CLoaderHelper.Instance;

    /// <summary>A template, to be copied.</summary>
    public SceneObject? LoadPrefab(string vName, ResourceTag tag = ResourceTag.etDefault) => Helper.LoadGameObject(vName, tag);
    public SceneObject? LoadPrefab(string vName, bool save, ResourceTag tag) => LoadPrefab(vName, tag);

    public void LoadCharacter(string vName, Action<SceneObject>? onLoaded, Action<string>? onLoadError = null, bool save = false,
        ResourceTag tag = ResourceTag.etDefault)
    {
        if (Helper.LoadGameObject(vName, tag) is { } template)
            onLoaded?.Invoke(template);
        else
            onLoadError?.Invoke($"load error character res is null  desc:{vName}");
    }

    public void LoadCharacter(string vName, HandleOnAsyncResLoad callback, ResourceTag tag) => Helper.LoadAsset<SceneObject>(vName, tag, callback, null);

    public void LoadSound(string vName, Action<Sound>? onLoaded, Action<string>? onLoadError = null, bool save = false,
        ResourceTag tag = ResourceTag.etDefault)
    {
        if (Helper.LoadAsset<Sound>(vName, tag) is { } sound)
            onLoaded?.Invoke(sound);
        else
            onLoadError?.Invoke($"load error sound res is null  desc:{vName}");
    }

    public Texture? LoadTextureDefault(string vName) => Guarded.Run(() => Helper.LoadAsset<Texture>(vName));

    public void LoadTextureByWWW(string path, Component component, Action<Texture>? onFinish) => Helper.LoadTextureByWWW(path, component, onFinish);

    public Atlas? GetAtlas(string vPath) => GetAtlas(vPath, false, ResourceTag.etUIAtlas);

    public Atlas? GetAtlas(string vPath, bool save, ResourceTag tag) => string.IsNullOrEmpty(vPath) ? null : Guarded.Run(() =>
    {
        var atlas = Helper.LoadAsset<Atlas>(vPath, tag);
        if (atlas == null)
            Log.Warning($"GetAtlas is null =>{vPath}");
        return atlas;
    });

    public Font? GetBitMapFont(string vPath)
    {
        var font = Helper.LoadAsset<Font>(vPath);
        if (font == null)
            Log.Error($"GetFont is null =>{vPath}");
        return font;
    }

    public EngineObject? GetResources(string vPath) => GetResources(vPath, false, ResourceTag.etDefault);

    public EngineObject? GetResources(string vPath, bool save, ResourceTag tag) => Guarded.Run(() => GetAny(vPath, tag));

    public EngineObject? GetResources(string vPath, Type type, bool save, ResourceTag tag) => GetAny(vPath, tag);

    static EngineObject? GetAny(string vPath, ResourceTag tag)
    {
        var asset = Helper.LoadAsset<EngineObject>(vPath, tag);
        if (asset == null)
            Log.Error($"{vPath} not find");
        return asset;
    }

    public TextAsset? GetConfigResource(string vPath, Action<string, TextAsset?>? callback = null)
    {
        var asset = Helper.GetConfigByName(vPath);
        callback?.Invoke(vPath, asset);
        return asset;
    }

    public TextAsset? GetLuaResource(string vPath) => Helper.GetLuaOrProtoByName(vPath);

    /// <summary>Shows the image at its natural size; the atlas is loaded only when it differs from the sprite's.</summary>
    public void SetSpriteName(Sprite? sprite, string? atlasName, string? spriteName)
    {
        if (sprite == null || string.IsNullOrEmpty(atlasName) || string.IsNullOrEmpty(spriteName))
            return;
        Guarded.Run(() =>
        {
            if (sprite.Atlas == null || !sprite.Atlas.Name.Equals(Path.GetFileName(atlasName), StringComparison.OrdinalIgnoreCase))
                sprite.Atlas = GetAtlas(atlasName, false, ResourceTag.etUIShortSave);
            if (sprite.Atlas != null)
            {
                sprite.Image = spriteName;
                sprite.NaturalSize();
            }
            return sprite;
        });
    }

    public void UnLoadResource(string vPath) => Guarded.Run(() => CResource.Instance.UnloadUnusedAssets(vPath));

    public void UnLoadResource(ResourceTag tag, bool async = false) => Guarded.Run(() => CResource.Instance.UnloadUnusedAssets(tag, false, false));

    public void UnLoadResource(List<ResourceTag> tags, bool async = false) => CResource.Instance.UnloadUnusedAssets(tags, true, async);

    /// <summary>Scripts number their lists from 1; the entry 0 counts too when there is one.</summary>
    public void UnLoadResource(LuaTable? table, bool async = false)
    {
        if (table == null)
        {
            Log.Error("UnloadResource with Null Lua Table!");
            return;
        }
        Guarded.Run(() =>
        {
            List<ResourceTag> tags = [];
            for (var i = 0; i == 0 || table[i] != null; i++)
                if (table[i] is { } tag)
                    tags.Add((ResourceTag)Convert.ToInt16(tag));
            UnLoadResource(tags, async);
        });
    }

    public void UnloadUnusedAssetsImmediately() => Assets.Sweep();

    /// <summary>Does nothing, like the next; scripts call them.</summary>
    public void UnloadUnusedAssets() { }
    public void UnloadDependAB() { }
}
