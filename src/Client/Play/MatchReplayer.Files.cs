using System.Reflection;
using System.Text;

namespace Courtlark.Client;

/// <summary>Holds a replay. This part writes it to a file and reads it.</summary>
public sealed partial class MatchReplayer
{
    static string ReplayFile => $"{App.DataFolder}/ReplayData.bytes";

    /// <summary>The old file stays when there is no record or it cannot be encoded.</summary>
    public void SaveReplayData()
    {
        if (replayData == null)
            return;
        File.WriteAllBytes(ReplayFile, Codec.Encode(replayData));
        Log.Info("Save Complete!");
    }

    /// <summary>Tells the player if the file is missing or broken; the record in memory is then kept.</summary>
    public void Load()
    {
        try
        {
            replayData = LoadReplayData();
        }
        catch (Exception error)
        {
            Refuse(error);
        }
    }

    static ClientMatchReplayData LoadReplayData()
    {
        var record = Codec.Decode<ClientMatchReplayData>(File.ReadAllBytes(ReplayFile));
        Check(record);
        return record;
    }

    /// <summary>Writes the record's match data as text. One from the platform has no debug info: that section is empty.</summary>
    public void PrintTxt()
    {
        if (replayData?.replay_data?.match_data is not { } data)
            return;
        var text = ConverTxt(data, "match base info");
        Log.Info(text);
        File.WriteAllText($"{App.DataFolder}/MatchInfo.txt", text + ConverTxt(replayData.match_info, "match debug info"));
    }

    static string ConverTxt(Message? record, string title)
    {
        var text = new StringBuilder($"------------------------- {title} begin ------------------------\n");
        foreach (var field in record?.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly) ?? [])
            text.Append($"{field.Name}->{field.GetValue(record)}\n");
        return text.Append($"------------------------- {title} end ------------------------\n").ToString();
    }
}
