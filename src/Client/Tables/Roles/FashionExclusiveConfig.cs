/*
 * Loads the FashionExclusive table into a dictionary by suit id, unpacking cells that hold small
 * lists of their own. Clips, Sequences and Effects split those cells at colons first and then,
 * where needed, at "&" and "#". Callers fetch a suit with GetFashionExclusiveCfg and then ask it
 * for the animations of a body type and gender, which Choose picks from three variants.
 */
namespace Courtlark.Client;

/// <summary>
/// A row of FashionExclusive: what a role shows and says when it wears a certain suit complete. The numbers 1 to 3 mean men, heavy men and women.
/// </summary>
public sealed class FashionExclusive
{
    public uint suitId;
    public uint showFace;
    public string? fashionName;
    public uint bag_id;
    public string? bageffect;
    public string? frame_icon;
    public string? plate_quality;
    public uint modelId;
    public string? smallIcon;
    public string? halfIcon;
    public string? loadIcon;
    public uint quality;
    public string? sourceDes, outlineDes, animDes, effectDes, soundDes, otherDes;
    /// <summary>
    /// The key is the first name of a sequence and the value holds the names after it. A list of
    /// pairs keeps the order of the cell and allows the same key twice, which a dictionary
    /// wouldn't.
    /// </summary>
    public List<KeyValuePair<string, List<string>>> displayAnimation_1 = [], displayAnimation_2 = [], displayAnimation_3 = [];
    public List<KeyValuePair<string, List<string>>> mvpAnimation_1 = [], mvpAnimation_2 = [], mvpAnimation_3 = [];
    /// <summary>
    /// Null when the cell is empty, unlike the sequence lists above, which are then empty.
    /// </summary>
    public string[]? goalAnimation_1, goalAnimation_2, goalAnimation_3;
    public List<int> match_msg_ids = [];

    /// <summary>Effects by the event of a clip that starts them.</summary>
    public Dictionary<string, List<string>> display_action_effectDic = [];

    public List<KeyValuePair<string, List<string>>>? GetDisplayAnimation(Core.BodyType bodyType, Core.GenderType gender) =>
        Choose(bodyType, gender, displayAnimation_1, displayAnimation_2, displayAnimation_3);

    public List<KeyValuePair<string, List<string>>>? GetMvpAnimation(Core.BodyType bodyType, Core.GenderType gender) =>
        Choose(bodyType, gender, mvpAnimation_1, mvpAnimation_2, mvpAnimation_3);

    public string[]? GetGoalAnimation(Core.BodyType bodyType, Core.GenderType gender) =>
        Choose(bodyType, gender, goalAnimation_1, goalAnimation_2, goalAnimation_3);

    /// <summary>
    /// The one place that maps a body to a variant, so the three getters can't disagree. A pair
    /// that isn't listed, such as BT_FAT with GT_FEMALE, gives null, and callers must expect it.
    /// The class constraint lets the same method return null for both lists and arrays.
    /// </summary>
    static T? Choose<T>(Core.BodyType bodyType, Core.GenderType gender, T? man, T? heavyMan, T? woman) where T : class => (bodyType, gender) switch
    {
        (Core.BodyType.BT_NORMAL, Core.GenderType.GT_MALE) => man,
        (Core.BodyType.BT_FAT, Core.GenderType.GT_MALE) => heavyMan,
        (Core.BodyType.BT_NORMAL, Core.GenderType.GT_FEMALE) => woman,
        _ => null,
    };
}

/// <summary>The animations, voices and icons of exclusive suits.</summary>
public sealed class FashionExclusiveConfig : ConfigBase
{
    public const string name = "FashionExclusive";

    public OrderedDictionary<uint, FashionExclusive> exclusiveDic = [];

    /// <summary>No file fills it; scripts may.</summary>
    public OrderedDictionary<uint, List<FashionExclusive>> exclusiveDicByRole = [];

