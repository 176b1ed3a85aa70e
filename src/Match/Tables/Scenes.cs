namespace vesk.proto.msg.core;

/// <summary>A court as it looks and sounds. A match needs at least one opening show.</summary>
public class Scene
{
    public uint id;
    public string? resourceId;
    public string? resourceLoadingTex;
    public BgSound? bgSound;
    public List<Audience> audiences = [];
    public List<OpeningShow> openingShows = [];
}

public class OpeningShow
{
    public string? id;
    public List<string> Anims = [];

    /// <summary>Whole seconds.</summary>
    public uint duration;
}

/// <summary>A spectator and the point where he stands.</summary>
public class Audience
{
    public uint id;
    public uint pointId;
}

public class BgSound
{
    public uint interval;
    public List<string> trackSrc = [];
}
