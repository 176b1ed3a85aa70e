using System.Xml;
using System.Xml.Linq;

namespace Courtlark.Match;

/// <summary>Reads the rows of an XML table by its <see cref="XmlForm"/>.</summary>
static class TableXml
{
    public static bool Read(string file, string text, Action<TableRow> read, TableOptions options)
    {
        var form = XmlForms.Of(file);
        var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        if ((root.Name == "Data" ? root : root.Element("Data")) is not { } data)
        {
            Debug.LogError(form.NoDataError ?? $"{file}: the element \"Data\" is missing");
            return false;
        }

        HashSet<string> keys = [];
        foreach (var element in data.Elements().Where(element => IsRow(form, element)))
        {
            var cells = element.Elements().Where(cell => form.Reads(cell.Name.LocalName)).ToArray();
            var head = new TableHead(file, [.. cells.Select(cell => form.TitleOf(cell.Name.LocalName))]);
            TableText.ReadRow(head, ((IXmlLineInfo)element).LineNumber, [.. cells.Select(cell => cell.Value)], ReadChecked, options);
        }
        return true;

        void ReadChecked(TableRow row)
        {
            CheckElements(form, row.Required.Strict);
            var key = string.Join(", ", XmlForm.Names(form.UniqueKey).Select(name => row.Text(name).Trim()));
            if (keys.Contains(key))
                throw new FormatException($"the key {key} is there already");
            read(form.IsStrict ? row.Required.Strict : row);
            if (form.UniqueKey != "")
                keys.Add(key);
        }
    }

    static bool IsRow(XmlForm form, XElement element) =>
        (form.Row == null || element.Name == form.Row)
        && (form.NoSwitch || element.Element("switch")?.Value != "#")
        && XmlForm.Names(form.SkippedWithout).All(name => TableCell.TryUInt(element.Element(name)?.Value ?? "", out _));

    /// <summary>Asking a strict row is the check: it throws, and the log names the element.</summary>
    static void CheckElements(XmlForm form, TableRow strict)
    {
        foreach (var name in XmlForm.Names(form.Required))
            strict.Text(name);
        foreach (var name in XmlForm.Names(form.Integers))
            strict.Long(name);
        foreach (var name in XmlForm.Names(form.Decimals))
            strict.Number(name);
    }
}
