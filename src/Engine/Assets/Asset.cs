namespace Courtlark.Engine;

/// <summary>Something that was read from content, or made like it, and is shared by those who use it.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>Destroys it for everybody who uses it; the next load reads it again.</summary>
    public void Destroy()
    {
        if (Gone)
            return;
        Gone = true;
        Release();
    }

    /// <summary>Gives back what the garbage collector does not know of. An asset that a sweep drops is merely collected.</summary>
    internal virtual void Release() { }
}
