namespace Courtlark.Client;

/// <summary>Moves the camera along a path.</summary>
public sealed class UCamCtrl_FollowPath : Component
{
    public enum PathType { eWinPath, eLosePath }

    public enum LoopType { none, loop, pingPong }

    public interface Listener
    {
        void OnComplete(PathType type);
    }

    public Route? _path;

    /// <summary>Seconds, as is the delay.</summary>
    [Setting] public float time = 10;
    [Setting] public float delay;

    /// <summary>Without it the camera looks along the path.</summary>
    public SceneObject? lookAt;

    /// <summary>Name of this component's method that is called at the end.</summary>
    [Setting] public string onComplete = nameof(OnComplete);
    [Setting] public float lookTime = 0.5f;
    [Setting] public Ease easeType = Ease.Linear;
    [Setting] public LoopType loopType;
    readonly List<Listener> listeners = [];

    public void Move()
    {
        if (_path == null)
            return;
        Ride.StopAll();
        var points = _path.Points;
        if (points.Length == 0)
            return;
        Object.Position = points[0];
        Ride.Start(Object, points, time, delay, easeType, lookAt, lookTime, End);
    }

    void End()
    {
        Object.Send(onComplete);
        if (loopType == LoopType.none || !Enabled)
            return;
        if (loopType == LoopType.pingPong)
            Array.Reverse(_path!.Nodes);
        Move();
    }

    public void Stop()
    {
        if (_path != null)
            Ride.StopAll();
    }

    public void AddListeners(Listener listener)
    {
        if (!listeners.Contains(listener))
            listeners.Add(listener);
    }

    public void RemoveAllListeners() => listeners.Clear();

    void OnComplete() => DisableRide();

    void OnWinCamMoveComplete() => Tell(PathType.eWinPath);
    void OnLoseCamMoveComplete() => Tell(PathType.eLosePath);

    void Tell(PathType type)
    {
        DisableRide();
        foreach (var listener in listeners.ToArray())
            listener.OnComplete(type);
    }

    protected override void OnDisabled()
    {
        if (_path != null)
            _path.Enabled = false;
        DisableRide();
    }

    void DisableRide()
    {
        if (Object.Get<Ride>() is { } ride)
            ride.Enabled = false;
    }
}
