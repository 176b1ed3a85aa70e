namespace Courtlark.Client.Tests;

/// <summary>A test of tables that compares lists as text and minds only errors, since its cells are malformed on purpose.</summary>
public abstract class TableRowsTest : TableTest
{
    protected List<string> ErrorLines => Lines.FindAll(line => line.StartsWith("Error"));

    protected static string Words<T>(IEnumerable<T>? items) => items == null ? "null" : string.Join(' ', items);
}
