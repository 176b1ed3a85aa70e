/*
 * Mirrors one career chapter from the server's ChapterProto, with its sections keyed by id. Init
 * takes a first record and only adds missing sections, while ChangeData also updates the known
 * ones. Sections can also be opened locally, from the career table or by id.
 */
namespace Courtlark.Client;

/// <summary>What the client keeps of a chapter of the career: how far the account is in it.</summary>
public sealed class Chapter
{
    public uint id;
    public bool is_complete;
    public bool is_bronze_awarded;
    public bool is_silver_awarded;
    public bool is_gold_awarded;
    public uint star_num;
    public string? player_id;
    public readonly Dictionary<uint, Section> sections = [];

    /// <summary>Takes a record over; sections that are known already keep what they have.</summary>
    public void Init(ChapterProto data, string playerID)
    {
        // The id and player must be set before the sections are added, because Add hands player_id
        // on to each new Section.
        id = data.id;
        player_id = playerID;
        TakeProgress(data);
        foreach (var section in data.sections)
            if (!sections.ContainsKey(section.id))
                Add(section);
    }

    /// <summary>
    /// Known sections are changed in place, so references to them stay good. Sections that the
    /// message lacks are kept, and id and player_id are not touched.
    /// </summary>
    public void ChangeData(ChapterProto data)
    {
        TakeProgress(data);
        foreach (var section in data.sections)
            if (sections.TryGetValue(section.id, out var known))
                known.ChangeData(section);
            else
                Add(section);
    }

    void TakeProgress(ChapterProto data)
    {
        is_complete = data.is_complete == 1;
        is_bronze_awarded = data.is_bronze_awarded == 1;
        is_silver_awarded = data.is_silver_awarded == 1;
        is_gold_awarded = data.is_gold_awarded == 1;
        star_num = data.star_num;
    }

    void Add(SectionProto data)
    {
        var section = new Section();
        section.Init(data, player_id);
        sections.Add(data.id, section);
    }

    public bool CheckSectionComplete(uint sectionID) => sections.GetValueOrDefault(sectionID) is { is_complete: true };

    /// <summary>
    /// Also true for a chapter without sections, since All holds for an empty collection.
    /// </summary>
    public bool CheckAllSectionComplete() => sections.Values.All(section => section.is_complete);

    /// <summary>
    /// False, with the old record kept, when the section is known. A new one carries nothing but
    /// its id.
    /// </summary>
    public bool AddSection(uint sectionID) => sections.TryAdd(sectionID, new() { id = sectionID });

    /// <summary>False for a chapter that the career table lacks.</summary>
    public bool AddFirstSection()
    {
        if (GameSystem.Instance.CareerConfigData.GetChapterData(id) is not { } row)
            return false;
        // The result is ignored, so the method also returns true when the first section was there
        // already.
        AddSection(row.first_section_id);
        return true;
    }
}
