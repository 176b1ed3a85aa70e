namespace Courtlark.Client;

/// <summary>Calls listeners, and other steps whose failure must not end their caller.</summary>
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

    /// <summary>Logs what the step throws, and then gives null.</summary>
    public static T? Run<T>(Func<T?> step) where T : class
    {
        T? result = null;
        Run(() => { result = step(); });
        return result;
    }
}
