namespace Courtlark.Client;

public sealed class SceneDynamicADData
{
    public string name = "";
    public List<SingleAD> ADs = [];
}
