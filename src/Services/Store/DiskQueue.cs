namespace Courtlark.Services;

/// <summary>Reads and writes files away from the loop's thread, in the order of the calls: a slow disk delays nobody's turns.</summary>
sealed class DiskQueue(LoopQueue loop)
{
    Task last = Task.CompletedTask;

    /// <param name="work">Deals with its own failures.</param>
    /// <param name="then">Gets the result on the loop's thread.</param>
    public void Do<T>(Func<T> work, Action<T> then) => last = last.ContinueWith(_ =>
    {
        var result = work();
        loop.Post(() => then(result));
    }, TaskScheduler.Default);

    public void Do(Action work) => Do(() =>
    {
        work();
        return true;
    }, _ => { });

    public void Finish() => last.Wait();
}
