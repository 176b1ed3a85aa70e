namespace Courtlark.Client;

// TODO
public static class CommonAPIHelper
{
    public static void CheckPermission(string perm, string tips, int code) { }
}
