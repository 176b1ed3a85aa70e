/*
 * Carries reports about a match and its players as plain data: the start, the end, a chat line and
 * a complaint. The classes have public fields but no methods, checks or references to one another,
 * so whoever fills one decides what is set and in what order. A number that is not set reads as 0
 * and a text as null, just as if that value had been put there on purpose. Four of the five
 * classes open with the same run of identity fields and share no base class, so a change to that
 * run must be made in each.
 */
namespace vesk.proto.msg.core;

/// <summary>When a match started on this machine.</summary>
public class SecMatchStart
{
    /// <summary>
    /// Text, not a time type, so the class fixes no format. Compared as text, 9:05 comes after
    /// 10:00; to order two starts, parse them or pad them to one width.
    /// </summary>
    public string? client_time;
}

/// <summary>The match's report to the watch for cheats at its start.</summary>
public class SecurityGameStart
{
    public string? gamesvrid, dteventtime, gameappid, openid;
    /// <summary>
    /// battleid is in the two match reports only; the chat line and the complaint stop at zoneid.
    /// </summary>
    public uint platid, areaid, zoneid, battleid;
    public string? clientstarttime, username;
    public uint svrviplevel, svrgametype, subsvrgametype, svrvitconsume, svrmapopenrecord, svrmapid;
    /// <summary>
    /// The one signed number in this class. A negative value fits here, but an unchecked cast to
    /// uint, the type of its neighbours, turns -1 into 4294967295.
    /// </summary>
    public int svrmaptime;
    /// <summary>
    /// The end report has this field under the same name and type. Beyond the identity fields no
    /// other is shared like that, so this is what can join the two reports of a match. A cast to
    /// uint would cut ids above 4294967295.
    /// </summary>
    public ulong svrroundid;
    /// <summary>
    /// The first role's fields carry no number; the second and third repeat them as svrrole2 and
    /// svrrole3.
    /// </summary>
    public uint svrplayerlevel, svrroletype, svrroleid;
    /// <summary>
    /// Each role has 9 base, 10 combat, 10 addition and 4 special values, 33 in all and 99 for the
    /// three roles. They are separate fields and not arrays, so each needs its own assignment, and
    /// one that is forgotten stays 0 without an error.
    /// </summary>
    public uint svrrolebaseattr1, svrrolebaseattr2, svrrolebaseattr3, svrrolebaseattr4, svrrolebaseattr5;
    public uint svrrolebaseattr6, svrrolebaseattr7, svrrolebaseattr8, svrrolebaseattr9;
    public uint svrrolecombatattr1, svrrolecombatattr2, svrrolecombatattr3, svrrolecombatattr4, svrrolecombatattr5;
    public uint svrrolecombatattr6, svrrolecombatattr7, svrrolecombatattr8, svrrolecombatattr9, svrrolecombatattr10;
    public uint svrroleadditionattr1, svrroleadditionattr2, svrroleadditionattr3, svrroleadditionattr4;
    public uint svrroleadditionattr5, svrroleadditionattr6, svrroleadditionattr7, svrroleadditionattr8;
    public uint svrroleadditionattr9, svrroleadditionattr10;
    public uint svrrolespecialattr1, svrrolespecialattr2, svrrolespecialattr3, svrrolespecialattr4;
    public uint svrroleskillid1, svrroleskillid2, svrroleskillid3, svrroleskillid4;
    /// <summary>
    /// One buff id for a role here, but a list in the end report, so the value cannot be assigned
    /// from one to the other directly.
    /// </summary>
    public uint svrroletalentbuffid, svrroletalentskillid, svrrole2type, svrrole2id;
    public uint svrrole2baseattr1, svrrole2baseattr2, svrrole2baseattr3, svrrole2baseattr4, svrrole2baseattr5;
    public uint svrrole2baseattr6, svrrole2baseattr7, svrrole2baseattr8, svrrole2baseattr9;
    public uint svrrole2combatattr1, svrrole2combatattr2, svrrole2combatattr3, svrrole2combatattr4;
    public uint svrrole2combatattr5, svrrole2combatattr6, svrrole2combatattr7, svrrole2combatattr8;
    public uint svrrole2combatattr9, svrrole2combatattr10;
    public uint svrrole2additionattr1, svrrole2additionattr2, svrrole2additionattr3, svrrole2additionattr4;
    public uint svrrole2additionattr5, svrrole2additionattr6, svrrole2additionattr7, svrrole2additionattr8;
    public uint svrrole2additionattr9, svrrole2additionattr10;
    public uint svrrole2specialattr1, svrrole2specialattr2, svrrole2specialattr3, svrrole2specialattr4;
    public uint svrrole2skillid1, svrrole2skillid2, svrrole2skillid3, svrrole2skillid4;
    public uint svrrole2talentbuffid, svrrole2talentskillid, svrrole3type, svrrole3id;
    public uint svrrole3baseattr1, svrrole3baseattr2, svrrole3baseattr3, svrrole3baseattr4, svrrole3baseattr5;
    public uint svrrole3baseattr6, svrrole3baseattr7, svrrole3baseattr8, svrrole3baseattr9;
    public uint svrrole3combatattr1, svrrole3combatattr2, svrrole3combatattr3, svrrole3combatattr4;
    public uint svrrole3combatattr5, svrrole3combatattr6, svrrole3combatattr7, svrrole3combatattr8;
    public uint svrrole3combatattr9, svrrole3combatattr10;
    public uint svrrole3additionattr1, svrrole3additionattr2, svrrole3additionattr3, svrrole3additionattr4;
    public uint svrrole3additionattr5, svrrole3additionattr6, svrrole3additionattr7, svrrole3additionattr8;
    public uint svrrole3additionattr9, svrrole3additionattr10;
    public uint svrrole3specialattr1, svrrole3specialattr2, svrrole3specialattr3, svrrole3specialattr4;
    public uint svrrole3skillid1, svrrole3skillid2, svrrole3skillid3, svrrole3skillid4;
    public uint svrrole3talentbuffid, svrrole3talentskillid;
    /// <summary>
    /// Each colour has two texts, one for ids and one for numbers. Nothing here keeps them equally
    /// long, so build both in the same pass. There is one set for the report, not one for each
    /// role.
    /// </summary>
    public string? svrroleredgraffitiattridlist, svrroleredgraffitiattrnumlist, svrrolebluegraffitiattridlist;
    public string? svrrolebluegraffitiattrnumlist, svrrolegreengraffitiattridlist, svrrolegreengraffitiattrnumlist;
    public string? svrrolegoldgraffitiattridlist, svrrolegoldgraffitiattrnumlist;
    /// <summary>
    /// Twelve pairs, joined only by the digit at the end: id 5 belongs with num 5. Set both halves
    /// together, as an id without its number reads as 0.
    /// </summary>
    public uint svrrolefashionattrid1, svrrolefashionattrnum1, svrrolefashionattrid2, svrrolefashionattrnum2;
    public uint svrrolefashionattrid3, svrrolefashionattrnum3, svrrolefashionattrid4, svrrolefashionattrnum4;
    public uint svrrolefashionattrid5, svrrolefashionattrnum5, svrrolefashionattrid6, svrrolefashionattrnum6;
    public uint svrrolefashionattrid7, svrrolefashionattrnum7, svrrolefashionattrid8, svrrolefashionattrnum8;
    public uint svrrolefashionattrid9, svrrolefashionattrnum9, svrrolefashionattrid10, svrrolefashionattrnum10;
    public uint svrrolefashionattrid11, svrrolefashionattrnum11, svrrolefashionattrid12, svrrolefashionattrnum12;
    public uint svrusermoney1, svrusermoney2, svruservit;
    /// <summary>
    /// Room for two teammates and three opponents. In a smaller match the places left over keep a
    /// null open id and role id 0, so test the open id before using the role.
    /// </summary>
    public string? svrteammateopenid1;
    public uint svrteammateroleid1;
    public string? svrteammateopenid2;
    public uint svrteammateroleid2;
    public string? svropponentopenid1;
    public uint svropponentroleid1;
    public string? svropponentopenid2;
    public uint svropponentroleid2;
    public string? svropponentopenid3;
    public uint svropponentroleid3;
}

