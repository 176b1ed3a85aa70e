namespace Courtlark.Client;

/// <summary>When things happen in the clip that the match plays for him. The drawn one may be a little ahead of it or behind.</summary>
public sealed partial class PlayerView
{
    /// <summary>Seconds until this event; not above 0 if there is none or it has passed.</summary>
    public float SecondsToEvent(string name)
    {
        if (_player.animMgr.curPlayInfo is not { } playing)
            return 0;
        foreach (var item in playing.animData?.eventDatas ?? [])
            if (item.funcName == name)
                return (float)(item.time - playing.realTime);
        return -(float)playing.realTime;
    }

    /// <summary>Seconds until this key frame; not above 0 if there is none or it has passed.</summary>
    public float SecondsTo(PlayerState.State state, string key) => (float)(KeyTime(state, key) - (_player.animMgr.curPlayInfo?.realTime ?? Number.zero));

    /// <summary>Seconds into the clip at which this key frame comes; 0 if there is none.</summary>
    public Number KeyTime(PlayerState.State state, string key) => _player.animMgr.curPlayInfo is { clipName: var clip }
        && _player.m_animAttributes.GetAnimAttrById(state, clip)?.GetKeyFrame(key) is { } touch ? touch.frame / _player.animMgr.GetFrameRate(clip) : Number.zero;
}
