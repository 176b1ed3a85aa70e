namespace Courtlark.Client.Tests;

/// <summary>A test of tables that compares lists as text.</summary>
public abstract class TableRowsTest : TableTest
{
    protected static string Words<T>(IEnumerable<T>? items) => items == null ? "null" : string.Join(' ', items);
}
