namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public LuaTable? DirectPurchaseDataTable; // direct-purchase items
    public LuaTable? SpeedUpDataTable; // ids of the new-player skill purchase limit
    public LuaTable? AdBlindBoxTable; // advertised blind boxes
    public uint AdBlindBoxTakeNum; // blind boxes taken
    public uint AdNoDecStar; // current odds of the no-star-loss advert record
    public LuaTable? AdRookieBox; // rookie boxes viewed
    public bool AdRookieBoxBigAward; // rookie big award taken
    public uint AdChangeNameCount; // name changes earned by adverts
    public AdMultipleBagInfo? AdMultipleBagInfo; // multiple-bag advert record
    public Competition? SeasonAddPointsInfo; // season bonus-points record
    public uint AdDialBoxMultiple; // dial box multiplier
    public uint AdDialBoxRemainTimes; // dial box turns left
    public uint AdDialBoxTotalTimes; // dial box turns in total
    public uint ActivityGoldenId;
    public uint ActivityGoldenRemainTimes; // golden activity tries left
    public uint ActivityGoldenTotalTimes; // golden activity tries taken
    public uint ActivityGoldenIsTakeBigAward; // golden activity big award taken
    public LuaTable? ActivityGoldenTakeGoldenRewards; // golden rewards taken
    public uint TrialsActivityTId;
    public uint TrialsActivityPoint;
    public uint TrialsActivityTotalPoint;
    public uint TrialsActivityBigGift; // trials big gift state
    public uint TrialsActivityRefreshTimes; // trials refresh count
    public LuaTable? TrialsActivityGift;
    public uint ExamAnswerId; // quiz: current answer id
    public uint ExamAnswerTimes; // quiz: answers given
    public uint ExamAnswerSuccessTimes; // quiz: correct answers
    public uint ExamToTalSuccessTimes; // quiz: correct answers in total
    public uint ExamRemainAnswerTimes; // quiz: answers left
    public LuaTable? ExamTakeAwardIds; // quiz awards taken
    public LuaTable? ExamAnswerIds; // quiz answer ids
    public uint ShareAwardStatus; // share award status of the mini-program record
    public LuaTable? _fansTable; // fans (partners) in script form
    public vesk.proto.msg.EnergyChallengeData? EnergyChallengeData;
    public WheelActivityNewly? WheelActivityNewlyData;
    public bool AdSceneDeadlineStore; // advert-scene deadline store switch

    public LuaTable? FansTable { get => _fansTable; set => _fansTable = value; }
}
