namespace Courtlark.Client;

/// <summary>A chapter of the career.</summary>
public sealed class Chapter
{
    public uint id;
}
