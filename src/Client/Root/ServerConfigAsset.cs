namespace Courtlark.Client;

/// <summary>A setting of the build: the sets of servers that it can be made for.</summary>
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