    /// <summary>
    /// Values are converted while the table is read, so the getters do no parsing.
    /// </summary>
    public FashionExclusiveConfig() => RegisterTable(name, row =>
    {
        FashionExclusive suit = new()
        {
            suitId = row.UInt("suit_id"),
            showFace = row.UInt("open_face"),
            bag_id = row.UInt("bag_id"),
            bageffect = row.TextOrNull("bageffect"),
            frame_icon = row.TextOrNull("frame_icon"),
            plate_quality = row.TextOrNull("plate_quality"),
            modelId = row.UInt("model_id"),
            smallIcon = row.TextOrNull("small_icon"),
            halfIcon = row.TextOrNull("half_icon"),
            loadIcon = row.TextOrNull("load_icon"),
            quality = row.UInt("quality"),
            sourceDes = row.TextOrNull("source_des"),
            outlineDes = row.TextOrNull("outline_des"),
            animDes = row.TextOrNull("anim_des"),
            effectDes = row.TextOrNull("effect_des"),
            soundDes = row.TextOrNull("sound_des"),
            otherDes = row.TextOrNull("other_des"),
            displayAnimation_1 = Sequences(row.Text("display_action_1")),
            displayAnimation_2 = Sequences(row.Text("display_action_2")),
            displayAnimation_3 = Sequences(row.Text("display_action_3")),
            mvpAnimation_1 = Sequences(row.Text("mvp_action_1")),
            mvpAnimation_2 = Sequences(row.Text("mvp_action_2")),
            mvpAnimation_3 = Sequences(row.Text("mvp_action_3")),
            goalAnimation_1 = Clips(row.Text("goal_action_1")),
            goalAnimation_2 = Clips(row.Text("goal_action_2")),
            goalAnimation_3 = Clips(row.Text("goal_action_3")),
            match_msg_ids = row.Entries("match_msg_id").ConvertAll(StrictCell.Int),
            display_action_effectDic = Effects(row.Text("display_action_effect")),
        };
        Log.Info($"----FashionExclusiveConfig suitId  {suit.suitId}");
        // A later row with the same suit id replaces the earlier one.
        exclusiveDic[suit.suitId] = suit;
    }, TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    /// <summary>
    /// Null for a suit without a row; nothing is logged, so it can be used to ask whether a suit is
    /// exclusive.
    /// </summary>
    public FashionExclusive? GetFashionExclusiveCfg(uint suitId) => exclusiveDic.GetValueOrDefault(suitId);

    /// <summary>
    /// "a:b" becomes an array of "a" and "b". The test for an empty cell is needed because Split
    /// would return one empty string, which would pass for a clip name.
    /// </summary>
    static string[]? Clips(string cell) => cell == "" ? null : cell.Split(':');

    /// <summary>
    /// "a&amp;b&amp;c:d&amp;e" gives two pairs: "a" with the list b, c and "d" with the list e. A
    /// sequence needs at least two names; a lone "a" is logged and left out, and the others are
    /// still read.
    /// </summary>
    static List<KeyValuePair<string, List<string>>> Sequences(string cell)
    {
        List<KeyValuePair<string, List<string>>> sequences = [];
        // Splitting an empty cell would yield one empty sequence and log an error for each suit
        // that has none, hence the empty array.
        foreach (var sequence in cell == "" ? [] : cell.Split(':'))
            if (sequence.Split('&') is [var title, _, ..] parts)
                sequences.Add(new(title, [.. parts[1..]]));
            else
                Log.Error($"Error Animation Sequence : {sequence}");
        return sequences;
    }

    /// <summary>"1#event&amp;effect" becomes "1#effect" in the list of that event.</summary>
    static Dictionary<string, List<string>> Effects(string cell)
    {
        // "1#hit&x:2#hit&y" gives one key, "hit", with the list "1#x", "2#y": entries of the same
        // event share a list, in the order of the cell, and each keeps its own number.
        Dictionary<string, List<string>> effects = [];
        // An entry must have exactly one "&", and exactly one "#" before it; others are skipped
        // without a log. An empty cell fails that test as well and gives an empty dictionary, so
        // it needs no check of its own. A "#" after the "&" is allowed and stays in the effect.
        foreach (var entry in cell.Split(':'))
            if (entry.Split('&') is [var cause, var effect] && cause.Split('#') is [var number, var clipEvent])
                (effects.TryGetValue(clipEvent, out var list) ? list : effects[clipEvent] = []).Add($"{number}#{effect}");
        return effects;
    }
}
