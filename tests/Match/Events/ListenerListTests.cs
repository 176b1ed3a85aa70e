namespace Courtlark.Match.Tests;

public class ListenerListTests
{
    sealed class Listener(string name) : IGone
    {
        public bool IsGone { get; set; }
        public override string ToString() => name;
    }

    readonly ListenerList<Listener> list = new();
    readonly Listener a = new("a"), b = new("b"), c = new("c"), d = new("d");

    string Tell(Action<Listener>? told = null)
    {
        var names = "";
        foreach (var listener in list)
        {
            names += listener;
            told?.Invoke(listener);
        }
        return names;
    }

    [Fact]
    public void Priority_then_age_and_the_gone_are_passed_over()
    {
        list.Add(a);
        list.Add(b, 1);
        list.Add(c, -1);
        list.Add(d);
        Assert.Equal("cadb", Tell());
        a.IsGone = true;
        Assert.Equal("cdb", Tell());
    }

    [Fact]
    public void However_many_views_listen_the_others_keep_their_order()
    {
        foreach (var listener in new[] { a, b, c, d })
            list.Add(listener);
        for (var views = 0; views < 20; views++)
            list.Add(new(""), views % 2);
        Assert.Equal("abcd", Tell());
    }

    [Fact]
    public void Changes_while_telling()
    {
        list.Add(a);
        list.Add(b);
        list.Add(c, 1);
        // Taking out the one being told moves the next one into its place, where the walk has already been.
        Assert.Equal("ac", Tell(listener => { if (listener == a) list.Remove(a); }));
        Assert.Equal("bcd", Tell(listener => { if (listener == b) list.Add(d, 2); }));
    }

    [Fact]
    public void Misuse_is_logged()
    {
        using var log = new LogCapture();
        list.Add(null);
        list.Add(a);
        list.Add(a);
        Assert.Equal("aa", Tell());
        list.Remove(a);
        Assert.Equal("", Tell());
        list.Remove(a);
        new ListenerList<Listener> { StrangersWarn = true }.Remove(a);
        Assert.Equal(["Listener already registered.", "Listener haven't registered."], log.Errors);
        Assert.Equal(["Listener is null.", "Listener haven't registered."], log.Warnings);
    }
}
