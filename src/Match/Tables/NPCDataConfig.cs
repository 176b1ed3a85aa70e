namespace Courtlark.Match;

/// <summary>Attributes by which ranked computer players of a position and level are measured.</summary>
public sealed class NPCproperty
{
    public uint position;
    public uint level;
    public AttrData attrs = new();
}

public sealed class PropertyModify
{
    public uint basic;
    public float hedging;
}

/// <summary>The computer players, from id 10000 on. Looks and talents come from the playable role that their shape names.</summary>
public sealed class NPCDataConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, NPCConfig> NPCDatas = [];
    public readonly OrderedDictionary<uint, AttrData> attrs = [];
    public readonly List<NPCproperty> TourNpcs = [];
    public readonly OrderedDictionary<uint, List<PropertyModify>> NPCmodify = [];

    public NPCConfig? GetConfigData(uint npc_id)
    {
        CheckState();
        if (NPCDatas.TryGetValue(npc_id, out var npc))
            return npc;
        Debug.LogErrorFormat("【配置问题】 没有找到 ID={0} ， 配置文件[{1}]", npc_id, "NPC");
        return null;
    }

    public AttrData? GetNPCAttrData(uint npc_id)
    {
        CheckState();
        return attrs.Find(npc_id, "【配置问题】没有NPCID ：{0}对应数据,配置文件[NPC]");
    }

    public uint GetShapeID(uint npc_id) => GetConfigData(npc_id)?.shape ?? 0;

    public string GetName(uint npc_id) => GetConfigData(npc_id)?.name ?? "";

    public string GetIcon(uint npc_id) => GetConfigData(npc_id)?.icon ?? "";

    /// <summary>Whether a computer player may go by that name.</summary>
    public bool ExistNPC(string name) => false;

    public AttrData GetQualifyingNPCAttrData(uint role_id, uint level) => new();
}
