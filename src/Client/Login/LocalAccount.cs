namespace Courtlark.Client;

/// <summary>The account of a player who plays without servers: what the platform would answer him.</summary>
static class LocalAccount
{
    const string ID = "1";
    const uint BADGE_BOOK = 1;

    /// <summary>A guard who drives, one who attacks the rim, and a centre.</summary>
    static readonly uint[] roles = [1001, 1003, 1005];

    // TODO: goes when the login screen leads to the hall.
    public static IEnumerator<Wait> SignIn()
    {
        while (SceneManager.Instance.IsLoading)
            yield return Wait.Frame;
        GameSystem.mTime = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var answer = Enter();
        MainPlayer.Instance.AccountID = answer.player_id;
        PlatNetwork.Instance.EnterPlat(answer);
    }

    public static EnterPlatResp Enter()
    {
        var info = new PlayerInfo
        {
            acc_id = ulong.Parse(ID),
            acc_id_str = ID,
            acc_name = Environment.UserName,
            name = Environment.UserName,
            level = 1,
            captain = roles[0],
            extra_info = new(),
            simple_info = new() { basketball = 1 },
            badge_info = new() { badge_book = { new() { id = BADGE_BOOK, been_used = 1 } } },
        };
        foreach (var id in roles)
            info.extra_info.roles.Add(new() { id = id, level = 1, quality = 1, star = 1, grade = 1, identity = 1, badge_book_id = BADGE_BOOK });
        return new() { player_id = ID, create_step = uint.MaxValue, info = info };
    }
}
