/*
 * Carries four texts of a help entry, which may be null.
 */
namespace Courtlark.Client;

public sealed class WalkThroughData
{
    public string? description;
    public string? value;
    public string? desc;
    public string? ext1;
}
