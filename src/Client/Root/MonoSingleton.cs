namespace Courtlark.Client;

/// <summary>A manager that needs a scene object: the first use finds the one in the loaded scenes, or makes it.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static T? m_Instance;

    public static T Instance
    {
        get
        {
            if (m_Instance != null)
                return m_Instance;
            m_Instance = Scenes.First<T>() ?? new SceneObject(typeof(T).FullName!).Add<T>();
            m_Instance.Init();
            return m_Instance;
        }
    }

    /// <summary>Whether there is an instance; doesn't make one.</summary>
    public static bool IsHasInstance => m_Instance != null;

    public virtual void Destroy()
    {
        m_Instance?.Object.Destroy();
        m_Instance = null;
    }

    /// <summary>Set-up, each time that <see cref="Instance"/> finds or makes the instance.</summary>
    public virtual void Init() { }

    protected virtual void OnApplicationQuit() => m_Instance = null;

    protected override void OnCreated() => App.Quitting += OnApplicationQuit;

    protected override void OnDestroyed() => App.Quitting -= OnApplicationQuit;
}

/// <summary>A component that the scene must hold already; none is made.</summary>
public abstract class U3DSingleton<T> : Component where T : Component
{
    static T? instance;

    public static T? Instance
    {
        get
        {
            if (instance == null && (instance = Scenes.First<T>()) == null)
                Log.Error($"An instance of {typeof(T)} is needed in the scene, but there is none.");
            return instance;
        }
    }
}
