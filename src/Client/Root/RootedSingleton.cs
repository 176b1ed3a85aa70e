namespace Courtlark.Client;

/// <summary>A component with one live instance, on an object named like its class below a root that survives scene changes.</summary>
public abstract class RootedSingleton<T> : Component where T : RootedSingleton<T>, new()
{
    public const string ROOT_NAME = "SingletonRoot";

    static T? _instance;

    public static T Instance => _instance != null ? _instance : _instance = new SceneObject(typeof(T).Name, Root).Add<T>();

    public static SceneObject Root => Scenes.Find(ROOT_NAME) ?? new SceneObject(ROOT_NAME) { SurvivesScenes = true };

    /// <summary>Runs when the component becomes the instance.</summary>
    public virtual void Init() { }

    public void Dispose() => Object.Destroy();

    protected override void OnCreated()
    {
        if (_instance == null)
        {
            _instance = (T)this;
            Object.Parent = Root;
            Init();
        }
        else if (_instance != this)
        {
            Log.Info($"Singleton duplicated class:{typeof(T).Name}");
            Object.Destroy();
        }
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(_instance, this))
            _instance = null;
    }
}
