namespace Courtlark.Client;

public static class ErrorMessage
{
    /// <summary>Empty for a code without a text of its own.</summary>
    public static string GetMessage(uint code) => "";
}
