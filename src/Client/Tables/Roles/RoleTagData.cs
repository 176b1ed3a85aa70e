/*
 * Holds one tag; both icon names stay empty unless TagIcon has two parts.
 */
namespace Courtlark.Client;

public sealed class RoleTagData
{
    public uint TagID;
    public List<uint> RoleID = [];
    public string AtlasName = "";
    public string SpriteName = "";
}
