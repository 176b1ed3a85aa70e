namespace Courtlark.Client.Tests;

/// <summary>What the client asks of outside services while it is in the hall.</summary>
public sealed class OutsideServiceTests : KeyboardTest
{
    const string SENT = "Log: ADManager ShowVideoCoroutine: ViewAdertFinishReq sent successfully";

    static ADManager Adverts => ADManager.Instance;

    [Fact]
    public void Each_sign_in_and_each_payment_is_checked_once()
    {
        EnterHall();
        var payments = PaymentManager.Instance;
        StepUntil(() => !payments.payedFlag);
        payments.OnPaySuccess(0);
        Assert.Contains("Warning: PayedFlag Flase Return", Lines);
        payments.RegisterPay();
        payments.Pay(1, null);
        Assert.True(payments.payedFlag);
        StepUntil(() => !payments.payedFlag);
        Assert.Equal(2, Lines.Count(line => line == "Log: HandlerOnPayResult"));
    }

    [Fact]
    public void The_voice_state_is_reported_when_it_changes_and_the_table_goes_with_the_room()
    {
        EnterHall();
        BrivoVoiceManager.OnJoinRoomComplete(4);
        StepUntil(() => BrivoVoiceManager.CloudVoiceStates != null);
        foreach (var isOn in (bool[])[true, true, false])
            BrivoVoiceManager.MicEnable = isOn;
        BrivoVoiceManager.OnQuitRoomComplete(4);
        Assert.Null(BrivoVoiceManager.CloudVoiceStates);
        Assert.Equal(4, Lines.Count(line => line.Contains("SendMsg with MessageID: 37152")));

        MainPlayer.Instance.AccountID = "10";
        Assert.Equal("10", BrivoVoiceManager.SyncReq.state!.accid);
    }

    [Fact]
    public void A_desktop_has_no_video_and_the_offer_can_be_declined()
    {
        const string OFFER = "UIAdvertisementRank(Clone)";
        EnterHall();
        UIManager.Instance!.CreateUI("Prefab/GUI/UIAdvertisementRank", null, ResourceTag.etUIChallengeResult);
        Await(OFFER);
        Press(Key.Return);
        Await("PopupMessage");
        Assert.Equal("There's no video to show right now.", TextOf("PopupMessage/Window/Message"));
        Press(Key.Return);
        Await(OFFER);
        Press(Key.Escape);
        StepUntil(() => Scenes.Find(OFFER) == null);
        Assert.False(Adverts.isClickADCurMatch);
        Assert.DoesNotContain(Lines, line => line.Contains(".lua:") || line == SENT);
    }

    [Fact]
    public void Only_a_watched_video_or_a_coin_is_reported()
    {
        using var native = new RecordingNativeSide { Results = { ["IsReady"] = true }, Granted = { HalvexSDK.PermissionUtils.READ_PHONE_STATE } };
        EnterHall();
        Adverts.InitADSDK();
        var listener = (Action<RewardedVideoEvent>)native.Calls.Single(call => call.Method == "Listen").Arguments[0]!;
        List<int> startedOn = [];

        Assert.Equal(0, Reports(coin: 0, RewardedVideoStep.VideoStart, RewardedVideoStep.VideoStart, RewardedVideoStep.Close));
        Assert.Equal([Environment.CurrentManagedThreadId], startedOn);
        Assert.Equal(0, Reports(coin: 0, RewardedVideoStep.Reward, RewardedVideoStep.PlayFail, RewardedVideoStep.Close));
        Assert.Equal(1, Reports(coin: 0, RewardedVideoStep.VideoEnd, RewardedVideoStep.Reward, RewardedVideoStep.Close));
        Assert.Equal(2, Reports(coin: 1));
        Assert.Equal(3, native.Calls.Count(call => call.Method == "Show"));

        int Reports(int coin, params RewardedVideoStep[] steps)
        {
            Adverts.ShowVideo(3, 0, "", coin, 0, () => startedOn.Add(Environment.CurrentManagedThreadId));
            var library = new Thread(() => Array.ForEach(steps, step => listener(new(step, ""))));
            library.Start();
            Assert.True(library.Join(TimeSpan.FromMinutes(1)));
            Step(20);
            return Lines.Count(line => line == SENT);
        }
    }

    [Fact]
    public void The_data_service_is_asked_with_an_escaped_token_that_is_not_logged()
    {
        using var service = new ScriptedAccountService();
        EnterHall();
        GameSystem.Instance.PlatformPrivilegeConfig.GetPlatformLinkDataByID(8)!.Link = $"{service.Access.Url}/dot";
        (LoginManager.Instance.open_id, LoginManager.Instance.accessToken) = ("7", "t0ken&=");
        var query = $"auth_openid=7&access_token=t0ken%26%3D&roleid={MainPlayer.Instance.AccountID}&worldid={PaymentManager.Instance.ZoneId}&area=1&platform=1";
        foreach (var (reply, isDue) in ((string, bool)[])[("""{"code":200,"data":true}""", true), ("""{"code":"500","msg":"No."}""", false), ("<", false)])
        {
            service.Replies[$"/dot?acctype=tolo&{query}"] = reply;
            bool? answer = null;
            PlatformPrivilegeManager.RequestDataMore(result => answer = result);
            StepUntil(() => answer != null);
            Assert.Equal(isDue, answer);
        }
        Assert.DoesNotContain(Lines, line => line.Contains("t0ken"));
    }

    [Fact]
    public void An_upload_needs_a_file_an_account_and_the_storage_library()
    {
        EnterHall();
        var file = Path.Combine(App.PackagedFolder, "HalvexSDKVersion.txt");
        var storage = new NewKelpManager { Config = new() { AppID = "12", BucketName = "Traces", SecrectKey = "s3cret" } };
        Assert.False(NewKelpNativeApiManager.Instance.UploadFile(file, "remote"));
        Assert.False(storage.UploadFile(file, "remote"));
        using var native = new RecordingNativeSide();
        Assert.False(storage.UploadFile($"{file}.none", "remote"));
        Assert.True(storage.UploadFile(file, "remote"));
        storage.DownloadFile("remote", "folder", "name");
        Assert.Equal(["traces-12", "Traces-12"], native.Calls.Where(call => call.Method.EndsWith("Object")).Select(call => call.Arguments[0]));
        Assert.False(KelpManager.UploadFile(file, "remote"));
        Assert.DoesNotContain(Lines, line => line.Contains("s3cret"));
    }
}
