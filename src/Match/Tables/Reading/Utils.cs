using System.Collections;
using System.Xml;

namespace Courtlark.Match;

/// <summary>Small tests of cells, and other helpers of the tables.</summary>
public static class Utils
{
    public static bool IsCommented(string title, string value) => title == "switch" && value == "#";

    public static bool IsCommented(XmlNode line) => line["switch"]?.InnerText == "#";

    public static XmlDocument LoadXmlConfig(string fileName, string text)
    {
        var document = new XmlDocument();
        document.LoadXml(text);
        return document;
    }

    public static bool IsValidID(string? text) => text is not (null or "" or "0");

    public static string ConcatenateList(IEnumerable? items, string separator) =>
        items == null ? "" : string.Join(separator, items.Cast<object?>());

    public static void SetLogger(ILogger logger) => Debug.logger = logger;
}
