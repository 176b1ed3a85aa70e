namespace Courtlark.Client;

/// <summary>The screen over a match that loads. It drives the loading.</summary>
public sealed class UIMatchLoading : Component
{
    /// <param name="simple">A picture and a bar instead of the players' cards.</param>
    public void Refresh(bool simple) { }
}
