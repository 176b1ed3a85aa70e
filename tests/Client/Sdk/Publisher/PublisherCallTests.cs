using Tovik;

namespace Courtlark.Client.Tests;

/// <summary>What the publisher's operations ask of the native side, and what its answers become.</summary>
public sealed class PublisherCallTests : ClientTest
{
    readonly RecordingNativeSide native = new();
    readonly ITovik publisher = RNPlatformAndroid.Create();

    public override void Dispose()
    {
        native.Dispose();
        base.Dispose();
    }

    string LastCall => $"{native.Calls[^1].Target}.{native.Calls[^1].Method}({string.Join('|', native.Calls[^1].Arguments)})";

    [Fact]
    public void Arguments_reach_the_native_side_in_its_order_and_its_types()
    {
        (Action Call, string Seen)[] cases =
        [
            (() => publisher.RNLogin(ePlatform.ePlatform_Pim), "currentActivity.TOVIKLogin(2)"),
            (() => publisher.RNSendToPim(ePimScene.PimScene_Zone, "title", "desc", "url", "image", 5), "currentActivity.ShareUrlToPim(1|url|title|desc|image)"),
            (() => publisher.RNSendToToloWithUrl(0, "t", "d", "u", "tag", [1], 1, "ext"), "currentActivity.ShareUrlToTolo(0|t|d|u|tag|System.Byte[]|ext)"),
            (() => publisher.RNQueryPimGroupInfo("union", "zone"), "currentActivity.QueryPimGroupInfo(union)"),
            (() => publisher.RNOpenUrl("page"), "currentActivity.OpenUrlWithScreenDir(page|2)"),
            (() => publisher.RNSwitchUser(true), "currentActivity.TOVIKSwitch(True)"),
            (() => publisher.RNEnableCrashReport(true, false), "TovikAdapter.EnableCrashReport(1|0)"),
            (() => publisher.RNReportEvent("goal", new() { ["b"] = "1", ["a"] = "2" }, true), """TovikAdapter.ReportEvent(goal|{"b":"1","a":"2"}|1)"""),
            (() => publisher.RNSendToPimWithRichPhoto("none", []), "TovikAdapter.SendToPimWithRichPhoto(none|[])"),
            (() => publisher.Pay(7, "o", "k", "s", "sk", "pf", "pk", 3, false, 2, "item"), "currentActivity.Pay(7&o&k&s&sk&pf&pk&3&False&2&item|True)"),
            (() => publisher.InitPay("o", "k", "s", "sk", null, "pk", 2), "currentActivity.InitPay(o&k&s&sk&&pk&2)"),
            (() => publisher.PayGoods("o", "secret", "s", "t", 2, "pf", "secret", "u"), "currentActivity.PayGoods(o&secret&s&t&2&pf&secret&u)"),
            (QBGamepadManager.ConnectGamepad, "currentActivity.ConnectGamepad()"),
        ];
        Assert.All(cases, one =>
        {
            one.Call();
            Assert.Equal(one.Seen, LastCall);
        });
        Assert.DoesNotContain(Lines, line => line.Contains("secret"));
    }

    [Fact]
    public void Every_operation_has_a_route_and_a_result_without_an_answer()
    {
        var operations = typeof(ITovik).GetMethods().Where(method => method.IsAbstract).ToList();
        var refused = operations.Count(method => Record.Exception(() => method.Invoke(publisher, new object?[method.GetParameters().Length])) switch
        {
            null => false,
            { InnerException: NotImplementedException } => true,
            var error => throw error,
        });
        Assert.Equal(12, refused);
    }

    [Fact]
    public void Answers_become_results()
    {
        Assert.Equal(eFlag.eFlag_Error, publisher.RNGetLoginRecord().flag);
        Assert.Empty(publisher.RNGetNoticeData("hall"));
        Assert.True(publisher.RNQueryPimMyInfo());

        native.Results["GetChannelId"] = native.Results["TOVIKLogout"] = new MissingMethodException();
        native.Results["CheckApiSupport"] = 7;
        native.Results["SetLocalPush"] = 9L;
        native.Results["GetNoticeData"] = """{"_notice_list":[{"_msg_title":"Cup","picArray":[{"screenDir":2}]}]}""";
        Assert.Equal(("0", "0"), (publisher.RNGetChannelId(), publisher.RNGetRegisterChannelId()));
        Assert.Throws<MissingMethodException>(() => publisher.RNLogout());
        Assert.True(publisher.RNCheckApiSupport(0));
        Assert.Equal(0, publisher.RNAddLocalNotification("soon"));
        Assert.Equal("Cup", Assert.Single(publisher.RNGetNoticeData("hall")).msg_title);
    }

