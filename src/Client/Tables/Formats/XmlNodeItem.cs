namespace Courtlark.Client;

/// <summary>What a node of a document is.</summary>
public enum ItemType
{
    Element,
    Attritube,
}

/// <summary>A node in the map of an <see cref="XmlZip"/>: its path, its name, and whether it is an element or an attribute.</summary>
public sealed record XmlNodeItem(string Xpath, string Text, ItemType ItemType)
{
    public override string ToString() => Xpath;
}
