namespace Courtlark.Client;

/// <summary>For steps of the outside services whose failure must not end their caller.</summary>
static class Guarded
{
    /// <summary>Logs what the step throws.</summary>
    public static void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
