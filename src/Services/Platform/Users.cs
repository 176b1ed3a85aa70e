namespace Courtlark.Services;

sealed class Users(Accounts accounts)
{
    readonly Dictionary<uint, User> byAccount = [];

    public IEnumerable<User> Online => byAccount.Values.Where(user => user.Link != null);

    public User Of(Account account) => byAccount.GetValueOrDefault(account.Id) ?? (byAccount[account.Id] = new(accounts, account.Id));

    public User? Find(string? playerId) => byAccount.Values.FirstOrDefault(user => user.Id == playerId);
}
