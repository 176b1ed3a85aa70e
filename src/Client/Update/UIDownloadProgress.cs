namespace Courtlark.Client;

/// <summary>The line of an update with the percentage of its download, and a tip. It removes itself when the download has finished.</summary>
public sealed class UIDownloadProgress : Component
{
    [Setting] public Slider? progress;
    [Setting] public Label? upgradeInfo;
    [Setting] public Label? upgradeTips;
    string downloadTip = "";

    /// <summary>What stands before the percentage.</summary>
    public void SetDownloadTip(string text) => downloadTip = text;

    public void SetTips(string text) => upgradeTips?.Text = text;

    public void DownloadProgress(long received, long total) => upgradeInfo?.Text = $"{downloadTip}{(total == 0 ? 0 : received * 100 / total)}%";

    public void DownloadState(bool finished, bool error, string info)
    {
        if (finished)
            Object.Destroy();
    }
}
