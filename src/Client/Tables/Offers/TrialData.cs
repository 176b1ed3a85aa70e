/*
 * Carries one trial task's values as plain public fields; texts and link start out empty, not
 * null, and showProgress starts at 1.
 */
namespace Courtlark.Client;

public sealed class TrialData
{
    public uint index;
    public uint id;
    public uint type;
    public string icon = "";
    public uint return_level;
    public string activity = "";
    public string title = "";
    public uint score;
    public short showProgress = 1;
    public uint award_id;
    public string return_award_id = "";

    /// <summary>A screen link, and perhaps its sub id.</summary>
    public List<uint> link = [];
}
