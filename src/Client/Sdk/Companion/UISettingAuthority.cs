using System.Net;
using System.Net.Sockets;

namespace Courtlark.Client;

/// <summary>The parts of a settings panel that shows where a companion tool connects, and with which code. Whoever starts the service fills them.</summary>
public sealed class UISettingAuthority : Component
{
    [Setting] public Button? refreshButton;
    [Setting] public Label? ipLabel, portLabel, codeLabel;

    /// <summary>The IPv4 addresses of this device's host name.</summary>
    public static List<string> GetLocalIps()
    {
        try
        {
            return [.. Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).Select(address => $"{address}")];
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            Log.Error($"GetLocalIps Exception:{error}");
            return [];
        }
    }
}
