namespace Courtlark.Engine;

public abstract class Asset : EngineObject
{
    public void Destroy() { }
}
