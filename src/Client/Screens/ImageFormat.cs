namespace Courtlark.Client;

/// <summary>The format of a picture from the web.</summary>
public enum ImageFormat
{
    Tiff,
    Png,
    Jpg,
    Gif,
    Unknown,
}
