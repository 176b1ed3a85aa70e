namespace Courtlark.Client;

/// <summary>The path to the current node of a document: "/element" and "/@attribute" steps.</summary>
public sealed class MyXpath
{
    readonly List<string> steps = [];

    public void AddElement(string name) => steps.Add($"/{name}");
    public void AddAttribute(string name) => steps.Add($"/@{name}");
    public void RemoveLast() => steps.RemoveAt(steps.Count - 1);
    public void Clear() => steps.Clear();

    public override string ToString() => string.Concat(steps);
}