/// <summary>The match's report to the watch for cheats at its end.</summary>
public class SecurityEndGame
{
    public string? gamesvrid, dteventtime, gameappid, openid;
    public uint platid, areaid, zoneid, battleid;
    /// <summary>
    /// Text like clientstarttime in the start report, so the length of a match cannot be had by
    /// subtracting the two without parsing them.
    /// </summary>
    public string? clientendtime, clientversion, userip;
    public uint result;
    public string? equipmenttype;
    public ulong svrroundid;
    /// <summary>
    /// From here the names begin with round where the start report has svr. A value that belongs in
    /// both must be assigned twice, as in svrrolebaseattr1 and roundrolebaseattr1.
    /// </summary>
    public uint roundmapid, roundgametype, subroundgametype, roundplayerlevel, roundroletype, roundroleid;
    public uint roundrolebaseattr1, roundrolebaseattr2, roundrolebaseattr3, roundrolebaseattr4, roundrolebaseattr5;
    public uint roundrolebaseattr6, roundrolebaseattr7, roundrolebaseattr8, roundrolebaseattr9;
    public uint roundrolecombatattr1, roundrolecombatattr2, roundrolecombatattr3, roundrolecombatattr4;
    public uint roundrolecombatattr5, roundrolecombatattr6, roundrolecombatattr7, roundrolecombatattr8;
    public uint roundrolecombatattr9, roundrolecombatattr10;
    public uint roundroleadditionattr1, roundroleadditionattr2, roundroleadditionattr3, roundroleadditionattr4;
    public uint roundroleadditionattr5, roundroleadditionattr6, roundroleadditionattr7, roundroleadditionattr8;
    public uint roundroleadditionattr9, roundroleadditionattr10;
    /// <summary>
    /// The first role goes from its addition values straight to its skills. The special values
    /// exist in this report for the second and third roles only, so a routine shared by all three
    /// cannot assume them.
    /// </summary>
    public uint roundroleskillid1, roundroleskillid2, roundroleskillid3, roundroleskillid4;
    /// <summary>
    /// Starts as an empty list, so ids can be added at once and a role without buffs needs no null
    /// test. The other two roles have their own lists; assigning one list to two of them would make
    /// an addition show in both.
    /// </summary>
    public List<uint> roundroletalentbuffid = [];
    public uint roundroletalentskillid, roundrole2type, roundrole2id;
    public uint roundrole2baseattr1, roundrole2baseattr2, roundrole2baseattr3, roundrole2baseattr4;
    public uint roundrole2baseattr5, roundrole2baseattr6, roundrole2baseattr7, roundrole2baseattr8;
    public uint roundrole2baseattr9;
    public uint roundrole2combatattr1, roundrole2combatattr2, roundrole2combatattr3, roundrole2combatattr4;
    public uint roundrole2combatattr5, roundrole2combatattr6, roundrole2combatattr7, roundrole2combatattr8;
    public uint roundrole2combatattr9, roundrole2combatattr10;
    public uint roundrole2additionattr1, roundrole2additionattr2, roundrole2additionattr3, roundrole2additionattr4;
    public uint roundrole2additionattr5, roundrole2additionattr6, roundrole2additionattr7, roundrole2additionattr8;
    public uint roundrole2additionattr9, roundrole2additionattr10;
    public uint roundrole2specialattr1, roundrole2specialattr2, roundrole2specialattr3, roundrole2specialattr4;
    public uint roundrole2skillid1, roundrole2skillid2, roundrole2skillid3, roundrole2skillid4;
    public List<uint> roundrole2talentbuffid = [];
    public uint roundrole2talentskillid, roundrole3type, roundrole3id;
    public uint roundrole3baseattr1, roundrole3baseattr2, roundrole3baseattr3, roundrole3baseattr4;
    public uint roundrole3baseattr5, roundrole3baseattr6, roundrole3baseattr7, roundrole3baseattr8;
    public uint roundrole3baseattr9;
    public uint roundrole3combatattr1, roundrole3combatattr2, roundrole3combatattr3, roundrole3combatattr4;
    public uint roundrole3combatattr5, roundrole3combatattr6, roundrole3combatattr7, roundrole3combatattr8;
    public uint roundrole3combatattr9, roundrole3combatattr10;
    public uint roundrole3additionattr1, roundrole3additionattr2, roundrole3additionattr3, roundrole3additionattr4;
    public uint roundrole3additionattr5, roundrole3additionattr6, roundrole3additionattr7, roundrole3additionattr8;
    public uint roundrole3additionattr9, roundrole3additionattr10;
    public uint roundrole3specialattr1, roundrole3specialattr2, roundrole3specialattr3, roundrole3specialattr4;
    public uint roundrole3skillid1, roundrole3skillid2, roundrole3skillid3, roundrole3skillid4;
    public List<uint> roundrole3talentbuffid = [];
    public uint roundrole3talentskillid;
    public string? roundroleredgraffitiattridlist, roundroleredgraffitiattrnumlist, roundrolebluegraffitiattridlist;
    public string? roundrolebluegraffitiattrnumlist, roundrolegreengraffitiattridlist;
    public string? roundrolegreengraffitiattrnumlist, roundrolegoldgraffitiattridlist;
    public string? roundrolegoldgraffitiattrnumlist;
    public uint roundrolefashionattrid1, roundrolefashionattrnum1, roundrolefashionattrid2;
    public uint roundrolefashionattrnum2, roundrolefashionattrid3, roundrolefashionattrnum3;
    public uint roundrolefashionattrid4, roundrolefashionattrnum4, roundrolefashionattrid5;
    public uint roundrolefashionattrnum5, roundrolefashionattrid6, roundrolefashionattrnum6;
    public uint roundrolefashionattrid7, roundrolefashionattrnum7, roundrolefashionattrid8;
    public uint roundrolefashionattrnum8, roundrolefashionattrid9, roundrolefashionattrnum9;
    public uint roundrolefashionattrid10, roundrolefashionattrnum10, roundrolefashionattrid11;
    public uint roundrolefashionattrnum11, roundrolefashionattrid12, roundrolefashionattrnum12;
    /// <summary>
    /// Own and enemy totals are unsigned. Convert them before taking a difference: unchecked, 18 -
    /// 21 as uint gives 4294967293, not -3.
    /// </summary>
    public uint roundendtype, roundtimeuse, roundrate, roundevaluatescore, roundscore, roundbound, roundassists;
    public uint roundblock, roundenemyscore, roundenemyrebound, roundenemyassists, roundenemyblock, roundgold;
    public uint rounddiamond, roundexp;
    /// <summary>
    /// The count is text too, so it must be parsed before any sum.
    /// </summary>
    public string? rounditemlist, rounditemcount;
    public uint roundusermoney1, roundusermoney2, roundvit, roundpausecount;
    /// <summary>
    /// Nothing ties these texts to roundpausecount; whoever records a pause has to keep all three
    /// in step.
    /// </summary>
    public string? roundpausetimedetail, roundpausetimeintervaldetail;
    /// <summary>
    /// Each of the four skills has its maximum before its minimum. Both are uint, so swapped
    /// assignments would compile.
    /// </summary>
    public uint roundskill1castendurancemax, roundskill1castendurancemin, roundskill2castendurancemax;
    public uint roundskill2castendurancemin, roundskill3castendurancemax, roundskill3castendurancemin;
    /// <summary>
    /// The shot figures come in fours: attempts, hits, hits under interference and hits under a
    /// block, for 2 points, 3 points, layup, dunk and hook. No rate is stored. In uint arithmetic 3
    /// hits / 4 attempts is 0, while 3 * 100 / 4 is 75; test for 0 attempts first, as integer
    /// division by 0 throws.
    /// </summary>
    public uint roundskill4castendurancemax, roundskill4castendurancemin, roundplayerscore, roundplayer2pointcount;
    public uint roundplayer2pointhitcount, roundplayer2pointinterferehitcount, roundplayer2pointblockhitcount;
    public uint roundplayer3pointcount, roundplayer3pointhitcount, roundplayer3pointinterferehitcount;
    public uint roundplayer3pointblockhitcount, roundplayerlayupcount, roundplayerlayuphitcount;
    public uint roundplayerlayupinterferehitcount, roundplayerlayupblockhitcount, roundplayerdunkcount;
    public uint roundplayerdunkhitcount, roundplayerdunkinterferehitcount, roundplayerdunkblockhitcount;
    public uint roundplayerhookcount, roundplayerhookhitcount, roundplayerhookinterferehitcount;
    /// <summary>
    /// The last name has capitals inside, unlike the rest of this class. C# tells names apart by
    /// case, so an all-lower spelling does not compile.
    /// </summary>
    public uint roundplayerhookblockhitcount, roundplayercrossovercount, roundplayercrossoverAtDefencecount;
    /// <summary>
    /// Distances here are whole numbers. A cast from a fraction drops the rest, so 2.75 becomes 2;
    /// scale before the cast if finer steps matter.
    /// </summary>
    public uint roundplayerblockcount, roundplayerblocksuccesscount, roundplayerblocksuccessdistancemax;
    public uint roundplayerblocksuccessanglecount, roundplayerblocksuccessframecount, roundplayerstealscount;
    public uint roundplayerstealssuccesscount, roundplayerstealssuccessdistancemax, roundplayerreboundcount;
    public uint roundplayerreboundsuccesscount, roundplayerreboundsuccessdistancemax;
    public uint roundplayerreboundsuccessballdistancemax, roundplayerpickupballcount;
    /// <summary>
    /// The player's height figure is named a count, while the roles' counterparts below are named
    /// maxima, so it is not simply the largest of the three.
    /// </summary>
    public uint roundplayerpickupballdistancemax, roundplayerpickupballheightcount;
    public string? roundplayerskilllist;
    /// <summary>
    /// The framemin fields start at 0, and a running minimum taken against that never rises: the
    /// smaller of 0 and 12 is 0. Take the first sample as it is and compare only from the second
    /// on.
    /// </summary>
    public uint roundplayerspeedmax, roundplayercrossoverframemin, roundplayershootframemin;
    public uint roundplayerlayupframemin, roundplayerhookframemin, roundplayerdunkframemin;
    /// <summary>
    /// These groups number the roles from 1, where the attribute groups above leave the first role
    /// without a number.
    /// </summary>
    public uint roundplayerpickupframemin, roundrole1speedmax, roundrole2speedmax, roundrole3speedmax;
    public uint roundrole1blocksuccessdistancemax, roundrole1blocksuccessanglecount;
    public uint roundrole1blocksuccessframecount, roundrole2blocksuccessdistancemax;
    public uint roundrole2blocksuccessanglecount, roundrole2blocksuccessframecount;
    public uint roundrole3blocksuccessdistancemax, roundrole3blocksuccessanglecount;
    public uint roundrole3blocksuccessframecount, roundrole1stealssuccessdistancemax;
    public uint roundrole2stealssuccessdistancemax, roundrole3stealssuccessdistancemax;
    public uint roundrole1reboundsuccessdistancemax, roundrole1reboundsuccessballdistancemax;
    /// <summary>
    /// Spelled hight in the rebound fields and height in the pickup fields; a search for one misses
    /// the other.
    /// </summary>
    public uint roundrole1reboundsuccessballhightmax, roundrole2reboundsuccessdistancemax;
    public uint roundrole2reboundsuccessballdistancemax, roundrole2reboundsuccessballhightmax;
    public uint roundrole3reboundsuccessdistancemax, roundrole3reboundsuccessballdistancemax;
    public uint roundrole3reboundsuccessballhightmax, roundrole1pickupballdistancemax;
    public uint roundrole1pickupballheightmax, roundrole2pickupballdistancemax, roundrole2pickupballheightmax;
    public uint roundrole3pickupballdistancemax, roundrole3pickupballheightmax;
    /// <summary>
    /// Ten texts for each role: a list and its numbers for the talent, then for each of four
    /// skills. As with the graffiti, the two halves of a pair must be built in the same order to
    /// match.
    /// </summary>
    public string? roundrole1talentattrlist, roundrole1talentattrnum, roundrole1skill1attrlist;
    public string? roundrole1skill1attrnum, roundrole1skill2attrlist, roundrole1skill2attrnum;
    public string? roundrole1skill3attrlist, roundrole1skill3attrnum, roundrole1skill4attrlist;
    public string? roundrole1skill4attrnum, roundrole2talentattrlist, roundrole2talentattrnum;
    public string? roundrole2skill1attrlist, roundrole2skill1attrnum, roundrole2skill2attrlist;
    public string? roundrole2skill2attrnum, roundrole2skill3attrlist, roundrole2skill3attrnum;
    public string? roundrole2skill4attrlist, roundrole2skill4attrnum, roundrole3talentattrlist;
    public string? roundrole3talentattrnum, roundrole3skill1attrlist, roundrole3skill1attrnum;
    public string? roundrole3skill2attrlist, roundrole3skill2attrnum, roundrole3skill3attrlist;
    /// <summary>
    /// roundplayerishanghp is text, as is the field after it, so neither can be tested as a number
    /// or a bool; null means only that nothing was set.
    /// </summary>
    public string? roundrole3skill3attrnum, roundrole3skill4attrlist, roundrole3skill4attrnum, roundplayerishanghp;
    public string? roundplayerismanaged;
}

