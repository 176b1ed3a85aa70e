namespace Courtlark.Client;

/// <summary>A row of Push: a notification, and when the device shows it.</summary>
public sealed class PushItem
{
    public uint id;

    /// <summary>1 daily, 3 on its date, 5 after a while.</summary>
    public uint type;
    public string date = "";

    /// <summary>A time of day, or the delay in seconds.</summary>
    public string time = "";
    public uint online;
    public string content = "";
}

/// <summary>The texts and times of the notifications that the client has the device schedule.</summary>
public sealed class PushConfig : ConfigBase
{
    /// <summary>The type whose time is only known at run time.</summary>
    const uint DELAYED = 5;

    /// <summary>Rows handed over in a frame.</summary>
    const int step = 1;

    readonly OrderedDictionary<uint, PushItem> _items = [];

    /// <summary>By type: what was asked for while the table had no row of that type.</summary>
    readonly OrderedDictionary<uint, PushItem> _pushInfos = [];
    bool _processOver;
    bool pushSended;

    public PushConfig() => RegisterTable("Push", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    void Read(TableRow row) => _items.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        date = row.Text("date"),
        time = row.Text("time"),
        online = row.UInt("online"),
        content = row.Text("content"),
    });

    public bool ProcessOver() => _processOver;

    public int GetPushConfigFrameCount() => _items.Count / step + 1;

    /// <summary>A routine that hands the rows over to the device.</summary>
    public IEnumerator<Wait> SetConfigForPhoneSys()
    {
        var handed = 0;
        foreach (var item in _items.Values)
        {
            if (item.type != DELAYED)
                HandOver(item, item.date, item.time);
            else if (!pushSended && _pushInfos.Find(DELAYED) is { } asked)
            {
                (item.date, item.time) = (asked.date, asked.time);
                HandOver(item, "", item.time);
                pushSended = true;
            }
            else
                continue;
            if (++handed % step == 0)
                yield return Wait.Frame;
        }
        _processOver = true;
    }

    /// <summary>A notification whose time the hall has worked out. A row of its type supplies the id and the text.</summary>
    public void SetPushInfo(int id, int type, int online, int date, int time, string content)
    {
        var asked = new PushItem { id = (uint)id, type = (uint)type, date = $"{date}", time = $"{time}", online = (uint)online, content = content };
        var item = _items.Values.FirstOrDefault(row => row.type == asked.type);
        if (item == null)
        {
            if (_pushInfos.TryAdd(asked.type, asked))
            {
                Log.Info("send push info after config read.");
                return;
            }
            item = _pushInfos[asked.type];
            item.time = asked.time;
        }
        Log.Info("send push info directly.");
        if (!pushSended)
            HandOver(item, asked.date, asked.time);
    }

    static void HandOver(PushItem item, string date, string time) =>
        ThirdPartManager.SetPush((int)item.id, (int)item.type, date, time, (int)item.online, item.content);
}
