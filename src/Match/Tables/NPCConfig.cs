namespace vesk.proto.config.core;

/// <summary>A row of NPC: a computer player. Messages can carry it, too.</summary>
public class NPCConfig
{
    public uint npc_id;
    public string? name;
    public uint roleid;
    public string? icon;
    public uint level;
    public uint quality;
    public uint position;
    public uint shape;
    public uint aiid;
    public List<uint> skills = [];
    public AttrValueConfig? attrs;
    public uint talent;
}

/// <summary>The attributes of a computer player, as messages have them.</summary>
public class AttrValueConfig
{
    public uint shoot_near, shoot_middle, shoot_far, dunk_near, dunk_middle, layup_near, layup_middle, pass;
    public uint control, steal, block, rebound, strength, speed, ph, anti_shoot_near, anti_shoot_middle;
    public uint anti_shoot_far, anti_dunk_near, anti_dunk_middle, anti_layup_near, anti_layup_middle, disturb;
    public uint bodythrowcatch_distance, bodythrowcatch_prob;
}
