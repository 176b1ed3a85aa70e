using static Tovik.eFlag;

namespace Tovik;

/// <summary>Canned results of the publisher's services, for trials without a device. <see cref="CallbackStates"/> chooses between success and failure.</summary>
public sealed class DataGenerator : Singleton<DataGenerator>
{
    const int PIM = (int)ePlatform.ePlatform_Pim;
    const string OPEN_ID = "test_open_id", NO_LOCATION = "location service is closed!";
    const long EXPIRY = 4102444800;

    public readonly LoginRet loginSucc = new()
    {
        flag = eFlag_Succ,
        platform = PIM,
        open_id = OPEN_ID,
        pf = "test_pf",
        pf_key = "test_pf_key",
        token = [new() { type = eTokenType.eToken_Pim_Access, value = "test_access", expiration = EXPIRY }, new() { type = eTokenType.eToken_Pim_Pay, value = "test_pay", expiration = EXPIRY }],
    };

    public readonly LoginRet loginFail = new() { desc = "Login fail", platform = PIM, open_id = OPEN_ID };
    public readonly RealNameAuthRet authSucc = new() { flag = eFlag_Succ, desc = "实名认证成功", platform = PIM };
    public readonly RealNameAuthRet authFail = new() { desc = "实名认证失败", platform = PIM, errorCode = RealNameAuthErrCode.eErrCode_InvalidIDCard };
    public readonly ShareRet shareSucc = new() { flag = eFlag_Succ, desc = "Share success", platform = PIM, extInfo = "test" };
    public readonly ShareRet shareFail = new() { desc = "Share fail", platform = PIM };
    public readonly RelationRet relationSucc = new() { flag = eFlag_Succ, platform = PIM, persons = [Person("Ada")] };
    public readonly RelationRet relationFail = new() { desc = "Query relation fail" };
    public readonly GroupRet groupSucc = new() { flag = eFlag_Succ, platform = PIM, desc = "The group is bound" };
    public readonly GroupRet groupFail = new() { flag = eFlag_Tolo_UserDeny, desc = "The group is not bound" };
    public readonly CardRet cardSucc = new() { flag = eFlag_Succ, extInfo = [new("tolo_card_list", "[]")] };
    public readonly CardRet cardFail = new() { desc = "Bind card fail" };
    public readonly LocationRet locationSucc = new() { flag = eFlag_Succ, platform = PIM, longitude = 12.5, latitude = 41.9 };
    public readonly LocationRet locationFail = new() { desc = NO_LOCATION };
    public readonly RelationRet nearbyFail = new() { desc = NO_LOCATION };

    public readonly RelationRet nearbySucc = new()
    {
        flag = eFlag_Succ,
        persons = [Person("Ada"), Person("Bo"), .. from street in (string[])["Hill", "Dock", "Yard"] from index in Enumerable.Range(0, 10) select Person(street + index)],
    };

    public readonly WakeupRet wakeupRet = new()
    {
        flag = eFlag_Succ,
        platform = PIM,
        open_id = OPEN_ID,
        extInfo = [.. ((string[])["platform", "leftViewText", "launchfrom", "fling_action_key", "current_uin", "openid", "fling_code_key", "atoken", "ptoken"])
            .Select(key => new KVPair(key, $"test_{key}"))],
    };

    public readonly CallbackStates callback = CallbackStates.Load() ?? new();

    public DataGenerator()
    {
        if (Prefs.Get("open_id_test", "") != "")
            return;
        Prefs.Set("open_id_test", Guid.NewGuid().ToString());
        Prefs.Save();
    }

    public LoginRet LoginData => Choose(callback.loginState, loginSucc, loginFail);
    public ShareRet ShareData => Choose(callback.shareState, shareSucc, shareFail);
    public RelationRet RelationData => Choose(callback.relationState, relationSucc, relationFail);
    public GroupRet GroupData => Choose(nameof(eFlag_Tolo_UserCancel), groupSucc, groupFail);
    public CardRet CardData => Choose(callback.cardState, cardSucc, cardFail);
    public LocationRet LocationData => Choose(callback.locationState, locationSucc, locationFail);
    public RelationRet nearbyData => Choose(callback.nearbyState, nearbySucc, nearbyFail);
    public WakeupRet? WakeupData => Assets.Load<TextAsset>("wakeup") is { } file ? WakeupRet.ParseJson(file.Text) : null;

    public RealNameAuthRet AuthData
    {
        get
        {
            authSucc.platform = authFail.platform = LoginData.platform;
            return Choose(callback.authState, authSucc, authFail);
        }
    }

    static T Choose<T>(string? state, T success, T failure) where T : CallbackRet
    {
        var flag = ParseConfig(state);
        if (flag == eFlag_Succ)
            return success;
        failure.flag = flag;
        return failure;
    }

    static int ParseConfig(string? state)
    {
        if (state?.StartsWith(nameof(eFlag), StringComparison.Ordinal) != true)
            return eFlag_Succ;
        if (typeof(eFlag).GetField(state)?.GetValue(null) is int flag)
            return flag;
        Log.Warning($"There is no result flag {state}.");
        return eFlag_Succ;
    }

    static PersonInfo Person(string name) => new() { nickName = name, openId = name, gender = Random.Shared.Next(2) == 0 ? "男" : "女" };
}
