using System.Text.Json;

namespace Courtlark.Client;

/// <summary>Uploads over the storage service's previous interface. Its account is a matter of the deployment: none is shipped.</summary>
public static class KelpManager
{
    const int TIMEOUT_SECONDS = 60;

    public static int APP_ID;
    public static string BUCKET_NAME = "", SECRET_ID = "", SECRET_KEY = "", Endpoint = "";

    public static bool UploadFile(string localPath, string remotePath)
    {
        var client = NativeSide.Create("LegacyObjectStorage");
        client.Call("Configure", Endpoint, APP_ID, SECRET_ID, SECRET_KEY, TIMEOUT_SECONDS);
        var reply = client.Call<string>("UploadFile", BUCKET_NAME, remotePath, localPath) ?? "";
        var isUploaded = GetCode(reply) == 0;
        Log.Info((isUploaded ? "上传文件:" : "上传文件失败:") + reply);
        return isUploaded;
    }

    /// <summary>-1 for a reply without a code; a code that is no number reads as 0.</summary>
    public static int GetCode(string reply)
    {
        try
        {
            return int.TryParse(JsonElement.Parse(reply).Text("code"), out var code) ? code : 0;
        }
        catch (Exception error) when (JsonReply.IsMalformed(error))
        {
            return -1;
        }
    }
}
