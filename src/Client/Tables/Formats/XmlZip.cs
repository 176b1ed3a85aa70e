using System.Text;
using System.Xml;

namespace Courtlark.Client;

/// <summary>A compact binary form of XML: a map from 16-bit codes to paths, then the document as codes and texts.</summary>
public sealed class XmlZip
{
    const ushort TEXT = 0;
    const ushort END = ushort.MaxValue;

    readonly OrderedDictionary<ushort, XmlNodeItem> _map = [];

    /// <summary>Codes by path. Of several codes for a path, the highest counts.</summary>
    readonly Dictionary<string, ushort> _map2 = [];
    readonly MyXpath _path = new();

    /// <summary>Gives every element and attribute of the document a code, from 1.</summary>
    public void Init(string xmlInput)
    {
        ClearMap();
        foreach (var (node, name, _) in Walk(xmlInput))
        {
            if (node is not (XmlNodeType.Element or XmlNodeType.Attribute))
                continue;
            if (_map.Count + 1 == END)
                throw new FormatException($"A document may have at most {END - 1} elements and attributes.");
            Add((ushort)(_map.Count + 1), new($"{_path}", name, node == XmlNodeType.Element ? ItemType.Element : ItemType.Attritube));
        }
    }

    public byte[] XmlToBytes(string xmlInput)
    {
        if (_map.Count == 0)
            Init(xmlInput);
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        SerializeMap(writer);
        foreach (var (node, _, value) in Walk(xmlInput))
        {
            if (node == XmlNodeType.EndElement)
                writer.Write(END);
            else if (node == XmlNodeType.Text)
                WriteText(writer, TEXT, value);
            else if (_map2.TryGetValue($"{_path}", out var code))
            {
                if (node == XmlNodeType.Attribute)
                    WriteText(writer, code, value);
                else
                    writer.Write(code);
            }
        }
        return bytes.ToArray();
    }

    public string BytesToXml(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        UnserializeMap(reader);
        string ReadText() => Encoding.UTF8.GetString(reader.ReadBytes(reader.ReadUInt16()));

        var xml = new StringBuilder();
        using (var writer = XmlWriter.Create(xml, new() { Indent = true, OmitXmlDeclaration = true }))
            while (reader.BaseStream.Position < bytes.Length)
            {
                var code = reader.ReadUInt16();
                if (code == END)
                    writer.WriteEndElement();
                else if (code == TEXT)
                    writer.WriteString(ReadText());
                else if (_map.Find(code) is { ItemType: ItemType.Element } element)
                    writer.WriteStartElement(element.Text);
                else if (_map.Find(code) is { } attribute)
                    writer.WriteAttributeString(attribute.Text, ReadText());
            }
        return xml.ToString();
    }

    public void SerializeMap(BinaryWriter bw)
    {
        bw.Write(_map.Count);
        foreach (var (code, item) in _map)
        {
            bw.Write(code);
            bw.Write(item.Xpath);
            bw.Write(item.Text);
            bw.Write((int)item.ItemType);
        }
    }

    public void UnserializeMap(BinaryReader br)
    {
        ClearMap();
        for (var left = br.ReadInt32(); left > 0; left--)
            Add(br.ReadUInt16(), new(br.ReadString(), br.ReadString(), (ItemType)br.ReadInt32()));
    }

    void Add(ushort code, XmlNodeItem item)
    {
        _map.Add(code, item);
        _map2[item.Xpath] = code;
    }

    void ClearMap()
    {
        _map.Clear();
        _map2.Clear();
    }

    static void WriteText(BinaryWriter writer, ushort code, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        if (bytes.Length > ushort.MaxValue)
            throw new FormatException($"A text of {bytes.Length} bytes is too long; at most {ushort.MaxValue} fit.");
        writer.Write(code);
        writer.Write((ushort)bytes.Length);
        writer.Write(bytes);
    }

    /// <summary>The elements, attributes, texts and ends in order, with <see cref="_path"/> at each. An empty element has an end, too.</summary>
    IEnumerable<(XmlNodeType Node, string Name, string Value)> Walk(string xml)
    {
        _path.Clear();
        using var reader = XmlReader.Create(new StringReader(xml));
        while (reader.Read())
        {
            var ends = reader.NodeType == XmlNodeType.EndElement || reader.IsEmptyElement;
            if (reader.NodeType == XmlNodeType.Text)
                yield return (XmlNodeType.Text, "", reader.Value);
            else if (reader.NodeType == XmlNodeType.Element)
            {
                _path.AddElement(reader.Name);
                yield return (XmlNodeType.Element, reader.Name, "");
                while (reader.MoveToNextAttribute())
                {
                    _path.AddAttribute(reader.Name);
                    yield return (XmlNodeType.Attribute, reader.Name, reader.Value);
                    _path.RemoveLast();
                }
            }
            if (!ends)
                continue;
            yield return (XmlNodeType.EndElement, "", "");
            _path.RemoveLast();
        }
    }
}
