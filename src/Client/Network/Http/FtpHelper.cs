using System.Globalization;
using System.Net;

namespace Courtlark.Client;

/// <summary>
/// Uploads a file by FTP, under a temporary name at first, so that it shows on the server only when it is complete. The game itself
/// uploads nothing.
/// </summary>
public static class FtpHelper
{
    const int BLOCK = 2048;

    /// <summary>Blocks until the server has answered. After a failure the temporary file is deleted, and the failure is thrown.</summary>
    public static void UploadFile(FileInfo file, string targetFolder, string host, string user, string password)
    {
        if (string.IsNullOrWhiteSpace(targetFolder))
            return;
        var address = $"FTP://{host}/{targetFolder}/{Guid.NewGuid()}{DateTime.Now.ToString("_yyyy_MM_dd_HH_mm_ss", CultureInfo.InvariantCulture)}.txt";
        using var source = file.OpenRead();
        try
        {
            var upload = Command(WebRequestMethods.Ftp.UploadFile);
            (upload.UseBinary, upload.UsePassive, upload.ContentLength) = (true, true, source.Length);
            using (var target = upload.GetRequestStream())
                source.CopyTo(target, BLOCK);
            upload.GetResponse().Dispose();

            var rename = Command(WebRequestMethods.Ftp.Rename);
            rename.RenameTo = file.Name;
            rename.GetResponse().Dispose();
        }
        catch (Exception error) when (error is WebException or IOException)
        {
            Command(WebRequestMethods.Ftp.DeleteFile).GetResponse().Dispose();
            throw;
        }

        FtpWebRequest Command(string method)
        {
            var request = GetRequest(address, user, password);
            request.Method = method;
            return request;
        }
    }

    public static FtpWebRequest GetRequest(string address, string user, string password)
    {
#pragma warning disable SYSLIB0014 // HttpClient, which replaces it, speaks no FTP.
        var request = (FtpWebRequest)WebRequest.Create(address);
#pragma warning restore SYSLIB0014
        request.Credentials = new NetworkCredential(user, password);
        request.KeepAlive = false;
        return request;
    }
}
