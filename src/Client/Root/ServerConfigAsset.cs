namespace Courtlark.Client;

/// <summary>The sets of servers that a build can be made for.</summary>
public sealed class ServerConfigAsset
{
    public sealed class ServerData
    {
        public string Name = "";
        public string ResourceList = "";
        public string ServerList = "";
        public string ServerInfo = "";
        public bool Show;
    }

    public string CurrentServer = "";
    public List<ServerData> ServerList = [];

    public ServerData? GetCurrentServerData() => ServerList.Find(server => server.Name == CurrentServer);
}
