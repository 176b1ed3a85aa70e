namespace Courtlark.Client;

/// <summary>Orders packages by client version, then by resource version.</summary>
public sealed class ResVersionInfoComparer : IComparer<ResVersionInfo>
{
    public int Compare(ResVersionInfo? x, ResVersionInfo? y) => (x?.ClientVer, x?.ResVer).CompareTo((y?.ClientVer, y?.ResVer));
}
