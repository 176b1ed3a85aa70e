/*
 * Builds a lookup from request ids to the answers they wait for and their resend flag. The
 * constructor registers the XML reader, which passes each uncommented Line element to Read.
 */
using System.Xml;

namespace Courtlark.Client;

/// <summary>The table of requests: which answers each waits for, and whether it is sent again after a lost connection.</summary>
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
        foreach (var line in XmlUtils.Children(document.GetChild("Data"), "Line"))
            if (!Utils.IsCommented(line))
                Read(line);
    });

    void Read(XmlElement line)
    {
        var request = StrictCell.Enum<MsgID>(line.GetChild("RequestId").InnerText);
        // Lines with the same request share an item, so their answers add up.
        if (!mapMsgs.TryGetValue(request, out var item))
            mapMsgs.Add(request, item = new());
        // "A|B" adds two answers, each parsed as a MsgID.
        item.responses.AddRange(line.GetChild("ResponseId").InnerText.Split('|').Select(StrictCell.Enum<MsgID>));
        // Without a Resend element the flag keeps its earlier value.
        if (line["Resend"] is { } resend)
            item.resendOnReconn = bool.Parse(resend.InnerText);
    }
}
