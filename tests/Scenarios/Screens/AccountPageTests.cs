namespace Courtlark.Client.Tests;

public sealed class AccountPageTests : KeyboardTest
{
    const string PAGE = "UIAccount(Clone)";

    public AccountPageTests()
    {
        EnterHall();
        Choose("UIHall(Clone)/Doors/Account");
        Await(PAGE);
    }

    /// <summary>Types into the fields, one after the other, and presses the page's button.</summary>
    static void FillIn(string topic, params string[] texts)
    {
        Choose($"{PAGE}/Body/Topics/{topic}");
        Press(Key.Right);
        while (Focus.Current!.Parent!.Name != "Field1" && Input.Typing)
            Press(Key.Up);
        foreach (var text in texts)
        {
            Input.Send(text);
            Press(Key.Return);
        }
        Press(Key.Return);
    }

    [Fact]
    public void A_guest_gives_his_account_a_name_and_a_password()
    {
        FillIn("SET_PASSWORD", "nightowl", "lantern123", "lantern124");
        Assert.Equal("The two passwords differ.", TextOf($"{PAGE}/Body/Details/Field3/Error"));
        FillIn("SET_PASSWORD", "nightowl", "lantern123", "lantern123");
        StepUntil(() => LuaHelper.GetUserAccountName() == "nightowl");
    }

    [Fact]
    public void Logging_out_asks_first_and_leads_to_the_sign_in()
    {
        Choose($"{PAGE}/Body/Topics/LOG_OUT");
        Press(Key.PadStart);
        Await("PopupMessage1");
        Press(Key.Return);
        StepUntil(() => Scenes.First<UILogin>() != null);
        Assert.DoesNotContain(Lines, line => line.Contains(".lua:"));
    }
}
