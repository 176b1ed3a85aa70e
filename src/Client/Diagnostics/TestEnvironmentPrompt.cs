using System.Text.RegularExpressions;

namespace Code.Tools;

/// <summary>Warns testers, on the screen, that the build talks to a test server or writes logs. In a release build it removes itself.</summary>
public sealed partial class TestEnvironmentPrompt : Component
{
    const string GameTestMessage = "游戏服测试环境", SdkTestMessage = "SDK测试环境", LogEnabledMessage = "日志以打开";

    /// <summary>It outlives the scene that holds it, which is opened again after a return to the title.</summary>
    static TestEnvironmentPrompt? shown;

    static readonly TextStyle _centeredLabelStyle = new(24, new Color(1, 0, 0, 1));
    static readonly TextStyle headingStyle = _centeredLabelStyle with { Size = 30 };

    [GeneratedRegex("(?:10|qa)", RegexOptions.IgnoreCase)]
    private static partial Regex TestAddressRegex { get; }

    /// <summary>The second line; empty when there is nothing to warn of.</summary>
    internal string Warnings { get; private set; } = "";

    protected override void OnCreated()
    {
        if (shown == null)
            shown = this;
        else
            Object.Destroy();
    }

    protected override void OnFrame()
    {
        string?[] items =
        [
            ServerAddressGetter.IsNamedByBuild && TestAddressRegex.IsMatch(ServerAddressGetter.Address) ? GameTestMessage : null,
            BuildParamGetter.UseZVKFormalAdress ? null : SdkTestMessage,
            BuildParamGetter.LogDisplay ? LogEnabledMessage : null,
        ];
        Warnings = string.Join(" | ", items.OfType<string>());
        if (Warnings == "")
            Object.Destroy();
        else
            Object.SurvivesScenes = true;
    }

    protected override void OnOverlay()
    {
        if (Warnings == "")
            return;
        Overlay.CenteredLabel("注意：", headingStyle);
        Overlay.CenteredLabel(Warnings, _centeredLabelStyle);
    }
}
