/*
 * Records that callers fill in as arguments. When one is passed to ITovik, RNPlatformAndroid
 * writes it as JSON through PublisherJson, which includes the fields. The names here are therefore
 * the names in the JSON, and renaming a field changes what is sent.
 */
namespace Tovik;

// Records that calls of the publisher's services take.

public sealed class RealNameAuthInfo
{
    public string name = "", identityNum = "", city = "";
    public eIDType identityType;
    public int provinceID;
}

public abstract class ToloMessageTypeInfo
{
    /// <summary>
    /// The name of the object's own class goes into the JSON, so renaming a subclass changes the
    /// message.
    /// </summary>
    public string type => GetType().Name;
}

/// <summary>
/// Adds no fields, so its type, "TypeInfoText", is its whole content.
/// </summary>
public sealed class TypeInfoText : ToloMessageTypeInfo;

public sealed class TypeInfoImage : ToloMessageTypeInfo
{
    public string pictureUrl = "";
    public int height, width;
}

public sealed class TypeInfoVideo : ToloMessageTypeInfo
{
    public string pictureUrl = "", mediaUrl = "";
    public int height, width;
}

public sealed class TypeInfoLink : ToloMessageTypeInfo
{
    public string pictureUrl = "", targetUrl = "";
}

public abstract class ToloMessageButton
{
    /// <summary>
    /// Works as for the messages: a ButtonWebview gives "ButtonWebview".
    /// </summary>
    public string type => GetType().Name;
}

public sealed class ButtonApp : ToloMessageButton
{
    public string name = "", messageExt = "";
}

public sealed class ButtonWebview : ToloMessageButton
{
    public string name = "", webViewUrl = "";
}

public sealed class ButtonRankView : ToloMessageButton
{
    public string name = "", title = "", rankViewButtonName = "", messageExt = "";
}

/// <summary>
/// A field that the caller leaves alone keeps its start value, an empty text or 0.
/// </summary>
public sealed class LocalMessageAndroid
{
    public int type, action_type, icon_type, lights, ring, vibrate, style_id;
    public long builderId;
    public string title = "", content = "", custom_content = "", activity = "", packageDownloadUrl = "", packageName = "", icon_res = "";
    public string date = "", hour = "", min = "", intent = "", url = "", ring_raw = "", small_icon = "";
}

public sealed class LocalMessageIOS
{
    public string fireDate = "", alertBody = "", alertAction = "", userInfoKey = "", userInfoValue = "";
    public int badge;
    public List<KVPair> userInfo = [];
}
