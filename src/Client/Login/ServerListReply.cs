using System.Globalization;
using System.Text.Json;

namespace Courtlark.Client;

/// <summary>The server list as far as it could be read.</summary>
/// <param name="IsWhole">It has at least one big area, and no malformed element.</param>
sealed record ServerListReply(List<BigAreaInfo> BigAreas, bool IsWhole)
{
    public static ServerListReply Read(string json)
    {
        List<BigAreaInfo> bigAreas = [];
        try
        {
            foreach (var big in JsonElement.Parse(json).EnumerateArray())
            {
                bigAreas.Add(new() { BigAreaID = Id(big, "BigAreaID"), DnsAddress = big.Text("DnsAddress") });
                foreach (var area in big.GetProperty("BigAreaList").EnumerateArray())
                    bigAreas[^1].AreaInfoList.Add(new()
                    {
                        AreaID = Id(area, "AreaID"),
                        Name = area.Text("Name"),
                        IsOpen = area.Text("Open") == "1",
                        IsDefaultArea = area.Text("DefaultArea") == "1",
                        Recommend = area.Text("Recommend") == "1",
                    });
            }
            return new(bigAreas, bigAreas.Count > 0);
        }
        catch (Exception error) when (JsonReply.IsMalformed(error))
        {
            return new(bigAreas, false);
        }
    }

    /// <summary>The area that the account used last, else the last default area, else the first of all.</summary>
    public AreaInfo? Choose(int lastUsed)
    {
        var areas = BigAreas.SelectMany(big => big.AreaInfoList).ToList();
        return areas.FindLast(area => area.AreaID == lastUsed) ?? areas.FindLast(area => area.IsDefaultArea) ?? areas.FirstOrDefault();
    }

    static uint Id(JsonElement record, string key) => uint.Parse(record.Text(key), CultureInfo.InvariantCulture);
}
