namespace Courtlark.Services.Tests;

/// <summary>Gives each test services of its own.</summary>
public abstract class StandTest : IDisposable
{
    protected readonly Stand stand = new();

    public void Dispose()
    {
        stand.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Is(ErrorID expected, uint result) => Assert.Equal(expected, (ErrorID)result);
}
