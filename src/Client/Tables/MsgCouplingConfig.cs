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
        foreach (XmlElement line in document["Data"]!.GetElementsByTagName("Line"))
            if (!Utils.IsCommented(line))
                Read(line);
    });

    void Read(XmlElement line)
    {
        var request = Enum.Parse<MsgID>(line["RequestId"]!.InnerText);
        if (!mapMsgs.TryGetValue(request, out var item))
            mapMsgs.Add(request, item = new());
        item.responses.AddRange(line["ResponseId"]!.InnerText.Split('|').Select(Enum.Parse<MsgID>));
        if (line["Resend"] is { } resend)
            item.resendOnReconn = bool.Parse(resend.InnerText);
    }
}
