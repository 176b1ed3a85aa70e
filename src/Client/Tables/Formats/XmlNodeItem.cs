namespace Courtlark.Client;

public enum ItemType
{
    Element,
    Attritube,
}

/// <summary>An element or attribute of a document: its path and its name.</summary>
public sealed record XmlNodeItem(string Xpath, string Text, ItemType ItemType)
{
    public override string ToString() => Xpath;
}
