/*
 * Reads the court measures, the speeds and animation clips of two body types, and the match
 * setups, and copies the first two onto live objects. The constructor registers one reader per
 * file. Each reader passes its text to ForEachElement, which loads the XML and runs a callback on
 * every element under the root. The results are kept in the fields of this class, apart from two
 * outline values that go to the static CoreConst. LoadPlayGround and LoadPlayerAttributes copy
 * whatever has been read by then, so the files have to be read before they are called.
 */
using System.Globalization;
using System.Xml;
using static Courtlark.Match.PlayerAnimAttribute;
using static Courtlark.Match.XmlUtils;

namespace Courtlark.Match;

/// <summary>The court, how each body type moves, and the files of the local modes.</summary>
public sealed class GameMatchConfig : ConfigBase
{
    public readonly GroundData groundData = new();

    /// <summary>By body type, from the first one on.</summary>
    public readonly PlayerAttributes[] playerAttributes = [new(), new()];

    /// <summary>
    /// Set from match_common only, and null until that file has been read as XML.
    /// </summary>
    public GameMatchData? gameMatchData;
    /// <summary>
    /// Keyed by the type on the root of each other match file; of two files with the same type, the
    /// one read later stays.
    /// </summary>
    public readonly Dictionary<MatchType, GameMatchData> gameMatchDatas = [];

    public GameMatchConfig()
    {
        RegisterFile("playground", ReadGroundConfig);
        // The index counts from 0 while the file names count from 1.
        RegisterFile("AnimInfo1", (string text) => ReadPlayerAttributesConfig(0, text));
        RegisterFile("AnimInfo2", (string text) => ReadPlayerAttributesConfig(1, text));
        foreach (var file in new[] { "match_common", "match_single", "match_ready", "match_freePractice", "match_multiply" })
            RegisterFile(file, (string text) => ReadMatchConfig(file, text));
    }

    public void ReadGroundConfig(string text)
    {
        // An element that is missing from the file leaves its field as it was, and an element with
        // another name is ignored.
        ForEachElement("playground", text, message => Debug.LogFormat("load camera config failed: {0}", message), element =>
        {
            switch (element.Name)
            {
                case "HalfSize": groundData.mHalfSize = XmlGetAttr_Vec2(element); break;
                case "Pt3Radius": groundData.m3PointRadius = XmlGetAttr_Number(element, "x"); break;
                case "Pt3BaseLine": groundData.m3PointBaseLine = XmlGetAttr_Number(element, "x"); break;
                case "SpecialArea": groundData.mSpecialAreaHalfSize = XmlGetAttr_Vec3(element); break;
                case "Pt2PointRadius": groundData.m2PointRadius = XmlGetAttr_Number(element, "x"); break;
                case "FreeThrowLane": groundData.mFreeThrowLane = XmlGetAttr_Number(element, "x"); break;
                case "Center": groundData.mCenter = XmlGetAttr_Vec3(element); break;
                case "Basket": groundData.mBasketPos = XmlGetAttr_Vec3(element); break;
                case "CornerPos1": groundData.mCornerPos1 = XmlGetAttr_Vec2(element); break;
                case "CornerPos2": groundData.mCornerPos2 = XmlGetAttr_Vec2(element); break;
            }
        });
    }

    public void ReadPlayerAttributesConfig(int index, string text)
    {
        // Rebuilt from the index for messages only: index 0 gives "AnimInfo1".
        var file = "AnimInfo" + (index + 1);
        var attributes = playerAttributes[index];
        ForEachElement(file, text, message => Debug.LogErrorFormat("load player config failed: {0}", message), element =>
        {
            switch (element.Name)
            {
                case "RunSpeed":
                    ReadSpeeds(element, ref attributes.initWithOutRunSpeed, ref attributes.initWithRunSpeed);
                    break;
                case "RushSpeed":
                    ReadSpeeds(element, ref attributes.initWithOutRushSpeed, ref attributes.initWithRushSpeed);
                    break;
                case "DefenseSpeed": attributes.initDefenseSpeed = Number.Parse(element.InnerText); break;
                case "BackToBackRunSpeed": attributes.initBackToBackSpeed = Number.Parse(element.InnerText); break;
                case "TurningSpeed": attributes.turningSpeed = XmlGetAttr_Number(element, "x"); break;
                case "PassBallSpeed": attributes.speedPassBall = XmlGetAttr_Number(element, "x"); break;
                case "AnimAttribute":
                    // Add throws on a repeated category name, which also ends the loop, so the
                    // categories after it are not read.
                    foreach (var category in element.ChildNodes.OfType<XmlElement>())
                        attributes.animItemAttrs.Add(category.Name, ReadClips(file, category));
                    break;
            }
        });
    }

