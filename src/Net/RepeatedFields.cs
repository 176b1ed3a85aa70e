namespace Courtlark.Net;

public static class RepeatedFields
{
    /// <summary>Lets an initializer fill a message's list, which cannot be assigned, from a sequence: <c>new() { frames = { turns } }</c>.</summary>
    public static void Add<T>(this List<T> field, IEnumerable<T> values) => field.AddRange(values);
}
