namespace Courtlark.Client;

/// <summary>The signed-in account: what is chosen of the things owned, for all roles, such as the ball and its skin, the frame of one's messages, badge books and outfit collections.</summary>
public sealed partial class MainPlayer
{
    public uint ball = 1; // in use
    public uint skinBallId; // in use
    public List<uint> newSkinBallIds = []; // owned, but not looked at
    public uint talkMatch; // the frame around what the player says
    public BadgeSystemInfo badgeSystemInfo = new();
    public FashionCollectionsAwardsInfo? fashionCollectionsAwardsInfo;
    public List<FashionCollectionInfo> fashionCollectionInfo = [];

    public int newSkinBallidsCount => newSkinBallIds.Count;

    public void AddNewSkinBallId(uint id)
    {
        if (newSkinBallIds.Contains(id))
            return;
        Log.Info($"--AddNewSkinBallId-{id}-");
        newSkinBallIds.Add(id);
    }

    public bool ContainsNewSkinBallId(uint id) => newSkinBallIds.Contains(id);
    public bool RemoveNewSkinBallId(uint id) => newSkinBallIds.Remove(id);

    void TakeLooks(PlayerInfo info, ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        skinBallId = simple.skin_ball_id;
        fashionCollectionsAwardsInfo = complex.fashion_collections_awards;
        badgeSystemInfo.books = info.badge_info?.badge_book ?? badgeSystemInfo.books;
    }
}
