/*
 * Applies developer switches from an XML text to the shared debugger objects. The registered
 * file's text goes to ReadConfig, which parses it and passes the root's child elements to Apply in
 * document order. Apply picks the setting by element name, so a repeated element overrides the
 * earlier one. Only malformed XML is caught and logged; a bad value inside a well-formed document
 * throws to the caller.
 */
using System.Xml;

namespace Courtlark.Client;

/// <summary>The table of developers' switches for matches. It keeps nothing itself.</summary>
public sealed class DebugConfig : ConfigBase
{
    public DebugConfig() => RegisterFile("Debug", (string text) => ReadConfig(text));

    public void ReadConfig(string text)
    {
        var document = new XmlDocument();
        try
        {
            document.LoadXml(text);
        }
        catch (XmlException error)
        {
            // Parsing comes before any switch is set, so malformed text leaves the debugger as it
            // was.
            Log.Info($"load debug config failed: {error.Message}");
            return;
        }
        // A file that begins with something else sets nothing.
        if (document.FirstChild is XmlElement root)
            foreach (var element in root.ChildNodes.OfType<XmlElement>())
                Apply(element, Debugger.Instance);
    }

    static void Apply(XmlElement element, Debugger debugger)
    {
        // Names are case-sensitive, and an element that matches no case is ignored.
        switch (element.Name)
        {
            case "EnableAI": debugger.EnableAI = bool.Parse(element.InnerText); break;
            case "EnableDebugMsg": debugger.EnableDebugMsg = bool.Parse(element.InnerText); break;
            // Without a DebuggerEx instance the assignment is skipped and the text isn't even
            // parsed.
            case "EnableDefenders": DebuggerEx.Instance?.m_bEnableDefenderAction = bool.Parse(element.InnerText); break;
            case "EnableTiming": debugger.EnableTimming = bool.Parse(element.InnerText); break;
            case "MatchTime": debugger.MatchTime = Number.Parse(element.InnerText); break;
            case "TalentLog": debugger.TalentLog = bool.Parse(element.InnerText); break;
            // Both scores are read even when the switch is off, so home and away must be present.
            case "Score":
                debugger.EnableScore = IsOn(element);
                debugger.HomeScore = TableCell.Int(Attribute(element, "home"));
                debugger.AwayScore = TableCell.Int(Attribute(element, "away"));
                break;
            case "ShootRate":
                debugger.EnableShootRate = IsOn(element);
                debugger.HomeRate = TableCell.Number(Attribute(element, "home"));
                debugger.AwayRate = TableCell.Number(Attribute(element, "away"));
                break;
        }
    }

    /// <summary>
    /// Text that isn't a boolean, such as "1", counts as off, but a missing attribute throws in
    /// Attribute. The plain switches above use bool.Parse, which throws on "1".
    /// </summary>
    static bool IsOn(XmlElement element) => bool.TryParse(Attribute(element, "enabled"), out var isOn) && isOn;

    static string Attribute(XmlElement element, string name) =>
        element.Attributes[name]?.Value ?? throw new FormatException($"\"{element.Name}\" lacks \"{name}\"");
}
