using System.Xml;

namespace Courtlark.Client;

/// <summary>Which answers a request waits for, and whether it is sent again after a lost connection.</summary>
public sealed class MsgCouplingConfig : ConfigBase
{
    public sealed class Item
    {
        public readonly List<MsgID> responses = [];
        public bool resendOnReconn;
    }

    public readonly Dictionary<MsgID, Item> mapMsgs = [];

    public MsgCouplingConfig() => RegisterXml("MsgCoupling", document =>
    {
        foreach (var line in document["Data"]!.ChildNodes.OfType<XmlElement>())
            if (line.Name == "Line" && !Utils.IsCommented(line))
                Read(line);
    });

    void Read(XmlElement line)
    {
        var request = ParseId(line["RequestId"]!.InnerText);
        if (!mapMsgs.TryGetValue(request, out var item))
            mapMsgs.Add(request, item = new());
        item.responses.AddRange(line["ResponseId"]!.InnerText.Split('|').Select(ParseId));
        if (line["Resend"] is { } resend)
            item.resendOnReconn = bool.Parse(resend.InnerText);
    }

    static MsgID ParseId(string text) => TableCell.TryEnum<MsgID>(text, out var id) ? id : throw new FormatException($"\"{text}\" is no message");
}
