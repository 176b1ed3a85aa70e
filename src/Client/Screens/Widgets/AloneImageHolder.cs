namespace Courtlark.Client;

/// <summary>Carries one image of a template, for others to read.</summary>
public sealed class AloneImageHolder : Component
{
    [Setting] public string name { get; set; } = "";
    [Setting] public bool SaveToBytes;
    [Setting] public Texture? Texture { get; set; }
    [Setting] public string Desc_ImageName { get; set; } = "";
    [Setting] public int Desc_ImageWidth { get; set; }
    [Setting] public int Desc_ImageHeight { get; set; }
    [Setting] public byte[] ImageData = [];
}
