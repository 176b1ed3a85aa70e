namespace Courtlark.Client;

public enum ImageFormat
{
    Tiff,
    Png,
    Jpg,
    Gif,
    Unknown,
}
