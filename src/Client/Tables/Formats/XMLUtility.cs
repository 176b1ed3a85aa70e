using System.Runtime.Serialization;
using System.Xml;
using System.Xml.Linq;
using System.Xml.Serialization;

namespace Courtlark.Client;

/// <summary>Reads and writes tables that are XML files: lists of items with their digests, keyed tables, and objects.</summary>
public static class XMLUtility
{
    static string FileOf(string folder, string name) => $"{folder}/{name}.xml";

    public static void CreatXml(string sPath, string sName) =>
        new XDocument(new XDeclaration("1.0", "UTF-8", null), new XElement("Items", new XAttribute("Version", 1))).Save(FileOf(sPath, sName));

    public static void AddNodeToXml(string sPath, string sName, string itempath, string itemname, string MD5)
    {
        var file = FileOf(sPath, sName);
        var document = XDocument.Load(file);
        var items = document.Element("Items") ?? throw new FormatException($"{file} has no element \"Items\"");
        items.Add(new XElement("Item", new XAttribute("Name", itemname), new XAttribute("Path", itempath), new XAttribute("MD5", MD5)));
        document.Save(file);
    }

    public static void AddItemToXml(string sPath, string sName, string sItemPath, string sItemName, string MD5)
    {
        if (!File.Exists(FileOf(sPath, sName)))
            CreatXml(sPath, sName);
        AddNodeToXml(sPath, sName, sItemPath, sItemName, MD5);
    }

    public static void XmlSerialize(object entityObj, string fileName)
    {
        using var file = File.Create(fileName);
        new XmlSerializer(entityObj.GetType()).Serialize(file, entityObj);
    }

    public static object? XmlDeserialize(string filename, Type entityType)
    {
        using var reader = XmlReader.Create(filename);
        return new XmlSerializer(entityType).Deserialize(reader);
    }

    public static void BinSerialize(object obj, string fileName)
    {
        using var writer = XmlDictionaryWriter.CreateBinaryWriter(File.Create(fileName));
        new DataContractSerializer(obj.GetType()).WriteObject(writer, obj);
    }

    /// <summary>The caller names the type: a file must never choose which classes are built.</summary>
    public static T? BinDeserialize<T>(string fileName)
    {
        using var reader = XmlDictionaryReader.CreateBinaryReader(File.ReadAllBytes(fileName), XmlDictionaryReaderQuotas.Max);
        return (T?)new DataContractSerializer(typeof(T)).ReadObject(reader);
    }

    /// <summary>The text of one element of each row, by the number in another.</summary>
    public static Dictionary<int, string> LoadXml(string filename, string keyTag, string valueTag, string text)
    {
        var values = new Dictionary<int, string>();
        foreach (var line in Utils.LoadXmlConfig(filename, text).DocumentElement!.Cast<XmlNode>().Where(line => !Utils.IsCommented(line)))
        {
            var keyText = line[keyTag]?.InnerText ?? "";
            if (TableCell.TryInt(keyText, out var key))
                values.Add(key, line.GetChild(valueTag).InnerText);
            else
                Log.Error($"LoadXml Error : {filename} ID={keyText}");
        }
        return values;
    }

    /// <summary>The rows by id; every public field needs its element.</summary>
    public static Dictionary<uint, T> LoadXml<T>(string filename, string text) where T : class, new() => XmlUtils.ReadRows<T>(filename, text, strict: true);
}
