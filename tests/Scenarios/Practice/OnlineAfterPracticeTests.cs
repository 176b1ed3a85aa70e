using Courtlark.Services;

namespace Courtlark.Client.Tests;

public sealed class OnlineAfterPracticeTests : CourseTest
{
    const float TURN = 0.05f;
    const uint MATCH_SECONDS = 30, ZONE_DRILL = 10005;

    /// <summary>The first match's line-up and seed; the services draw new ones each time.</summary>
    byte[]? firstData;

    protected override ServiceOptions Configure(ServiceOptions options) =>
        options with { GameProtocol = EndpointProtocol.ENDPOINT_PROTOCOL_TCP, LinkTime = new Courtlark.Services.Tests.HandClock() };

    /// <summary>A whole match on the game server in which the player presses nothing. One digest for each turn.</summary>
    List<int> PlayOnline()
    {
        var earlier = MatchMsgCenter.notifyGameStart;
        RunLua("RoomByTypeCtrl.PlayAlone { match_type = 1, league_type = 3 }");
        StepUntil(() => MatchMsgCenter.notifyGameStart is { } started && started != earlier);
        Assert.Null(Client.mCurMatch);
        var notice = MatchMsgCenter.notifyGameStart!;
        notice.match_data!.match_time = MATCH_SECONDS;
        firstData ??= Codec.Encode(notice.match_data);
        notice.match_data = Codec.Decode<MatchDetailData>(firstData);

        StepUntil(() => Client.mCurMatch != null);
        var match = Match;
        Assert.True(match.m_config.isPVP);
        List<int> digests = [];
        match.AddOnJudgedEvent(() =>
        {
            if (!match.over)
                digests.Add(Digest(match));
        });
        StepUntil(() => match.running);
        for (var turn = 0; turn < 30_000 && MatchMsgCenter.exitGameResp == null; turn++)
        {
            if (TurnController.Instance.turnManager is not { } turns || turns.curExecTurnID >= turns.curServerTurnID)
                Thread.Sleep(1);
            Step(seconds: TURN);
        }
        Assert.True(match.over);
        ReturnToHall();
        return digests;
    }

    /// <summary>A digest of what the devices of a match compare.</summary>
    static int Digest(GameMatch match)
    {
        var digest = HashCode.Combine(match.m_random._curState, match.m_stateMachine.m_curState?.m_eState);
        foreach (var player in match.playerMgr)
            digest = HashCode.Combine(digest, player.position.x.raw, player.position.y.raw, player.position.z.raw, player.rotation.eulerAngles.y.raw, player.CurState());
        foreach (var ball in match.mCurScene.balls)
            digest = HashCode.Combine(digest, ball.position.x.raw, ball.position.y.raw, ball.position.z.raw, ball.m_ballState);
        return digest;
    }

    void ReturnToHall()
    {
        LuaScriptMgr.Instance!.CallLuaFunction("jumpToUI", "UIHall");
        AwaitHall();
        Step(20);
        AssertRestored();
    }

    [Fact]
    public void An_online_match_after_drills_and_courses_goes_as_it_did_before_them()
    {
        EnterHall();
        var fresh = PlayOnline();
        Assert.True(fresh.Distinct().Count() > MATCH_SECONDS / TURN / 2);

        // Left while the popup of a lost drill holds the stick.
        BeginCourse(ZONE_DRILL);
        var drill = (Drill)((GameMatch_Practise)Match).practise_behaviour;
        var trainee = new Trainee(drill);
        PlayUntil(() => drill.num_complete > 0, () =>
        {
            trainee.Act();
            return [];
        });
        trainee.LetGo();
        var stick = Client.mInputManager.UiJoystick!.Object.Need<HitBox>();
        drill.DoComplete();
        Assert.False(stick.Enabled);
        ReturnToHall();
        Assert.True(stick == null || stick.Enabled);

        BeginCourse(GUIDED_COURSE);
        PlayUntil(() => Course.curStep is { timeScale: 0, hintAction: [Command.Block] }, FollowCoach);
        ReturnToHall();

        Client.CreatePractiseGame(MatchType.MT_SKILLGUIDE, LeagueType.LT_PRACTISE, SKILL_COURSE, 0);
        AwaitCourt();
        Step(15);
        PressAndWait(Key.Return);
        ReturnToHall();

        Assert.Equal(fresh, PlayOnline());
        AssertNoErrors();
    }
}