    [Fact]
    public void Records_are_read_by_either_name_and_keep_their_secrets()
    {
        var login = LoginRet.ParseJson("""{"_flag":0,"platform":4,"_open_id":"me","pf_key":"secret","token":[{"type":7},{"_type":1,"_value":"secret"}]}""");
        Assert.Equal((0, "me", "secret"), (login.flag, login.open_id, login.GetAccessToken()));
        Assert.EndsWith("platform: 4\nerrorType:\nexpiration:0\neToken_Pim_Access:\nexpiration:0", login.ToLog());
        Assert.Equal(("me", ""), (CardRet.ParseJson("""{"_open_Id":"me"}""").open_id, CardRet.ParseJson("""{"_open_id":"me"}""").open_id));
        Assert.Equal("secret", WakeupRet.ParseJson("""{"extInfo":[{"key":"atoken","value":"secret"}]}""").extInfo[0].value);
        Assert.All((string[])["", "{", "null", """{"flag":"0"}""", "{\"flag\":0,\"desc\":\"half a sign: \ud83c\"}"], json => Assert.Equal(eFlag.eFlag_Error, LoginRet.ParseJson(json).flag));
        var partial = LoginRet.ParseJson("""{"flag":0,"_pf":null,"token":null,"open_id":"me"}""");
        Assert.Equal((eFlag.eFlag_Succ, "", "me", ""), (partial.flag, partial.pf, partial.open_id, partial.GetAccessToken()));
        Assert.Empty(NoticeInfo.ParseJson("""{"_notice_list":{}}"""));
        Assert.Equal("Cup", Assert.Single(NoticeInfo.ParseJson("""{"_notice_list":[{"msg_title":"Cup","list":[]}]}""")).msg_title);
        Assert.DoesNotContain(Lines.Append(login.ToLog()), line => line.Contains("secret"));
    }

    [Fact]
    public void Native_code_reaches_only_the_callbacks_and_hears_of_no_failure()
    {
        List<string> heard = [];
        TovikEvent.Instance.NearbyEvent += ret => heard.Add($"near {ret.flag}");
        TovikEvent.Instance.LoginEvent += _ => throw new InvalidOperationException("a subscriber fails");
        TovikEvent.Instance.CrashReportMessageEvent += () => "last words";
        SDKManager.SDKUpdateManager.Instance.Init();
        SDKManager.SDKUpdateManager.Instance.OnDownloadAppProgressEvent = (received, total) => heard.Add($"{received} of {total}");
        string[] silent =
        [
            "no JSON", "[]", "{}", """{"TovikMethod":"MessageConsumer"}""", """{"TovikMethod":"Destroy"}""", """{"TovikMethod":"OnLoginNotify"}""",
            """{"TovikMethod":"OnLocationNotify","flag":0}""", """{"TovikMethod":"OnDownloadAppProgressChanged","receiveDataLen":1}""",
            """{"TovikMethod":"OnDownloadAppProgressChanged","receiveDataLen":1,"totalDataLen":5000000000}""",
        ];
        Assert.All(silent, json => Assert.Equal("", MessageCenter.MessageConsumer(json)));
        Assert.Equal("last words", MessageCenter.MessageConsumer("""{"TovikMethod":"OnCrashExtMessageNotify"}"""));
        Assert.Equal(["near 0", "1 of 5000000000"], heard);
    }

    [Fact]
    public void The_gamepad_reports_by_messages_to_the_bridge()
    {
        publisher.Init();
        foreach (var (method, text) in ((string, string)[])[("Connect", "1"), ("ButtonChanged", "12,1"), ("ButtonChanged", "3"), ("AxisChanged", "29,0.5,-1"), ("AxisChanged", "30,1,1")])
            NativeSide.Answer("TOVIKCallbackBridge", $"OnQBGamepad{method}", text);
        Assert.Equal((true, QBGamepadManager.KeyCode.DPAD_UP, 0.5f, -1f), (QBGamepadManager.IsConnect, QBGamepadManager.Code, QBGamepadManager.AxisX, QBGamepadManager.AxisY));
        NativeSide.Answer("TOVIKCallbackBridge", "OnQBGamepadConnect", "true");
        Assert.Equal((false, 0f), (QBGamepadManager.IsConnect, QBGamepadManager.AxisX));
    }

    [Fact]
    public void Canned_results_follow_the_developer_s_file()
    {
        CallbackStates.file = Path.Combine(App.DataFolder, "CallbackSettings.txt");
        Assert.Null(CallbackStates.Load());
        Assert.True(new CallbackStates { loginState = "eFlag_Pim_UserCancel", shareState = "eFlag_Unknown" }.Update());
        var canned = new DataGenerator();
        Assert.Equal((1001, 0, 0, 2002), (canned.LoginData.flag, canned.ShareData.flag, canned.CardData.flag, canned.GroupData.flag));
        Assert.Equal(32, canned.nearbyData.persons!.Count);
    }

    [Fact]
    public void The_launcher_is_called_only_when_its_class_is_bound()
    {
        publisher.LauncherStart();
        Assert.Empty(native.Calls);
        PellixSdk.getInstance().JavaClass = new("Launcher");
        publisher.LauncherStart();
        PellixSdk.getInstance().JavaClass = null;
        Assert.Equal("Launcher.start(16|16)", LastCall);
    }
}
