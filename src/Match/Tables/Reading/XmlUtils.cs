using System.Globalization;
using System.Reflection;
using System.Xml;

namespace Courtlark.Match;

/// <summary>A row of a table that <see cref="XmlUtils.LoadXml"/> fills by the names of its fields.</summary>
public class ItemBase
{
    public int ID;
}

/// <summary>Reads a table's XML. Attributes may be left out or empty, but not wrong.</summary>
public static class XmlUtils
{
    public static int XmlGetAttr_Int(XmlNode element, string name, int missing = 0) =>
        Attribute(element, name) is { } text ? int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture) : missing;

    public static string XmlGetAttr_String(XmlNode element, string name, string missing = "") =>
        Attribute(element, name) ?? missing;

    public static float XmlGetAttr_Float(XmlNode element, string name, float missing = 0) =>
        Attribute(element, name) is { } text ? float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture) : missing;

    public static Number XmlGetAttr_Number(XmlNode element, string name, Number missing = default) =>
        Attribute(element, name) is { } text ? Number.Parse(text) : missing;

    public static Vector2 XmlGetAttr_Vec2(XmlNode element) =>
        new(XmlGetAttr_Number(element, "x"), XmlGetAttr_Number(element, "y"));

    public static Vector2 XmlGetAttr_IMVec2(XmlNode element) => XmlGetAttr_Vec2(element);

    public static Vector3 XmlGetAttr_Vec3(XmlNode element) =>
        new(XmlGetAttr_Number(element, "x"), XmlGetAttr_Number(element, "y"), XmlGetAttr_Number(element, "z"));

    /// <summary>A child element that must be there.</summary>
    public static XmlElement GetChild(this XmlNode parent, string name) =>
        parent[name] ?? throw new FormatException($"\"{parent.Name}\" has no element \"{name}\"");

    /// <summary>The child elements of that name; none when there is no parent.</summary>
    public static IEnumerable<XmlElement> Children(XmlNode? parent, string name) =>
        parent?.ChildNodes.OfType<XmlElement>().Where(child => child.Name == name) ?? [];

    static string? Attribute(XmlNode element, string name) =>
        element.Attributes?[name]?.Value is { Length: > 0 } text ? text : null;

    /// <summary>The rows of a file by id. Each public field is read from the element of its name; a missing one keeps its default.</summary>
    public static Dictionary<uint, T> LoadXml<T>(string fileName, string text) where T : ItemBase, new() => ReadRows<T>(fileName, text, strict: false);

    /// <summary>The same for any class. When strict, a missing element or a node that is no row fails the whole file.</summary>
    public static Dictionary<uint, T> ReadRows<T>(string fileName, string text, bool strict) where T : class, new()
    {
        var rows = new Dictionary<uint, T>();
        foreach (XmlNode line in Utils.LoadXmlConfig(fileName, text).DocumentElement!)
        {
            if (strict && line is not XmlElement)
                throw new FormatException($"{fileName}: \"{line.Name}\" is no row");
            if (line is not XmlElement || Utils.IsCommented(line))
                continue;
            var idText = line["ID"]?.InnerText ?? "";
            if (!uint.TryParse(idText, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
            {
                Debug.LogErrorFormat("LoadXml Error : {0} ID={1}", typeof(T).Name, idText);
                continue;
            }

            var row = new T();
            foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                if (line[field.Name] is { } cell)
                {
                    SetField(row, field, cell.InnerText);
                    continue;
                }
                Debug.LogErrorFormat("LoadXml Error : {0} not find filed {1} type {2}", typeof(T).Name, field.Name, field.FieldType);
                if (strict)
                    throw new FormatException($"{fileName}: row {id} has no element \"{field.Name}\"");
            }
            rows.Add(id, row);
        }
        return rows;
    }

    static void SetField(object row, FieldInfo field, string text)
    {
        if (field.FieldType == typeof(int))
            field.SetValue(row, int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture));
        else if (field.FieldType == typeof(uint))
            field.SetValue(row, uint.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture));
        else if (field.FieldType == typeof(string))
            field.SetValue(row, text);
    }
}
