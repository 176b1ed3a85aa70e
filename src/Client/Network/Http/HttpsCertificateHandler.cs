using System.Net.Security;

namespace OtherSDK;

/// <summary>Accepts a server only when the standard TLS validation does: trusted chain, validity period and host name.</summary>
public static class HttpsCertificateHandler
{
    public static bool ValidateCertificate(SslPolicyErrors findings) => findings == SslPolicyErrors.None;
}
