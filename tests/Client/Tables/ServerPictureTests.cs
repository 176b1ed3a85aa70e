using System.Text;

namespace Courtlark.Client.Tests;

/// <summary>Pictures that the platform server's records name by address.</summary>
public sealed class ServerPictureTests : ClientTest
{
    /// <summary>A TGA file of one red pixel.</summary>
    static readonly byte[] picture = [0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 1, 0, 24, 0, 0, 0, 255];

    readonly ScriptedWebServer server = new();

    public ServerPictureTests()
    {
        Launch();
        StepUntil(() => GameSystem.Instance.mNetworkManager != null);
    }

    string Address(string file) => $"{server.Url}/{file}";

    void ServeOnce() => _ = server.AnswerOnce($"200 OK\r\nContent-Length: {picture.Length}\r\nConnection: close\r\n\r\n{Encoding.Latin1.GetString(picture)}");

    [Fact]
    public void Only_the_banners_of_this_sign_in_stay_in_the_cache()
    {
        var (table, folder) = (GameSystem.Instance.LoginPushPopConfig, CDNPushPopFileManager.Instance.CDNFolder);
        File.WriteAllBytes($"{folder}/old.tga", picture);
        MainPlayer.Instance.loginPushPopList.AddRange([3, 9]);
        ServeOnce();
        table.OnRecPushPopConfig(Packet(MsgID.LoginPushPopConfigRespID, new LoginPushPopConfigResp
        {
            config = { new() { id = 3, picture = Address("three.tga") }, new() { id = 4, picture = Address("four.tga") } },
        }));
        StepUntil(() => File.Exists($"{folder}/three.tga"));
        Assert.Equal(["three.tga"], Directory.GetFiles(folder).Select(Path.GetFileName));
        Assert.Contains("Error: Had No Config : 9", Lines);

        List<int?> widths = [];
        foreach (var id in new uint[] { 4, 9, 3 })
            table.LoadTexture(id, texture => widths.Add(texture?.Width));
        StepUntil(() => widths.Count == 3);
        Assert.Equal([null, null, 1], widths);
    }

    [Fact]
    public void A_repeated_activity_script_is_ignored_but_its_picture_is_fetched()
    {
        var table = new ActiveConfig();
        ServeOnce();
        table.InitActivesScriptConfig([new() { script = 1, image = "first" }, new() { script = 1, image = Address("second.tga") }]);
        StepUntil(() => File.Exists($"{CDNActiveFileManager.Instance.CDNFolder}/second.tga"));
        Assert.Equal("first", table.GetConfigById(1)!.image);
    }

    [Fact]
    public void A_friends_host_leaves_no_pictures_on_the_disk_and_deletes_none_that_it_names()
    {
        var pictures = CDNActiveFileManager.Instance;
        File.WriteAllBytes($"{pictures.CDNFolder}/known.tga", picture);
        FriendsGame.Joined = new("", () => { });
        ServeOnce();
        pictures.DownLoadFile(Address("known.tga"));
        pictures.DownLoadFile(Address("new.tga"));
        pictures.ClearCache();

        // At home it comes, as the first that is fetched.
        FriendsGame.Joined = null;
        pictures.DownLoadFile(Address("own.tga"));
        StepUntil(() => File.Exists($"{pictures.CDNFolder}/own.tga"));
        Assert.Equal(["known.tga", "own.tga"], Directory.GetFiles(pictures.CDNFolder).Select(Path.GetFileName).Order());
    }

    public override void Dispose()
    {
        FriendsGame.Joined = null;
        server.Dispose();
        base.Dispose();
    }
}
