using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;

namespace Tovik;

/// <summary><see cref="MessageCenter.MessageConsumer"/> as native code sees it.</summary>
public delegate string SendToKerro(string jsonStr);

/// <summary>Receives what the publisher's native side reports, as messages to its scene object, and passes it on as typed values.</summary>
public sealed class MessageCenter : Component
{
    const string BRIDGE = "TOVIKCallbackBridge";

    /// <summary>All that the native side may call by name.</summary>
    static readonly Dictionary<string, MethodInfo> callbacks = typeof(MessageCenter)
        .GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .Where(method => method.GetParameters() is [{ ParameterType: var type }] && type == typeof(string))
        .ToDictionary(method => method.Name);

    static MessageCenter? instance;

    public static MessageCenter Instance =>
        instance != null ? instance : instance = new SceneObject(BRIDGE) { Tag = "CrossScene", SurvivesScenes = true }.Add<MessageCenter>();

    static TovikEvent Hub => TovikEvent.Instance;

    /// <summary>Calls the callback that the member "TovikMethod" names with the whole text. Whatever fails is logged and answered with "".</summary>
    public static string MessageConsumer(string jsonStr)
    {
        var answer = "";
        Guarded.Run(() =>
        {
            if (!JsonElement.Parse(jsonStr).TryGetProperty("TovikMethod", out var member) || member.GetString() is not { Length: > 0 } name)
                Log.Info("Process message error! TovikMethod is null.");
            else if (callbacks.TryGetValue(name, out var callback))
                answer = callback.Invoke(Instance, BindingFlags.DoNotWrapExceptions, null, [jsonStr], null) as string ?? "";
            else
                Log.Error($"Process message error! There is no callback {name}.");
        });
        return answer;
    }

    public void Init() => Log.Info($"Init {BRIDGE}");

    public void OnPayNotify(string result) => Hub.HandlePayNotify(result);
    public void OnPayMonthNotify(string result) => Hub.HandlePayMonthNotify(result);
    public void OnPayGoodsNotufy(string result) => Hub.HandlePayGoodsNotify(result);
    public void OnLoginNotify(string json) => Hub.HandleLoginNotify(LoginRet.ParseJson(json));
    public void OnWakeupNotify(string json) => Hub.HandleWakeupNofify(WakeupRet.ParseJson(json));
    public void OnShareNotify(string json) => Hub.HandleShareNofify(ShareRet.ParseJson(json));
    public void OnRelationNotify(string json) => Hub.HandleRelationNofify(RelationRet.ParseJson(json));
    public void OnLocationNotify(string json) => Hub.HandleLocationNotify(RelationRet.ParseJson(json));
    public void OnLocationGotNotify(string json) => Hub.HandleLocationGotNotify(LocationRet.ParseJson(json));
    public void OnADNotify(string json) => Hub.HandleShowADNotify(ADRet.ParseJson(json));
    public void OnADBackPressedNotify(string json) => Hub.HandleADBackPressedNotify(ADRet.ParseJson(json));
    public void OnQueryGroupInfoNotify(string json) => Hub.HandleQueryGroupInfoNotify(GroupRet.ParseJson(json));
    public void OnJoinToloGroupNotify(string json) => Hub.HandleJoinToloGroupNotify(GroupRet.ParseJson(json));
    public void OnCreateToloGroupNotify(string json) => Hub.HandleCreateToloGroupNotify(GroupRet.ParseJson(json));
    public void OnBindGroupNotify(string json) => Hub.HandleBindGroupNotify(GroupRet.ParseJson(json));
    public void OnUnbindGroupNotify(string json) => Hub.HandleUnbindGroupNotify(GroupRet.ParseJson(json));
    public void OnQueryGroupKeyNotify(string json) => Hub.HandleQueryGroupKeyNotify(GroupRet.ParseJson(json));
    public void OnRealNameAuthNotify(string json) => Hub.HandleRealNameAuthNotify(RealNameAuthRet.ParseJson(json));
    public void OnAddToloCardNotify(string json) => Hub.HandleAddToloCardNotify(CardRet.ParseJson(json));
    public void OnAdsLoad(string json) => SDKADManager.OnLoadAds(json);
    public void OnAdsShow(string json) => SDKADManager.OnPlayeAds(json);
    public string OnCrashExtMessageNotify(string _) => Hub.HandleCrashMessageNotify();
    public string OnCrashExtDataNotify(string _) => Encoding.UTF8.GetString(Hub.HandleCrashDataNotify() ?? []);

