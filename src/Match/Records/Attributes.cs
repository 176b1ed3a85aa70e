namespace vesk.proto.msg.core;

/// <summary>The message that asks for the attributes of a match's roles.</summary>
public class CalAttrReq
{
    public string? dteventtime;
    public ulong battleid;
    public string? acc_id;
    public uint svrgametype;
    public uint svrmapopenrecord;
    public uint svrmapid;
    public uint svrmaptime;
    public ulong svrroundid;
    public MatchDetailData? match_data;
    public uint plat_id;
}

/// <summary>The attributes of a match's roles, as the server answers.</summary>
public class CalAttrResp
{
    public string? dteventtime;
    public ulong battleid;
    public string? clientstarttime, acc_id;
    public uint svrgametype, svrmapopenrecord, svrmapid, svrmaptime;
    public List<RoleAttr> roleattr = [];
    public string? svrroleredgraffitiattridlist, svrroleredgraffitiattrnumlist, svrrolebluegraffitiattridlist;
    public string? svrrolebluegraffitiattrnumlist, svrrolegreengraffitiattridlist, svrrolegreengraffitiattrnumlist;
    public string? svrrolegoldgraffitiattridlist, svrrolegoldgraffitiattrnumlist;
    public uint svrrolefashionattrid1, svrrolefashionattrnum1, svrrolefashionattrid2, svrrolefashionattrnum2;
    public uint svrrolefashionattrid3, svrrolefashionattrnum3, svrrolefashionattrid4, svrrolefashionattrnum4;
    public uint svrrolefashionattrid5, svrrolefashionattrnum5, svrrolefashionattrid6, svrrolefashionattrnum6;
    public uint svrrolefashionattrid7, svrrolefashionattrnum7, svrrolefashionattrid8, svrrolefashionattrnum8;
    public uint svrrolefashionattrid9, svrrolefashionattrnum9, svrrolefashionattrid10, svrrolefashionattrnum10;
    public uint svrrolefashionattrid11, svrrolefashionattrnum11, svrrolefashionattrid12, svrrolefashionattrnum12;
    public uint plat_id;
}

/// <summary>One role in a <see cref="CalAttrResp"/>: its attributes, skills and talents.</summary>
public class RoleAttr
{
    public uint svrroletype, svrroleid;
    public uint svrrolebaseattr1, svrrolebaseattr2, svrrolebaseattr3, svrrolebaseattr4, svrrolebaseattr5;
    public uint svrrolebaseattr6, svrrolebaseattr7, svrrolebaseattr8, svrrolebaseattr9;
    public uint svrrolecombatattr1, svrrolecombatattr2, svrrolecombatattr3, svrrolecombatattr4, svrrolecombatattr5;
    public uint svrrolecombatattr6, svrrolecombatattr7, svrrolecombatattr8, svrrolecombatattr9, svrrolecombatattr10;
    public uint svrroleadditionattr1, svrroleadditionattr2, svrroleadditionattr3, svrroleadditionattr4;
    public uint svrroleadditionattr5, svrroleadditionattr6, svrroleadditionattr7, svrroleadditionattr8;
    public uint svrroleadditionattr9, svrroleadditionattr10;
    public uint svrrolespecialattr1, svrrolespecialattr2, svrrolespecialattr3, svrrolespecialattr4;
    public uint svrroleskillid1, svrroleskillid2, svrroleskillid3, svrroleskillid4;
    public List<uint> svrroletalentbuffid = [];
    public uint svrroletalentskillid;
}
