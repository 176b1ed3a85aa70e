namespace Courtlark.Client;

/// <summary>A video in a screen. Its child "PlayBtn" shows while the video is ready or has ended.</summary>
public sealed class MediaPlayer : Component
{
    VideoPlayer _playerCtrl = null!;
    SceneObject _btnPlay = null!;

    public bool _isReady { get; private set; }

    protected override void OnCreated()
    {
        _playerCtrl = Object.Need<VideoPlayer>();
        _btnPlay = Object.Need("PlayBtn");
    }

    protected override void OnStarted()
    {
        _btnPlay.On.Click = _ => Play();
        _playerCtrl.Failed = (code, extra) => Log.Error($"播放视频失败，name:{_playerCtrl.FileName} code：{code}  extra:{extra}");
        _playerCtrl.Ended = () =>
        {
            _playerCtrl.Loop &= !_playerCtrl.AutoPlay;
            _btnPlay.Active = true;
        };
        if (_playerCtrl.FileName != "")
            Load(_playerCtrl.FileName);
    }

    public void Load(string name)
    {
        _btnPlay.Active = false;
        name = VideoPlayer.Locate(name);
        Log.Info($"加载视频路径===>{name}");
        _playerCtrl.Load(name);
        (_playerCtrl.Loop, _playerCtrl.AutoPlay) = (true, false);
        _playerCtrl.Ready = () =>
        {
            _isReady = true;
            Log.Info($"视频加载完毕： ,name: {_playerCtrl.FileName}");
            _btnPlay.Active = true;
        };
    }

    public void Play()
    {
        _playerCtrl.Play();
        _btnPlay.Active = false;
        _playerCtrl.AutoPlay = true;
    }

    public void Pause()
    {
        Log.Info("Pause");
        if (_playerCtrl.State == VideoPlayer.PlayState.Playing)
            _playerCtrl.Pause();
    }

    protected override void OnDestroyed() => Assets.Sweep();
}