    public void OnFeedbackNotify(string json) => WithMembers(json, of => Hub.HandleFeedbackNotify(of.Int("flag"), of.Text("desc")));

    public void OnCheckNeedUpdateInfo(string json) => OnUpdate(json, of => Hub.HandleCheckNeedUpdateInfo(
        of.Long("newApkSize"), of.Text("newFeature"), of.Long("patchSize"), of.Int("status"), of.Text("updateDownloadUrl"), of.Int("updateMethod")));

    public void OnDownloadAppProgressChanged(string json) => OnUpdate(json, of => Hub.HandleDownloadAppProgressChanged(of.Long("receiveDataLen"), of.Long("totalDataLen")));

    public void OnDownloadAppStateChanged(string json) => OnUpdate(json, of => Hub.HandleDownloadAppStateChanged(of.Int("state"), of.Int("errorCode"), of.Text("errorMsg")));

    public void OnDownloadStoreProgressChanged(string json) =>
        OnUpdate(json, of => Hub.HandleDownloadStoreProgressChanged(of.Text("url"), of.Long("receiveDataLen"), of.Long("totalDataLen")));

    public void OnDownloadStoreStateChanged(string json) =>
        OnUpdate(json, of => Hub.HandleDownloadStoreStateChanged(of.Text("url"), of.Int("state"), of.Int("errorCode"), of.Text("errorMsg")));

    public void OnQBGamepadConnect(string flag)
    {
        Log.Info($"QBGamepadConnect : {flag}");
        QBGamepadManager.OnQBGamepadConnect(flag == "1");
    }

    public void OnQBGamepadButtonChanged(string text)
    {
        Log.Info($"OnQBGamepadButtonChanged : {text}");
        if (text.Split(',') is [var code, var pressed])
            QBGamepadManager.OnQBGamepadButtonChanged(int.Parse(code), pressed == "1");
        else
            Log.Error($"OnQBGamepadButtonChanged Error : {text}");
    }

    public void OnQBGamepadAxisChanged(string text)
    {
        if (text.Split(',') is [var axis, var x, var y])
            QBGamepadManager.OnQBGamepadAxisChanged(int.Parse(axis) == (int)QBGamepadManager.KeyCode.DPAD_THUMBSTICK_L, float.Parse(x), float.Parse(y));
        else
            Log.Error($"OnQBGamepadAxisChanged Error : {text}");
    }

    /// <param name="text">The permission, "&amp;", and "true" when it was granted.</param>
    public void OnPermissionResp(string text)
    {
        if (text.Split('&') is not [var name, var answer, ..] || Array.Find(DevicePermission.All, known => known.Name == name) is not { } permission)
            return;
        permission.Store(answer == "true");
        PlatMsgHandler.UpdateClientSettingReq(permission.Setting, answer == "true" ? "1" : "0");
        permission.TellPanel(answer);
    }

    protected override void OnDestroyed() => Log.Info($"{Object.Name} is destroyed");

    /// <summary>For trials without a device.</summary>
    internal static void NotifyLogin() => Hub.HandleLoginNotify(DataGenerator.Instance.LoginData);

    internal static void NotifyWakeup() => Hub.HandleWakeupNofify(DataGenerator.Instance.WakeupData ?? new());

    static void OnUpdate(string json, Action<Members> raise, [CallerMemberName] string callback = "")
    {
        Log.Info($"MessageCenter {callback} : {json}");
        WithMembers(json, raise);
    }

    static void WithMembers(string json, Action<Members> raise) => Guarded.Run(() => raise(new(JsonElement.Parse(json))));

    /// <summary>A member that is missing or of another type throws.</summary>
    readonly struct Members(JsonElement json)
    {
        public int Int(string name) => json.GetProperty(name).GetInt32();
        public long Long(string name) => json.GetProperty(name).GetInt64();
        public string Text(string name) => json.GetProperty(name).GetString() ?? "";
    }
}
