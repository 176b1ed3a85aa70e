namespace Courtlark.Match;

/// <summary>
/// The files that are XML when <see cref="CoreConst.IS_READ_TXT_CONFIG"/> is off; all others stay text. Where a cell itself is
/// written differently, the table asks <see cref="TableRow.IsXml"/>.
/// </summary>
static class XmlForms
{
    static readonly XmlForm children = new(), lines = new() { Row = "Line" }, strictLines = lines with { IsStrict = true };

    static readonly Dictionary<string, XmlForm> forms = new()
    {
        ["Common"] = children,
        ["AI"] = strictLines with { UniqueKey = "AIID" },
        ["AIName"] = lines with { Integers = "id", Required = "name" },
        ["ArticleStrength"] = strictLines with { UniqueKey = "position" },
        ["MassBallRefresh"] = strictLines,
        ["GameMode"] = lines with { Integers = "id level Match_Type League_Type time", Decimals = "AI_delay rush_stamina reposition_dist", UniqueKey = "id" },
        ["ComboBonus"] = strictLines with { Integers = "type", UniqueKey = "type combo" },

        ["AttrName"] = children with { Renamed = ("recommend", "recommond") },
        ["RoleBase"] = children with
        {
            Unread = "proficiency is_authorised start_time normal_fashion goal_pose open_appraisal scale_in_hall",
            NoDataError = "[BaseDataConfig]Node Data is null",
        },
        ["NPC"] = children with { Unread = "roleid" },
        ["NPCmodify"] = children with { Unread = "switch", Integers = "level", UniqueKey = "level" },
        ["RoleShape"] = strictLines with { UniqueKey = "role_shape_id" },
        ["BadgeAttr"] = lines with { Required = "switch addn_attr spec_attr", Integers = "id level", Unread = "groupid" },
        ["ExpectedScoreDiff"] = strictLines with { UniqueKey = "fc_ratio" },
        ["AttrEnhance"] = strictLines with { UniqueKey = "level" },
        ["RobotAttr"] = children,
        ["BodyInfoList"] = strictLines with { Required = "switch", UniqueKey = "body_id" },

        ["SkillAction"] = lines with { SkippedWithout = "id", Required = "interrupt play_key action_id Effects_id", Unread = "ghost", UniqueKey = "id" },
        ["SkillAttr"] = children with
        {
            Unread = "key_index collaborate_skill gender isFilter skilltype corps_ranking_unlock skill_rank_img skill_rank_tex pre_skill",
            UniqueKey = "id",
        },
        ["SkillLevel"] = children with { Only = "id level consume addn_attr stama weight special_parameter" },
        ["SkillSlot"] = children with { Only = "id condition consume_id* consume_value*", UniqueKey = "id" },
        ["SkillEffects"] = lines with { SkippedWithout = "Effects_id Effects_type", UniqueKey = "Effects_id" },

        ["Fashion"] = lines with
        {
            Only = "id shape_id* bone_id* body_type*",
            Integers = "id",
            Required = "shape_id1 shape_id2 shape_id3 shape_id4 shape_id5 shape_id6",
        },
        ["BoneMapping"] = strictLines with { NoSwitch = true, UniqueKey = "id" },
        ["FashionAttr"] = strictLines,
        ["FashionData"] = lines with { Only = "id reset_price add_attrs", Integers = "id", Required = "reset_price add_attrs" },
        ["FashionForever"] = strictLines,

        // These are XML whatever the switch says.
        ["CapacityFactor"] = strictLines,
        ["Map"] = strictLines,
    };

    /// <summary>Files of the tables above that exist only beside the text form.</summary>
    static readonly string[] textOnly =
    [
        "ArticleShootStrength", "BadgeLevel", "SkillSpecialPram",
        "FashionCombination", "FashionCollection", "FashionImprovePlane", "FashionImproveAttRange",
    ];

    public static XmlForm Of(string file) => forms.GetValueOrDefault(file, children);

    /// <summary>The options that a file is read with under the switch; none when it isn't read at all.</summary>
    public static TableOptions? Choose(string file, TableOptions options) =>
        CoreConst.IS_READ_TXT_CONFIG ? options : textOnly.Contains(file) ? null : forms.ContainsKey(file) ? TableOptions.Xml : options;
}
