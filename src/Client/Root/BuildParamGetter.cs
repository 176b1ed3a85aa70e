namespace Courtlark.Client;

/// <summary>What distinguishes this build from others.</summary>
public static class BuildParamGetter
{
    public static string AppVersion = "1.5.1";
    public static string BuildCode = "570";
    public static string ResVersion = "146";
    public static string Channel = "official_self";

    /// <summary>Developer tools.</summary>
    public static bool OpenGM = false;
    public static string ApplicationIdentifier = "com.quorvane.courtlark";

    /// <summary>Errors show on the screen.</summary>
    public static bool LogDisplay = false;
    public static bool UseZVKFormalAdress = true;
    public static bool IsGooglePakeage = false;
    public static string LocializeID = "0";
    public static bool DivisionPackage = false;

    /// <summary>Where errors are reported to; empty: nowhere.</summary>
    public static string ErrorLogUrl = "";

    /// <summary>Where a newer version of the application is offered, unless the patch service names a page.</summary>
    public static string DownloadPageUrl = "";

    /// <summary>Hexadecimal; whoever packs a patch encrypts its script, protocol and table bundles with the same two.</summary>
    public static string BundleKey = "436F7572746C726B";
    public static string BundleIV = "4C616E7465726E48696C6C436F757274";

    /// <summary>Issued by the install-attribution and the tracking service; empty: the service is not used.</summary>
    public static string AttributionAppKey = "", TrackingAppKey = "";
    public static string GradlePath = "";
    public static string JdkPath = "";
    public static string videoUrl = "";
    public static string CustomerServiceUrl = "";
    public static string ProductName = "Courtlark";

    /// <summary>Ten digits; the platform server checks payments under it.</summary>
    public static string PaymentAppId = "1000000001";

    /// <summary>The account at the advertising service; none is shipped, and the key is never logged.</summary>
    public static string AdAppId = "", AdAppKey = "", AdPlacementId = "";
}
