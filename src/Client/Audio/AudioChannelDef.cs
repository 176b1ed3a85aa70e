namespace Courtlark.Client;

/// <summary>Channels by number; there are also some without a name.</summary>
public enum AudioChannelDef
{
    BGM = 0,
    UI = 2,
    MATCH_EFFECT = 3,
    NARRATOR = 4,
    OUT_ROLE_SOUND = 5,
    ACTIVITY_PANEL = 6,
    MAX = 10,
}
