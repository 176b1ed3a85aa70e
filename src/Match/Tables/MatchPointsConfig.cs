using System.Xml;

namespace Courtlark.Match;

/// <summary>Places on the court: where players, balls and zones start in each mode.</summary>
public sealed class MatchPointsConfig : ConfigBase
{
    public sealed class PointData
    {
        public Transform transform = Middle;
    }

    public sealed class SidesData
    {
        public List<Transform> defenses_transform = [];
        public List<Transform> offenses_transform = [];
    }

    public sealed class BlockStormPosData
    {
        public List<Transform> npc_transforms = [];
    }

    public sealed class PairData
    {
        public Transform npc_transform = Middle;
        public Transform mainRole_transform = Middle;
    }

    public sealed class GrabZonePosData
    {
        public List<Transform> balls_transform = [];
        public Transform npc_transform = Middle;
        public Transform mainRole_transform = Middle;
        public List<Transform> zones_transform = [];
    }

    public sealed class PractiseMovePosData
    {
        public Transform npc1_transform = Middle;
        public Transform npc2_transform = Middle;
        public Transform mainRole1_transform = Middle;
        public Transform mainRole2_transform = Middle;
        public Transform ball_transform = Middle;
        public Transform move1_transform = Middle;
        public Transform move2_transform = Middle;
    }

    public sealed class ReboundStormPosData
    {
        public List<Transform> shoots_transform = [];
        public Transform mainRole_transform = Middle;
        public Transform npc_transform = Middle;
    }

    public sealed class TwoDefenderPosData
    {
        public Transform attacker_transform = Middle;
        public Transform defense0_transform = Middle;
        public Transform defense1_transform = Middle;
    }

    /// <summary>The spots from which a shot counts four.</summary>
    public sealed class Point4PosData
    {
        /// <summary>Seconds left in the match from which they show.</summary>
        public uint showTime;

        public Number radius;

        /// <summary>How many show, by league.</summary>
        public Dictionary<uint, uint> matchType = [];

        public List<transformInfo> point4_transform = [];
    }

    public sealed class transformInfo
    {
        public Transform pos = null!;

        /// <summary>Of each kind one spot shows at most.</summary>
        public uint posType;
    }

    /// <summary>Stands in for a place whose file is missing or broken, which the registry reports.</summary>
    internal static Transform Middle => new() { rotation = Quaternion.identity };

    public readonly PointData ThreePTCenter = new();
    public readonly SidesData BeginPos = new();
    public readonly BlockStormPosData BlockStormPos = new();
    public readonly PointData FreeThrowCenter = new();
    public readonly PairData GrabPointPos = new();
    public readonly GrabZonePosData GrabZonePos = new();
    public readonly PairData MassBallPos = new();
    public readonly PractiseMovePosData PractiseMovePos = new();
    public readonly ReboundStormPosData ReboundStormPos = new();
    public readonly SidesData TipOffPos = new();
    public readonly TwoDefenderPosData TwoDefenderPos = new();
    public readonly SidesData PartnerPos = new();
    public readonly Point4PosData Point4Pos = new();

    public MatchPointsConfig()
    {
        Register("ThreePTCenter", root => ThreePTCenter.transform = Read(root));
        Register("BeginPos", root => ReadSides(root, BeginPos));
        Register("BlockStorm_Pos", root => ReadList(root, BlockStormPos.npc_transforms));
        Register("FreeThrowCenter", root => FreeThrowCenter.transform = Read(root));
        Register("GrabPoint_Pos", root => ReadPair(root, GrabPointPos));
        Register("GrabZone_Pos", root =>
        {
            ReadList(root.GetChild("BallNode"), GrabZonePos.balls_transform);
            ReadList(root.GetChild("ZoneNode"), GrabZonePos.zones_transform);
            GrabZonePos.mainRole_transform = Read(root.GetChild("MainRole"));
            GrabZonePos.npc_transform = Read(root.GetChild("NPC"));
        });
        Register("MassBall_Pos", root => ReadPair(root, MassBallPos));
        Register("PractiseMove_Pos", root =>
        {
            PractiseMovePos.ball_transform = Read(root.GetChild("Ball"));
            PractiseMovePos.npc1_transform = Read(root.GetChild("NPC1"));
            PractiseMovePos.npc2_transform = Read(root.GetChild("NPC2"));
            PractiseMovePos.mainRole1_transform = Read(root.GetChild("MainRole1"));
            PractiseMovePos.mainRole2_transform = Read(root.GetChild("MainRole2"));
            PractiseMovePos.move1_transform = Read(root.GetChild("move1"));
            PractiseMovePos.move2_transform = Read(root.GetChild("move2"));
        });
        Register("ReboundStorm_Pos", root =>
        {
            ReboundStormPos.npc_transform = Read(root.GetChild("NPC"));
            ReboundStormPos.mainRole_transform = Read(root.GetChild("MainRole"));
            ReadList(root.GetChild("ShootNode"), ReboundStormPos.shoots_transform);
        });
        Register("TipOffPos", root => ReadSides(root, TipOffPos));
        Register("TwoDefender_Pos", root =>
        {
            TwoDefenderPos.attacker_transform = Read(root.GetChild("Attacker"));
            TwoDefenderPos.defense0_transform = Read(root.GetChild("Defender0"));
            TwoDefenderPos.defense1_transform = Read(root.GetChild("Defender1"));
        });
        Register("PartnerPos", root => ReadSides(root, PartnerPos));
        Register("4PointPos", ReadPoint4);
    }

    void Register(string file, Action<XmlElement> read) => RegisterXml(file, document => read(document.DocumentElement!));

    static Transform Read(XmlNode element) => new()
    {
        position = Vector3.Parse(element.GetChild("Point").InnerText),
        rotation = Quaternion.Parse(element.GetChild("Rotation").InnerText),
    };

    static void ReadList(XmlElement element, List<Transform> list)
    {
        foreach (var place in element.ChildNodes.OfType<XmlElement>())
            list.Add(Read(place));
    }

    static void ReadSides(XmlElement root, SidesData sides)
    {
        ReadList(root.GetChild("DefenseNode"), sides.defenses_transform);
        ReadList(root.GetChild("OffenseNode"), sides.offenses_transform);
    }

    static void ReadPair(XmlElement root, PairData pair)
    {
        pair.npc_transform = Read(root.GetChild("NPC"));
        pair.mainRole_transform = Read(root.GetChild("MainRole"));
    }

    void ReadPoint4(XmlElement root)
    {
        Point4Pos.showTime = uint.Parse(root.GetChild("TimeNode").GetChild("ShowPointTime").InnerText);
        Point4Pos.radius = uint.Parse(root.GetChild("RadiusNode").GetChild("Radius").InnerText);
        foreach (var pair in root.GetChild("MatchTypeNode").GetChild("MatchType").InnerText.Split('|'))
        {
            var halves = pair.Split(':');
            Point4Pos.matchType[uint.Parse(halves[0])] = uint.Parse(halves[1]);
        }
        foreach (var spot in root.GetChild("PosNode").ChildNodes.OfType<XmlElement>())
        {
            Point4Pos.point4_transform.Add(new()
            {
                pos = new() { position = Vector3.Parse(spot.GetChild("Point").InnerText) },
                posType = uint.Parse(spot.GetChild("PosType").InnerText),
            });
        }
    }
}