/// <summary>A chat line as it is reported to the server.</summary>
public class Securitytalkflow
{
    /// <summary>
    /// One object holds one chat line. Unlike the match reports it has no battle or round id, so a
    /// line can be tied to a match only by player and time.
    /// </summary>
    public string? gamesvrid;
    public string? dteventtime;
    public string? gameappid;
    public string? openid;
    public uint platid;
    public uint areaid;
    public uint zoneid;
    public string? rolename;
    public uint rolelevel;
    public uint rolebattlepoint;
    public string? userip;
    public string? usersociatyid;
    /// <summary>
    /// Stays null unless set, so a reader must allow for a line without a single receiver.
    /// </summary>
    public string? receiveropenid;
    /// <summary>
    /// A plain number whose 0 is also the value of a field not set. The class does not tie it to
    /// the texts below, so check each of them for null whatever the type.
    /// </summary>
    public uint chattype;
    public string? titlecontents;
    public string? chatcontents;
    public string? picurl;
    /// <summary>
    /// The only signed number in this class.
    /// </summary>
    public int optype;
}

/// <summary>A player's complaint about another, as the server is told it after a match.</summary>
public class SecReportFlow
{
    public string? gamesvrid, dteventtime, gameappid, openid;
    public uint platid, areaid, zoneid;
    /// <summary>
    /// roundid is text here but svrroundid in the match reports is a ulong; convert one of them
    /// before comparing.
    /// </summary>
    public string? roundid, reporterid, reporteropenid;
    /// <summary>
    /// Reporter and reported have the same six fields with the same types. The compiler cannot
    /// notice if the two sides are swapped, which would turn the complaint against the one who made
    /// it.
    /// </summary>
    public uint reporterareaid, reporterpartitionid, reporterplatid;
    public string? reportername, reportedid, reportedopenid;
    public uint reportedareaid, reportedpartitionid, reportedplatid;
    public string? reportedname;
    public uint reportScence;
    public string? description, chatcontent;
    /// <summary>
    /// Seven separate numbers, so several reasons can be given at once. A new object has all at 0,
    /// and an eighth reason would need a new field as well as code to set it.
    /// </summary>
    public uint reason0, reason1, reason2, reason3, reason4, reason5, reason6;
    /// <summary>
    /// A number, unlike the text roundplayerishanghp in the end report, so the two cannot be
    /// compared directly.
    /// </summary>
    public uint ishangup;
}
