namespace Courtlark.Client;

/// <summary>The signed-in account: players who come back after a long time, and those who called them.</summary>
public sealed partial class MainPlayer
{
    public string? invite_code;
    public uint return_level;
    public uint return_login_days;
    public uint return_match_times;
    public uint ReturnTime;
    public uint again_new_flag;
    public uint back_confirmed;
    public List<TaskItem>? back_task_list;
    public uint RebackComerscore;
    public uint RebackComerAwardFlag;
    public List<uint>? returnSectionList;

    public uint call_awards;
    public List<string>? call_openids; // players whom he called back
    public List<string>? success_openids; // those who came
    public uint success_return;
    public uint share_return_times;
    public uint share_awards_times;

    public List<uint>? ReturnSectionList { get => returnSectionList; set => returnSectionList = value; }

    void TakeReturn(ExtraSimpleInfo simple)
    {
        again_new_flag = simple.again_new_flag;
        invite_code = simple.invite_code;
        return_level = simple.return_level;
        share_return_times = simple.share_return_times;
        share_awards_times = simple.share_awards_times;
        call_awards = simple.call_awards;
        call_openids = simple.call_openids;
        back_task_list = simple.back_task_list;
        return_login_days = simple.return_login_days;
        success_return = simple.success_return;
        back_confirmed = simple.back_confirmed;
        success_openids = simple.success_openids;
        return_match_times = simple.return_match_times;
        ReturnTime = simple.return_time;
        RebackComerscore = simple.return_task_info?.total_score ?? 0;
        RebackComerAwardFlag = simple.return_task_info?.awards_flag ?? 0;
        returnSectionList = simple.return_task_info?.score_awards_flags;
    }
}
