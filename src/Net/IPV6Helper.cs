using System.Net.Sockets;

namespace Courtlark.Net;

/// <summary>Chooses the address family in which a link connects to a host. On a desktop it is always IPv4, and the host stays as it is.</summary>
public static class IPV6Helper
{
    const string SEPARATOR = "&&";

    /// <summary>The platform's answer: address, separator, family.</summary>
    public static string GetIPv6(string host, string port) => host + SEPARATOR + "ipv4";

    public static void getIPType(string host, string port, out string chosenHost, out AddressFamily family) =>
        (chosenHost, family) = GetIPv6(host, port).Split(SEPARATOR) is [var address, "ipv6", ..]
            ? (address, AddressFamily.InterNetworkV6)
            : (host, AddressFamily.InterNetwork);

    public static string getRealIP(string host) => GetIPv6(host, "").Split(SEPARATOR) is [var address, _, ..] ? address : host;
}
