using System.Text.RegularExpressions;

namespace HalvexSDK;

/// <summary>The verdict on an input, with the message for the player when it fails.</summary>
public readonly record struct ValidateResult(bool IsSuccess, string ErrorMsg)
{
    public static ValidateResult Ok() => new(true, "");
    public static ValidateResult Fail(string? message) => new(false, message ?? "");

    /// <summary>The first failure wins.</summary>
    public ValidateResult And(ValidateResult next) => IsSuccess ? next : this;
}

/// <summary>The rules for account names, passwords and phone numbers. Digits are ASCII only, and no line break may follow.</summary>
public static partial class LoginUtils
{
    public const int PasswordMinLength = 8, PasswordMaxLength = 24;
    public const int MaxAccounts = 5;
    public const string AccountKey = "SavedAccounts";
    public const char AccountSeparator = '|';

    public const string ErrUsernameEmpty = "用户名不能为空";
    public const string ErrUsernameInvalid = "用户名需6-10位字母或数字";
    public const string ErrPasswordEmpty = "密码不能为空";
    public const string ErrPasswordLength = "密码长度需8-24位";
    public const string ErrPasswordComplexity = "密码需包含大小写字母和数字/特殊字符";
    public const string ErrPasswordMismatch = "两次输入的密码不一致";
    public const string ErrPhoneEmpty = "请输入手机号码";
    public const string ErrPhoneInvalid = "手机号码无效";
    public const string ErrVeryfiCodeEmpty = "验证码不能为空";

    [GeneratedRegex(@"^[a-zA-Z0-9]{6,10}\z")]
    private static partial Regex UsernamePattern { get; }

    [GeneratedRegex(@"^(?=.*[a-z])(?=.*[A-Z])(?=.*[0-9!@#$%^&*]).{8,24}\z")]
    private static partial Regex PasswordPattern { get; }

    [GeneratedRegex(@"^(?:\+?86[- ]?)?1[3-9][0-9]{9}\z")]
    private static partial Regex ChinaMobilePatternSimple { get; }

    public static ValidateResult ValidateAccount(string? name) =>
        string.IsNullOrEmpty(name) ? ValidateResult.Fail(ErrUsernameEmpty) : Require(UsernamePattern.IsMatch(name), ErrUsernameInvalid);

    public static ValidateResult ValidatePasswordPair(string? password, string? confirmation) =>
        string.IsNullOrEmpty(password) ? ValidateResult.Fail(ErrPasswordEmpty)
        : Require(password.Length is >= PasswordMinLength and <= PasswordMaxLength, ErrPasswordLength)
            .And(Require(PasswordPattern.IsMatch(password), ErrPasswordComplexity))
            .And(Require(password == confirmation, ErrPasswordMismatch));

    public static ValidateResult RegisterValidateForm(string? name, string? password, string? confirmation) =>
        ValidateAccount(name).And(ValidatePasswordPair(password, confirmation));

    public static ValidateResult ValidatePhoneNumber(string? number) =>
        Require(!string.IsNullOrEmpty(number), ErrPhoneEmpty).And(Require(IsValidChinaMobile(number), ErrPhoneInvalid));

    public static bool IsValidChinaMobile(string? input) => input != null && ChinaMobilePatternSimple.IsMatch(input.Trim());

    public static ValidateResult ValidatePasswordRetrieval(string? number, string? code, string? password, string? confirmation) =>
        ValidatePhoneNumber(number).And(Require(!string.IsNullOrEmpty(code), ErrVeryfiCodeEmpty)).And(ValidatePasswordPair(password, confirmation));

    static ValidateResult Require(bool holds, string otherwise) => holds ? ValidateResult.Ok() : ValidateResult.Fail(otherwise);
}
