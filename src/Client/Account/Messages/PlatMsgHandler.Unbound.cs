/*
 * Takes raw packs and deserializes them itself: some handlers store a part of the message in the
 * account, others only write to the log or do nothing. An id that is registered after the
 * constructor has run isn't in the set of the client's own messages, so during a sign-in its packs
 * wait until HandOver.
 */
namespace Courtlark.Client;

/// <summary>Messages of the platform server: handlers that none is bound to from the start; whoever needs one registers it.</summary>
public sealed partial class PlatMsgHandler
{
    public void AddNewChapterHandler(Pack pack)
    {
        // A message without a chapter is passed over without a log entry.
        if (pack.Deserialize<AddNewChapter>().chapter is { } chapter)
            Account.AddChaptersData(chapter);
    }

    public void StartSectionMatchRespHandle(Pack pack)
    {
        Log.Info("---------------------StartSectionRespHandle");
        // Comes before the result is read, so the mask also goes away after a refusal.
        CommonFunction.HideWaitMask();
        var result = pack.Deserialize<StartSectionMatchResp>().result;
        // IsRefused has already told the player; this only adds the log entry.
        if (IsRefused(result))
            Log.Info($"Error -- StartSectionMatchResp returns error: {result}");
    }

    public void UpdateActivityInfoHandler(Pack pack) => Account.activityInfo = pack.Deserialize<UpdateActivityInfo>().info;
    public void UpdatePiggyBankActivityInfo(Pack pack) => Account.piggyBankActivityInfo = pack.Deserialize<UpdatePiggyBankActivityInfo>().info;

    public void GetChapterStarAwardRespHandle(Pack pack) => Log.Info("---------------------GetChapterStarAwardRespHandle");
    public void TrainingUpConfirmRespHandler(Pack pack) => Log.Info("-----TrainingUpConfirmResp");
    public void TattooOperationRespHandler(Pack pack) => Log.Info("-----TattooOperationResp");
    public void ImproveQualityRespHandler(Pack pack) { }
    public void OpenTrainingHandler(Pack pack) { }
    public void OpenStoreRespHandler(Pack pack) { }
    public void FriendOperationResp(Pack pack) { }
}