    /// <summary>
    /// The speeds are passed by reference so that a missing child leaves the old value in place. If
    /// a child is repeated, the last one counts.
    /// </summary>
    static void ReadSpeeds(XmlElement element, ref Number withoutBall, ref Number withBall)
    {
        foreach (var speed in Children(element, "WithoutBall"))
            withoutBall = Number.Parse(speed.InnerText);
        foreach (var speed in Children(element, "WithBall"))
            withBall = Number.Parse(speed.InnerText);
    }

    static OrderedDictionary<string, AnimAttr> ReadClips(string file, XmlElement category)
    {
        var clips = new OrderedDictionary<string, AnimAttr>();
        foreach (var element in category.ChildNodes.OfType<XmlElement>())
        {
            var name = XmlGetAttr_String(element, "name");
            // Each clip is read in its own Try, labelled with file, category and clip name, so a
            // problem can be traced to one clip.
            Try($"{file}, {category.Name}, {name}", () =>
            {
                // The first clip of a name stays; a later one is reported and dropped.
                if (!clips.TryAdd(name, ReadClip(name, element)))
                    Debug.LogErrorFormat("AnimInfo same key: {0}", name);
            });
        }
        return clips;
    }

    static AnimAttr ReadClip(string name, XmlElement element)
    {
        var clip = new AnimAttr(name);
        // The attribute is optional; without it the clip keeps the value it was constructed with.
        if (element.HasAttribute("dunkOffSet"))
            clip.dunkOffSet = TableCell.Number(element.GetAttribute("dunkOffSet"));
        clip.keyFrame.AddRange(Children(element, "KeyEvent").Select(ReadKeyFrame));
        return clip;
    }

    static KeyFrame ReadKeyFrame(XmlElement element)
    {
        var id = XmlGetAttr_String(element, "id");
        var frame = int.Parse(element.GetAttribute("x"), CultureInfo.InvariantCulture);
        var param = element["Param"];
        // Param has several uses: for some events it is a position, for others its x and y are
        // plain numbers. Without it all of them are zero.
        var place = param == null ? Vector3.zero : XmlGetAttr_Vec3(param);
        switch (id)
        {
            case "MoveToStartPos": return new KeyFrame_MoveToStartPos(id, frame, place);
            case "Root2BallOffSet": return new KeyFrame_Root2BallOffSet(id, frame, place);
            case "OnLayupShot": return new KeyFrame_LayupShootPos(id, frame, place);
            // Param carries two numbers here: x="12" y="3" means block frame 12 and blockable id
            // 3.
            case "Combo": return new KeyFrame_Combo(id, frame, blockableId: (int)place.y, blockFrame: (int)place.x);
            case "blockable": return new KeyFrame_Blockable(id, frame, ChildInt(element, "Param", 0));
            case "DefenderSpasticity": return new KeyFrame_DefenderSpasticity(id, frame, ChildInt(element, "Param", 0));
            case "RotateToAngle":
                // True only when the WorldSpace child exists and its x is exactly 1. The angle
                // comes from the x of Param.
                var inWorld = element["WorldSpace"] is { } space && XmlGetAttr_Number(space, "x") == Number.one;
                return new KeyFrame_RotateToAngle(id, frame, inWorld, place.x);
            case "RotateToBasket":
                // Each child is optional; without them the type and the target are 1 and the
                // duration is 0.
                return new KeyFrame_RotateToBasket(
                    id, frame, ChildInt(element, "RotateType", 1), ChildInt(element, "RotateTo", 1), ChildInt(element, "Duration", 0));
            // An event with any other id is kept as a plain key frame with its id and frame, and
            // its Param is dropped.
            default: return new KeyFrame(id, frame);
        }
    }

    /// <summary>
    /// The fallback applies when the child element is absent.
    /// </summary>
    static int ChildInt(XmlElement element, string name, int missing) =>
        element[name] is { } child ? XmlGetAttr_Int(child, "x") : missing;

