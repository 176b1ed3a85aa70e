/*
 * Holds the account's ties to other players: the friendship score and friends, counts of outfits
 * given and asked for, room invitations and the troop. TakeFriends fills most of it from the
 * player's data, with TakeIntimacy for the friendship part. The detailed troopsdata comes
 * separately through HandleUpdataTroopsData and is converted for scripts when Troopsdata is read.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: friendship, gifts, invitations, the troop, and what else ties players to each other.</summary>
public sealed partial class MainPlayer
{
    public uint intimacy_score; // friendship
    public List<uint> intimacy_openID = []; // friends
    public uint intimacy_currImg;
    public uint intimacy_luck;
    public uint present_fashion_times; // outfits given
    public uint request_fashion_times; // outfits asked for
    public readonly List<RoomActionResp> invitations = []; // into rooms, oldest first

    public TroopsInfo? troops; // the team that the player belongs to
    public TroopsData? troopsdata;
    public List<uint>? call_player_position; // whom the team looks for
    public uint call_player_grade;

    /// <summary>
    /// Set is given the data type along with the value, which a write to the field would bypass.
    /// GetGoodsCount reports this score as the number of FRIENDS_COIN.
    /// </summary>
    public uint IntimacyScore { get => intimacy_score; set => Set(ref intimacy_score, value, DataType.INTIMACY_SCORE); }
    public List<uint> Intimacy_openID => intimacy_openID;
    public uint Intimacy_currImg => intimacy_currImg;
    public uint Intimacy_luck => intimacy_luck;

    public LuaTable? Troopsdata => RecordOf(troopsdata, team => new
    {
        team.id, team.captain_id, team.cap_login_time, team.create_time, team.cur_count, team.notice, team.frame, team.group_id, team.group_key,
        team.group_openid, team.icon, team.name, extra_info = RecordOrEmpty(team.extra_info, TroopsExtraFields),
    });

    static object TroopsExtraFields(TroopsExtraInfo extra) => new
    {
        extra.apply_acc_id, extra.apply_time, extra.votes, extra.gold_times, extra.silver_times, extra.bronze_times, extra.cur_ticket, extra.win_times,
        extra.race_times, extra.master_grade, extra.flag, extra.voted_acc_id, extra.against_acc_id, extra.game_acc_id,
        members = ListOf(extra.members, one => new
        {
            one.acc_id, one.name, one.grade, one.icon, one.icon_frame, one.invited_time, one.izoneareaid, one.join_time, one.level, one.logout_time,
            one.open_id, one.platform_id, one.plat_id, one.position, one.sex, one.state, one.vip_level,
        }),
        invite_list = ListOf(extra.invite_list, invite => new { invite.src_acc_id, invite.dest_acc_id, invite.time }),
        frames = ListOf(extra.frames),
        icons = ListOf(extra.icons),
        master_honor = ListOf(extra.master_honor, honor => new { honor.time, honor.grade, honor.leaguer, honor.win_times }),
    };

    /// <summary>
    /// Replaces the whole record before telling scripts, so that they read the new Troopsdata. The
    /// separate troops field stays as it is.
    /// </summary>
    public void HandleUpdataTroopsData(Pack pack)
    {
        troopsdata = pack.Deserialize<UpdateTroopsInfo>().data;
        Tell("RanksExData.UpdateTroopsInfo", 0);
    }

    /// <summary>
    /// Without a record everything goes back to zero and an empty list, so no friends of an earlier
    /// state remain. Otherwise the list is the record's own, not a copy, and a change to one shows
    /// in the other.
    /// </summary>
    void TakeIntimacy(IntimacyInfo? record)
    {
        IntimacyScore = record?.intimacy_score ?? 0;
        intimacy_openID = record?.open_id ?? [];
        intimacy_currImg = record?.cur_image_id ?? 0;
        intimacy_luck = record?.cur_lucky ?? 0;
    }

    void TakeFriends(PlayerInfo info, ExtraSimpleInfo simple)
    {
        TakeIntimacy(simple.intimacy_info);
        present_fashion_times = simple.present_fashion_times;
        request_fashion_times = simple.request_fashion_times;
        troops = info.troops;
    }
}
