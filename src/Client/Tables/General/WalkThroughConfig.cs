/*
 * Reads help texts into a dictionary keyed by their description column, from which GetConfig
 * fetches them.
 */
namespace Courtlark.Client;

/// <summary>A row of WalkThrough: a help text.</summary>
public sealed class WalkThroughData
{
    public string? description;
    public string? value;
    public string? desc;
    public string? ext1;
}

/// <summary>Help texts for the hall's scripts, by key.</summary>
public sealed class WalkThroughConfig : ConfigBase
{
    public OrderedDictionary<string, WalkThroughData> configs = [];

    /// <summary>
    /// The description is the key, so a second row with the same one makes Add throw.
    /// </summary>
    public WalkThroughConfig() => RegisterTable("WalkThrough", row => configs.Add(row.Required.Text("description"), new()
    {
        description = row.Text("description"),
        value = row.TextOrNull("value"),
        desc = row.TextOrNull("desc"),
        ext1 = row.TextOrNull("ext1"),
    }), TableOptions.NoSurplusCells);

    /// <summary>
    /// An unknown key gives null without a log entry.
    /// </summary>
    public WalkThroughData? GetConfig(string description) => configs.GetValueOrDefault(description);
}