    public void ReadMatchConfig(string file, string text)
    {
        var isCommon = file == "match_common";
        // match_common keeps MT_NONE; the other files start from MT_NORMAL, which stays as the
        // fallback when the type is read from the root.
        var data = new GameMatchData { type = isCommon ? MatchType.MT_NONE : MatchType.MT_NORMAL };
        var isXml = ForEachElement(file, text, message => Debug.LogFormat("load match config failed: {0}", message), element =>
        {
            switch (element.Name)
            {
                case "Scene": data.sceneId = uint.Parse(element.InnerText, CultureInfo.InvariantCulture); break;
                case "Time": data.matchTime = XmlGetAttr_Number(element, "x"); break;
                case "Team": ReadTeams(element, data); break;
                // These two outline values are static, so they apply beyond this object. The guard
                // lets only match_common set them; in another file the elements are ignored.
                case "OutlineWitdh" when isCommon: CoreConst.OUTLINE_WIDTH = XmlGetAttr_Float(element, "x"); break;
                case "OutlineThreshold" when isCommon: CoreConst.OUTLINE_THRESHOLD = XmlGetAttr_Float(element, "x"); break;
            }
        }, root => data.type = isCommon ? data.type : (MatchType)XmlGetAttr_Int(root, "type", (int)data.type));

        // Stored only after the whole text has been read, because the dictionary key is the type
        // that the root callback sets. Text that is no XML leaves the earlier data in place.
        if (isXml && isCommon)
            gameMatchData = data;
        else if (isXml)
            gameMatchDatas[data.type] = data;
    }

    void ReadTeams(XmlElement element, GameMatchData data)
    {
        foreach (var list in element.ChildNodes.OfType<XmlElement>())
        {
            // Children with other names are skipped, and the name alone decides the side of every
            // member in the list.
            if (list.Name is "Home" or "Away")
                ReadTeam(list, list.Name == "Home" ? Team.Side.eHome : Team.Side.eAway, data);
        }
    }

    void ReadTeam(XmlElement list, Team.Side side, GameMatchData data)
    {
        foreach (var element in list.ChildNodes.OfType<XmlElement>())
        {
            var member = new GameMatch.Config.TeamMember { id = XmlGetAttr_String(element, "id"), team = side };
            switch (element.Name)
            {
                case "NPC": data.npcList.Add(member); break;
                // There is one main role per match, so a later one replaces the earlier one, even
                // if it is on the other side.
                case "MainRole": data.mainRole = member; break;
                case "RemotePlayer": data.remoteList.Add(member); break;
                default:
                    // An unknown element ends the reading of this side: members before it stay,
                    // and those after it are not read.
                    Debug.LogFormat("{0}: Invalid config.", GetType().Name);
                    return;
            }
        }
    }

    /// <summary>Reads the elements under the root, which the file must start with. False when the text is no XML.</summary>
    static bool ForEachElement(
        string file, string text, Action<string> complain, Action<XmlElement> read, Action<XmlNode>? readRoot = null)
    {
        XmlNode root;
        try
        {
            root = Utils.LoadXmlConfig(file, text).FirstChild!;
        }
        catch (XmlException exception)
        {
            // Only malformed XML is handled here; other exceptions go on to the caller. The reader
            // chooses the log level through complain: an error for player files, a plain log line
            // for the court and the matches.
            complain($"{file}: {exception.Message}");
            return false;
        }
        // Runs before the elements and outside Try, so an exception from it reaches the caller of
        // this method.
        readRoot?.Invoke(root);
        // Each element gets its own Try, labelled with the file and the element name.
        foreach (var element in root.ChildNodes.OfType<XmlElement>())
            Try($"{file}, {element.Name}", () => read(element));
        return true;
    }

