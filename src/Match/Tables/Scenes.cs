namespace vesk.proto.msg.core;

/// <summary>An entry of Scene: a court as it looks and sounds. A match needs at least one opening show.</summary>
public class Scene
{
    public uint id;
    public string? resourceId;
    public string? resourceLoadingTex;
    public BgSound? bgSound;
    public List<Audience> audiences = [];
    public List<OpeningShow> openingShows = [];
}

/// <summary>A show that opens a match on a court.</summary>
public class OpeningShow
{
    public string? id;
    public List<string> Anims = [];

    /// <summary>Whole seconds.</summary>
    public uint duration;
}

/// <summary>A spectator of a court, and the point where he stands.</summary>
public class Audience
{
    public uint id;
    public uint pointId;
}

/// <summary>What is heard around a court.</summary>
public class BgSound
{
    public uint interval;
    public List<string> trackSrc = [];
}
