/*
 * Carries one cup entry as plain fields without logic; its day, start and end are kept as unparsed
 * text.
 */
namespace Courtlark.Client;

/// <summary>The grade cup's schedule and look.</summary>
public sealed class GradeCupMatch
{
    public uint id;
    public string? match_day;
    public string? match_start;
    public string? match_end;
    public uint join_times;
    public string? icon;
    public string? outsideicon;
    public string? describe;
    public string? name;
}