    public void LoadPlayGround(PlayGround ground)
    {
        ground.mHalfSize = groundData.mHalfSize;
        ground.mBasketPos = groundData.mBasketPos;
        ground.m3PointRadius = groundData.m3PointRadius;
        ground.m3PointBaseLine = groundData.m3PointBaseLine;
        ground.mSpecialHalfSize = groundData.mSpecialAreaHalfSize;
        ground.m2PointRadius = groundData.m2PointRadius;
        ground.mFreeThrowLane = groundData.mFreeThrowLane;
        ground.mCenter = groundData.mCenter;
        // The centre of the three-point line is not in the file: it is the x and z of the basket,
        // so mBasketPos has to be copied first.
        ground.v3PtCenter = ground.mBasketPos.xz;
        ground.mCornerPos1 = groundData.mCornerPos1;
        ground.mCornerPos2 = groundData.mCornerPos2;
    }

    public void LoadPlayerAttributes(Player player)
    {
        // Body types count from 1 and the array from 0: type 1 uses index 0. Type 0 gives -1 and
        // type 3 gives 2, both out of range, so the player is left unchanged and an error is
        // logged.
        var index = (int)player.m_bodyType - 1;
        if (index < 0 || index >= playerAttributes.Length)
        {
            Debug.LogErrorFormat("load player attributes failed: {0}", player.m_bodyType);
            return;
        }
        var attributes = playerAttributes[index];
        SetSpeed(PlayerMovement.Type.eRunWithoutBall, attributes.initWithOutRunSpeed);
        SetSpeed(PlayerMovement.Type.eRunWithBall, attributes.initWithRunSpeed);
        SetSpeed(PlayerMovement.Type.eRushWithoutBall, attributes.initWithOutRushSpeed);
        SetSpeed(PlayerMovement.Type.eRushWithBall, attributes.initWithRushSpeed);
        SetSpeed(PlayerMovement.Type.eDefense, attributes.initDefenseSpeed);
        SetSpeed(PlayerMovement.Type.eBackToBackRun, attributes.initBackToBackSpeed);
        player.m_speedPassBall = attributes.speedPassBall;

        foreach (var (category, clips) in attributes.animItemAttrs)
        {
            // A category without a table in GetClips is skipped without a message.
            if (GetClips(player.m_animAttributes, category) is not { } table)
                continue;
            foreach (var (name, clip) in clips)
            {
                // A clip whose name the player already has is not replaced, only reported. Loading
                // the same player again while the tables are still filled therefore logs every
                // clip.
                if (!table.TryAdd(name, clip))
                    Debug.LogErrorFormat("AnimInfo same key: {0}", name);
            }
        }

        // The turning speed is one value per body type, so it is written to each of the six
        // movements along with its own start speed.
        void SetSpeed(PlayerMovement.Type type, Number speed)
        {
            var movement = player.mMovements[(int)type].mAttr;
            movement.m_initSpeed = speed;
            movement.m_TurningSpeed = attributes.turningSpeed;
        }
    }

    /// <summary>
    /// The categories are the element names under AnimAttribute and must match exactly, including
    /// case. Some differ from the field names, such as PickBall and m_pickup. A new category needs
    /// an entry here, or its clips are read but never reach the player.
    /// </summary>
    static OrderedDictionary<string, AnimAttr>? GetClips(PlayerAnimAttribute attributes, string category) => category switch
    {
        "Dunk_Near" => attributes.m_dunkNear,
        "Dunk_Far" => attributes.m_dunkFar,
        "Layup_Near" => attributes.m_layupNear,
        "Layup_Far" => attributes.m_layupFar,
        "Rebound" => attributes.m_rebound,
        "Catch" => attributes.m_catch,
        "Block" => attributes.m_block,
        "Shoot" => attributes.m_shoot,
        "CrossOver" => attributes.m_crossOver,
        "BackToBack" => attributes.m_backToBack,
        "Interception" => attributes.m_interception,
        "PickBall" => attributes.m_pickup,
        "Pass" => attributes.m_pass,
        "FollowingDunk" => attributes.m_followingDunk,
        "AlleyoopDunk" => attributes.m_AlleyoopDunk,
        "AlleyoopPass" => attributes.m_AlleyoopPass,
        "Boxout" => attributes.m_boxout,
        "BoxoutTurnRound" => attributes.m_boxoutTurnRound,
        "ReboundingBall" => attributes.m_reboundingBall,
        "FakeAttackAndPass" => attributes.m_FakeAttackAndPass,
        "FakeShootAndLayup" => attributes.m_FakeShootAndLayup,
        "FollowingLayup" => attributes.m_followingLayup,
        "Hold" => attributes.m_hold,
        _ => null,
    };
}
