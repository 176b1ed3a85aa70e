using HalvexSDK;

namespace Courtlark.Client.Tests;

public sealed class AccountRulesTests : ClientTest
{
    [Theory]
    [InlineData("abc123", "Abcdefg1", "Abcdefg1", "")]
    [InlineData("abcde12345", "Abcdefg!", "Abcdefg!", "")]
    [InlineData("", "", "", LoginUtils.ErrUsernameEmpty)]
    [InlineData("abc12", "", "", LoginUtils.ErrUsernameInvalid)]
    [InlineData("abc123\n", "", "", LoginUtils.ErrUsernameInvalid)]
    [InlineData("abc123", "", "", LoginUtils.ErrPasswordEmpty)]
    [InlineData("abc123", "abcdefg", "", LoginUtils.ErrPasswordLength)]
    [InlineData("abc123", "Abcdefgh", "", LoginUtils.ErrPasswordComplexity)]
    [InlineData("abc123", "Abcdefg1", "", LoginUtils.ErrPasswordMismatch)]
    public void A_registration_names_its_first_mistake(string name, string password, string confirmation, string mistake) =>
        Assert.Equal(new(mistake == "", mistake), LoginUtils.RegisterValidateForm(name, password, confirmation));

    [Theory]
    [InlineData(" +86-13800135678 ", true)]
    [InlineData("8619900135678", true)]
    [InlineData("12800135678", false)]
    [InlineData("1380013567", false)]
    [InlineData("1380013567８", false)]
    public void Mobile_numbers(string number, bool isValid) => Assert.Equal(isValid, LoginUtils.IsValidChinaMobile(number));

    [Theory]
    [InlineData("3100", "sequence wrong 31")]
    [InlineData("3000", "length should be not 0")]
    [InlineData("3001" + "00000000000000000000000000000000" + "01" + "0000" + "01" + "05", "params id invalid")]
    [InlineData("3082", "the key is empty or cut short")]
    public void A_malformed_public_key_is_named(string der, string error) =>
        Assert.Equal(error, Assert.Throws<FormatException>(() => HalvexEncryptHelper.GetRSAParametersPub(Convert.ToBase64String(Convert.FromHexString(der)))).Message);

    [Fact]
    public void The_secret_never_stands_at_an_end_of_the_data() =>
        Assert.Equal([1, 2], Enumerable.Range(0, 200).Select(_ => HalvexEncryptHelper.GetPostData("#", "{}", "").IndexOf('#')).Distinct().Order());

    [Fact]
    public void Five_names_are_remembered_without_doubles()
    {
        foreach (var name in (string[])["a", "b", "", "c", "d", "e", "f", "c"])
            SavedAccounts.PutFirst(name);
        Assert.Equal("c|f|e|d|b", Prefs.Get(LoginUtils.AccountKey, ""));
    }

    [Fact]
    public void A_second_helper_gives_way_to_the_first()
    {
        var first = OtherSDK.MonoHelper.Instance;
        var second = new SceneObject("Second").Add<OtherSDK.MonoHelper>();
        Step();
        Assert.True(second == null);
        Assert.Same(first, OtherSDK.MonoHelper.Instance);
        Assert.Same(first.Object.Parent, MonoHelper.Instance.Object.Parent);
    }

    [Fact]
    public void A_payment_without_a_native_side_is_answered_as_failed()
    {
        var receiver = new SceneObject("Till", MonoHelper.Root).Add<Till>();
        NativeSide.Create("some.Helper").Call("AliPay", "s3cret order", "Till", nameof(Till.Paid), NativeObject.Activity);
        Step(2);
        Assert.Equal("-1", receiver.Result);
        Assert.DoesNotContain(Lines, line => line.Contains("s3cret"));
    }

    [Theory]
    [InlineData("https://play.example", true, "")]
    [InlineData("https://play.example", false, "SDK测试环境")]
    [InlineData("https://QA.example", false, "游戏服测试环境 | SDK测试环境")]
    [InlineData("http://192.168.1.100:8642", true, "", false)]
    public void The_test_notice_stays_only_while_it_has_something_to_say(string address, bool isFormal, string warnings, bool isNamedByBuild = true)
    {
        var before = (ServerAddressGetter.Address, ServerAddressGetter.IsNamedByBuild, BuildParamGetter.UseZVKFormalAdress);
        (ServerAddressGetter.Address, ServerAddressGetter.IsNamedByBuild, BuildParamGetter.UseZVKFormalAdress) = (address, isNamedByBuild, isFormal);
        var prompt = new SceneObject().Add<Code.Tools.TestEnvironmentPrompt>();
        var second = new SceneObject().Add<Code.Tools.TestEnvironmentPrompt>();
        Step();
        Assert.True(second == null);
        (ServerAddressGetter.Address, ServerAddressGetter.IsNamedByBuild, BuildParamGetter.UseZVKFormalAdress) = before;
        Assert.Equal((warnings, warnings != ""), (prompt.Warnings, prompt != null));
    }

    sealed class Till : Component
    {
        public string? Result;

        public void Paid(string result) => Result = result;
    }
}
