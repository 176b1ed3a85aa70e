namespace Courtlark.Client;

/// <summary>A resource, and the names of those that it depends on.</summary>
public sealed class DependItem
{
    public string name = "";
    public List<string> list = [];
}
