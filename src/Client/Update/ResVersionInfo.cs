namespace Courtlark.Client;

/// <summary>A resource package that the patch service lists.</summary>
/// <param name="ResVer">The resource version that is reached with it.</param>
/// <param name="AllVersion">Its whole version without the dots: the name of its download folder.</param>
/// <param name="md5Str">Lower-case hexadecimal; without one the package is not checked.</param>
public sealed record ResVersionInfo(int ClientVer, int ResVer, string AllVersion, string Url, long ZipSize, string? md5Str);
