using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>What single talents make of their events. Their rows stand in the test's tables; 2 is the shot rate, +0.5 in most rows.</summary>
public class TalentTests
{
    readonly GameMatch match = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));

    Player Mate => match.m_homeTeam.m_members[0];
    Player Holder => match.m_homeTeam.m_members[1];
    Player Rival => match.m_awayTeam.m_members[0];
    UBasketball Ball => match.mCurScene.mBall ?? match.mCurScene.CreateBall(false)!;

    T Give<T>(BName kind) where T : SkillBuff
    {
        Holder.m_buffSystem.AddTalentBuff((uint)kind);
        return Holder.m_buffSystem.Get<T>()!;
    }

    static double Ask(Player player, BName kind, SkillSpecParam param = SkillSpecParam.eShoot_rate, int index = 0)
    {
        var value = player.m_buffSystem.ApplyTalentBuff(kind, param, PrecNumber.one, index);
        return System.Math.Round((double)player.m_buffSystem.ApplyTalentFeedBackBUff(kind, param, value, index), 2);
    }

    static void Shoot(SkillBuff buff, Player player, bool scores, Area area = Area.eMiddle)
    {
        player.area = area;
        buff.OnEvent(AnimEvent.eShoot, player, new List<bool> { false, scores, area != Area.eFar, area == Area.eFar });
    }

    static void Place(Player one, Player other, Number distance) =>
        one.distToOthers[other.index] = other.distToOthers[one.index] = distance;

    void Goal(SkillBuff buff, Player scorer, bool dunk = false)
    {
        Ball.m_actor = scorer;
        Ball.m_isDunk = dunk;
        Ball.m_isLayup = false;
        buff.OnGoal(match.mCurScene.mBasket, Ball);
    }

    /// <summary>A perfect shot counts 1, a bad one -1, a blocked one -3; three are the most.</summary>
    [Theory]
    [InlineData(2, 7, 7)]
    [InlineData(3, 7, 7, 7, 7, 7)]
    [InlineData(0, 7, 8, 8)]
    [InlineData(1, 7, 7, 1, 7)]
    [InlineData(1, 7, 2, 4)]
    public void The_streak_of_good_shots_stays_in_its_limits(int expected, params int[] conditions)
    {
        var talent = Give<TalentBuff_AccurateShoot>(BName.AccurateShoot);
        foreach (var condition in conditions)
            talent.ActiveTalent(condition);
        Assert.Equal(expected, talent.SuccessCount);
        Assert.Equal(1 + 0.5 * expected, Ask(Holder, BName.AccurateShoot));
    }

    [Fact]
    public void Near_and_far_streaks_watch_their_own_shots()
    {
        var near = Give<TalentBuff_AddSelfShootRate>(BName.AddSelfShootRate);
        var far = Give<TalentBuff_AddSelfFarShootRate>(BName.AddSelfFarShootRate);
        List<(int, int)> counts = [];
        foreach (var (scores, area) in new[] { (true, Area.eFar), (true, Area.eFar), (true, Area.eMiddle), (false, Area.eNear) })
        {
            Shoot(near, Holder, scores, area);
            Shoot(far, Holder, scores, area);
            counts.Add((near.SuccessCount, far.SuccessCount));
        }
        Assert.Equal([(0, 1), (0, 2), (1, 2), (0, 2)], counts);
        Assert.Equal((BState.InActive, BState.Active), (near.m_state, far.m_state));
    }

    [Fact]
    public void A_bonus_on_call_lasts_for_the_time_of_its_row()
    {
        var talent = new TalentBuff_BoxoutAddHedgingDist(Holder, 2056, Number.one);
        Holder.m_buffSystem.AddBuff(talent, 2056);
        talent.ActiveTalent();
        Assert.Equal((BState.Active, Number.two), (talent.m_state, talent.m_remaintime));
        Assert.Equal(1.5, Ask(Holder, BName.BoxoutAddHedgingDist));
        talent.DisActiveTalent();
        Assert.Equal(1, Ask(Holder, BName.BoxoutAddHedgingDist));
    }

    [Fact]
    public void A_passed_bonus_is_good_for_one_shot()
    {
        Give<TalentBuff_AddShootRateByPass>(BName.AddShootRateByPass);
        var bonus = Mate.m_buffSystem.Get<FeedBackBuff_AddShootRateByPass>()!;
        Ball.m_passer = Rival;
        bonus.OnEvent(AnimEvent.eCatchPassBall, Mate, null);
        Assert.Equal(1, Ask(Mate, BName.FeedBack_AddShootRateByPass));
        Ball.m_passer = Holder;
        bonus.OnEvent(AnimEvent.eCatchPassBall, Mate, null);
        Assert.Equal([1.5, 1.0], [Ask(Mate, BName.FeedBack_AddShootRateByPass), Ask(Mate, BName.FeedBack_AddShootRateByPass)]);
        bonus.OnEvent(AnimEvent.eCatchPassBall, Mate, null);
        bonus.OnEvent(AnimEvent.ePass, Mate, null);
        Assert.Equal(BState.None, bonus.m_state);
    }

    /// <summary>Forwards in the own team: shots times 1.5; a small forward: anti-disturbance plus 20; two of the rivals' centres and guards: not there.</summary>
    [Fact]
    public void The_make_up_of_the_teams_counts()
    {
        var talent = Give<TalentBuff_BasketExpert>(BName.BasketExpert);
        var before = Holder.m_finalAttrs!["anti_disturb"];
        talent.GetAttrAddValue(Holder);
        Assert.Equal(before + 20, Holder.m_finalAttrs!["anti_disturb"]);
        Assert.Equal([1.5, 1.0], [Ask(Holder, BName.BasketExpert), Ask(Holder, BName.BasketExpert, SkillSpecParam.eRunSpeed)]);
    }

    [Fact]
    public void Failed_blocks_count_up_to_the_limit()
    {
        var talent = Give<TalentBuff_BackboardFool>(BName.BackboardFool);
        foreach (var success in new[] { false, false, true, false, false })
            talent.ActiveTalent(success);
        Assert.Equal(2.5, Ask(Holder, BName.BackboardFool));
    }

    [Theory]
    [InlineData(PositionType.PT_PF, 1.5, 1.0)]
    [InlineData(PositionType.PT_PG, 1.0, 1.5)]
    [InlineData(PositionType.PT_C, 1.5, 1.5)]
    public void A_mismatch_helps_forwards_and_guards_differently(PositionType position, double speed, double disturb)
    {
        var talent = Give<TalentBuff_AddMalPosition>(BName.AddMalPosition);
        Holder.m_position = position;
        Holder.m_defenseTarget = Rival;
        Rival.m_position = PositionType.PT_C;
        talent.OnAssumeDefendTarget();
        Assert.Equal(BState.None, talent.m_state);
        Rival.m_position = PositionType.PT_SG;
        talent.OnAssumeDefendTarget();
        Assert.Equal((speed, disturb), (Ask(Holder, BName.AddMalPosition, SkillSpecParam.eRunSpeed), Ask(Holder, BName.AddMalPosition, SkillSpecParam.eDisturb)));
    }

    [Fact]
    public void The_captain_answers_the_rivals_goals()
    {
        var captain = Give<TalentBuff_CaptainTalentOnGoal>(BName.CaptainTalentOnGoal);
        var counter = Rival.m_buffSystem.Get<FeedBack_CaptainTalentOnGoal>()!;
        Shoot(counter, Rival, false);
        for (var goal = 0; goal < 5; goal++)
            Shoot(counter, Rival, true);
        Assert.Equal(2.5, Ask(Holder, BName.CaptainTalentOnGoal));
        captain.OnEvent(AnimEvent.eDunk, Holder, true);
        Assert.Equal([1.0, 0.0], [Ask(Holder, BName.CaptainTalentOnGoal), Ask(Holder, BName.CaptainTalentOnGoal, SkillSpecParam.eRunSpeed)]);
    }

    /// <summary>Up to 5 metres 1.25, up to 3 metres 1.5.</summary>
    [Theory]
    [InlineData(2, 1.5)]
    [InlineData(3, 1.5)]
    [InlineData(4, 1.25)]
    [InlineData(6, 1.0)]
    public void A_defender_runs_faster_near_the_ball(int distance, double expected)
    {
        Give<TalentBuff_CaptainTalentDefenseSpeed>(BName.CaptainTalentDefenseSpeed);
        Place(Holder, Rival, distance);
        Rival.m_ball = Ball;
        Holder.m_team.m_role = GameMatch.MatchRole.eDefense;
        Assert.Equal(expected, Ask(Holder, BName.CaptainTalentDefenseSpeed));
        Holder.m_team.m_role = GameMatch.MatchRole.eOffense;
        Assert.Equal(1, Ask(Holder, BName.CaptainTalentDefenseSpeed));
    }

    /// <summary>The row lists 80 before 50: the last entry that is reached counts.</summary>
    [Theory]
    [InlineData(90u, 0.3)]
    [InlineData(60u, 0.3)]
    [InlineData(40u, 0.0)]
    public void Control_decides_the_captains_crossover(uint control, double expected)
    {
        Holder.m_finalAttrs!["control"] = control;
        Assert.Equal(expected, (double)Give<TalentBuff_CaptainTalentOnPGCrossOver>(BName.CaptainTalentOnPGCrossOver).GetControlRate(), 0.01);
    }

    /// <summary>The table gives each card an effect: 11 steadies, 13 helps the shot, 15 does both, 12 and 14 do nothing here.</summary>
    [Fact]
    public void Every_ball_brings_a_card()
    {
        var talent = Give<TalentBuff_CardSage>(BName.CardSage);
        List<double> seen = [];
        for (var draw = 0; draw < 200; draw++)
        {
            Ball.m_ballState = BallState.eUseBall;
            Ball.m_owner = Holder;
            talent.OnGrabBall(Ball, true);
            var card = (Ask(Holder, BName.CardSage), Ask(Holder, BName.CardSage, SkillSpecParam.eAnti_disturb));
            Assert.Equal(talent.curEffectId switch
            {
                11 => (1.0, 1.25),
                13 => (1.5, 1.0),
                15 => (1.5, 1.25),
                _ => (1.0, 1.0),
            }, card);
            seen.Add(talent.curEffectId);
        }
        Assert.Equal([11, 12, 13, 14, 15], seen.Distinct().Order());
        talent.OnDropBall(Ball);
        Assert.Equal(1, Ask(Holder, BName.CardSage));
    }

    [Fact]
    public void Dunks_make_the_next_dunk_harder_to_block()
    {
        var talent = Give<TalentBuff_FlyAttacker>(BName.FlyingAttacker);
        for (var goal = 0; goal < 6; goal++)
            Goal(talent, Holder, dunk: true);
        Goal(talent, Holder);
        Goal(talent, Rival);
        Assert.Equal([1.5, 1.1], [Ask(Holder, BName.FlyingAttacker, SkillSpecParam.eIgnore_Block), Ask(Holder, BName.FlyingAttacker, SkillSpecParam.eIgnore_Disturb)]);
    }

    /// <summary>0.01 * margin² + 0.02 * margin + 0.03, for 8 points at most.</summary>
    [Theory]
    [InlineData(12, 3, 0, 1.83)]
    [InlineData(12, 3, 1, 1.0)]
    [InlineData(4, 6, 1, 1.11)]
    [InlineData(4, 6, 0, 1.0)]
    [InlineData(5, 5, 0, 1.0)]
    public void The_margin_drives_the_fighter(int own, int other, int index, double expected)
    {
        Give<TalentBuff_IndomitableFighter>(BName.IndomitableFighter);
        match.m_homeScore = own;
        match.m_awayScore = other;
        Assert.Equal(expected, Ask(Holder, BName.IndomitableFighter, index: index), 0.07);
    }

    [Fact]
    public void Blocks_add_up_to_five()
    {
        var talent = Give<TalentBuff_ChafingFeast>(BName.ChafingFeast);
        for (var block = 0; block < 7; block++)
            talent.OnEvent(AnimEvent.eBlock, Holder, true);
        Assert.Equal(3.5, Ask(Holder, BName.ChafingFeast));
    }

    [Fact]
    public void Passes_near_a_defender_count_until_he_attacks()
    {
        var talent = Give<TalentBuff_ChaosSubsides>(BName.ChaosSubsides);
        Holder.m_team.m_role = GameMatch.MatchRole.eDefense;
        Place(Holder, Rival, 4);
        talent.TryActiveBuff(Rival);
        Assert.Equal(1, Ask(Holder, BName.ChaosSubsides));
        Place(Holder, Rival, 3);
        for (var pass = 0; pass < 5; pass++)
            talent.TryActiveBuff(Rival);
        Assert.Equal(2.5, Ask(Holder, BName.ChaosSubsides));
        Holder.m_team.m_role = GameMatch.MatchRole.eOffense;
        talent.GameUpdate(Number.half);
        Assert.Equal(1, Ask(Holder, BName.ChaosSubsides));
    }

    /// <summary>The row's factor for speed is 1.5: after two crossovers it counts as 3, twice.</summary>
    [Fact]
    public void Crossovers_wear_on_the_crosser()
    {
        Give<TalentBuff_DefendPose>(BName.DefendPose);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_DefendPose>()!;
        feedback.OnEvent(AnimEvent.eCrossOver, Rival, null);
        feedback.OnEvent(AnimEvent.eCrossOver, Rival, null);
        Assert.Equal([2.0, 9.0], [Ask(Rival, BName.FeedBack_DefendPose), Ask(Rival, BName.FeedBack_DefendPose, SkillSpecParam.eRunSpeed)]);
    }

    [Fact]
    public void Only_goals_of_the_talented_rival_demoralize()
    {
        Give<TalentBuff_Demoralize>(BName.Demoralize);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_Demoralize>()!;
        Goal(feedback, Mate);
        Assert.Equal(1, Ask(Rival, BName.FeedBackBuff_Demoralize));
        for (var goal = 0; goal < 5; goal++)
            Goal(feedback, Holder);
        Assert.Equal([2.5, 1.0], [Ask(Rival, BName.FeedBackBuff_Demoralize), Ask(Rival, BName.FeedBackBuff_Demoralize, SkillSpecParam.eRunSpeed)]);
    }

    [Fact]
    public void A_failed_block_near_by_changes_one_attempt()
    {
        Give<TalentBuff_FailBlock>(BName.BlockFail).SetState(BState.Active);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_FailBlock>()!;
        List<double> rates = [];
        foreach (var distance in new Number[] { 3, 2 })
        {
            Place(Holder, Rival, distance);
            feedback.PreEvent(AnimEvent.eLayup, Rival, null);
            rates.Add(Ask(Rival, BName.FeedBack_BlockFail));
        }
        rates.Add(Ask(Rival, BName.FeedBack_BlockFail));
        Assert.Equal([1.0, 1.5, 1.0], rates);
    }

    [Fact]
    public void Misses_from_the_middle_distance_build_up()
    {
        var talent = Give<TalentBuff_Ostrel>(BName.Ostrel);
        foreach (var area in new[] { Area.eMiddle, Area.eFar, Area.eMiddle, Area.eMiddle, Area.eMiddle })
            Shoot(talent, Holder, false, area);
        Assert.Equal(2.5, Ask(Holder, BName.Ostrel));
        Shoot(talent, Holder, true);
        Assert.Equal(1, Ask(Holder, BName.Ostrel));
    }

    [Fact]
    public void The_second_wind_needs_a_rest_in_between()
    {
        var talent = Give<TalentBuff_ExtremeOverdraft>(BName.ExtremeOverdraft);
        var stamina = Holder.m_stamina;
        List<BState> states = [];
        void Step(int share, Number seconds)
        {
            stamina.m_curStamina = stamina.m_maxStamina * share / 10;
            talent.GameUpdate(seconds);
            states.Add(talent.m_state);
        }
        Step(10, 1);
        Step(1, 1);
        Step(1, 3);
        Step(1, 1);
        Step(5, 1);
        Step(1, 1);
        Step(10, 1);
        Step(10, 1);
        Step(1, 1);
        Assert.Equal([BState.None, BState.Active, BState.None, BState.None, BState.None, BState.None, BState.None, BState.None, BState.Active], states);
    }

    /// <summary>Each assist after the first makes the leader's bonus count once more.</summary>
    [Fact]
    public void Assists_make_a_leader()
    {
        var talent = Give<TalentBuff_LeaderTime>(BName.LeaderTime);
        List<double> rates = [];
        for (var assist = 0; assist < 3; assist++)
        {
            talent.OnPlayerEvent(Player.EventType.Assist);
            rates.Add(Ask(Holder, BName.FeedBack_LeaderTimeSelf));
        }
        Assert.Equal([1.5, 2.0, 2.5], rates);
    }

    /// <summary>0.1 for each ten seconds away from 90, and 0.2, in the last 30 seconds.</summary>
    [Theory]
    [InlineData(30, 1.0)]
    [InlineData(20, 1.9)]
    [InlineData(0, 2.1)]
    public void Steals_succeed_late(int seconds, double expected)
    {
        Give<TalentBuff_Nordask>(BName.Nordask);
        match.m_gameTime._leftGameTimeSec = seconds;
        Assert.Equal(expected, Ask(Holder, BName.Nordask, SkillSpecParam.eSteal_rate), 0.02);
        Assert.Equal(1, Ask(Holder, BName.Nordask));
    }

    /// <summary>The second list, 0.125, joins in for shots in the last 30 seconds.</summary>
    [Fact]
    public void A_team_that_is_behind_catches_up()
    {
        var talent = Give<TalentBuff_PellorTime>(BName.PellorTime);
        List<double> rates = [];
        foreach (var (score, seconds) in new[] { (0, 40), (2, 40), (2, 20), (0, 20) })
        {
            match.m_awayScore = score;
            match.m_gameTime._leftGameTimeSec = seconds;
            talent.GameUpdate(Number.half);
            rates.Add(Ask(Holder, BName.PellorTime));
        }
        Assert.Equal([1.0, 1.5, 1.62, 1.0], rates);
    }

    [Fact]
    public void A_charge_needs_a_second_of_standing_still_and_goes_with_the_pass()
    {
        var talent = Give<TalentBuff_AccumulatePowerHit>(BName.AccumulatePowerHit);
        var quarter = new Number(0, 250);
        int StepsToCharge()
        {
            for (var step = 1; step < 10; step++)
            {
                talent.GameUpdate(quarter);
                if (talent.IsActiveBuff())
                    return step;
            }
            return 0;
        }

        Holder.area = Area.eNear;
        Holder.m_ball = Ball;
        Assert.Equal(0, StepsToCharge());
        Holder.area = Area.eFar;
        Assert.Equal(4, StepsToCharge());

        Holder.m_ball = null;
        var taken = Mate.m_buffSystem.Get<FeedBackBuff_AccumulatePowerHit>()!;
        taken.TryActiveBuff();
        talent.GameUpdate(quarter);
        Assert.Equal((BState.InActive, BState.Active), (talent.m_state, taken.m_state));
        taken.OnDropBall(Ball);
        taken.TryActiveBuff();
        Assert.Equal(BState.InActive, taken.m_state);
    }

    /// <summary>The number of rivals squared, times 0.1 for each rival after the first.</summary>
    [Theory]
    [InlineData(0, 1.0)]
    [InlineData(1, 1.0)]
    [InlineData(2, 1.4)]
    [InlineData(3, 2.8)]
    public void A_crowd_disturbs_more(int near, double expected)
    {
        Give<TalentBuff_MultipleInterfere>(BName.MultipleInterfere);
        foreach (var rival in match.m_awayTeam)
            Place(Holder, rival, near-- > 0 ? 3 : 4);
        Assert.Equal(expected, Ask(Holder, BName.MultipleInterfere, SkillSpecParam.eDisturb), 0.02);
    }

    [Fact]
    public void Far_from_rivals_shots_are_spared()
    {
        Give<TalentBuff_Vardun>(BName.Vardun);
        foreach (var player in match.m_homeTeam)
            Place(player, Rival, 4);
        Assert.Equal((1.0, 1.5), (Ask(Rival, BName.FeedBack_Vardun), Ask(Rival, BName.FeedBack_Vardun, SkillSpecParam.eDisturb)));
        Place(Holder, Rival, 3);
        Assert.Equal(1.5, Ask(Rival, BName.FeedBack_Vardun));
    }

    /// <summary>Each goal of the one mate who shoots adds 0.5, each miss 0.125. A factor counts as many times as there were goals: none, nothing is left.</summary>
    [Fact]
    public void Team_mates_attempts_carry_over()
    {
        Give<TalentBuff_NewFennit>(BName.NewFennit);
        Assert.Equal([1.0, 0.0], [Ask(Holder, BName.NewFennit), Ask(Holder, BName.NewFennit, SkillSpecParam.eRunSpeed)]);
        var attempts = Mate.m_buffSystem.Get<FeedBack_NewFennit>()!;
        foreach (var scores in new[] { true, true, false, false })
            Shoot(attempts, Mate, scores);
        Assert.Equal(2.25, Ask(Holder, BName.NewFennit));
    }

    [Fact]
    public void An_attempt_that_starts_near_the_talent_is_spoilt_once()
    {
        Give<TalentBuff_ReduceShootRate>(BName.ReduceShootRate);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_ReduceShootRate>()!;
        var shoot = Rival.m_StateMachine.GetState(PlayerState.State.eShoot)!;
        List<double> rates = [];
        foreach (var distance in new Number[] { 3, 2 })
        {
            Place(Holder, Rival, distance);
            feedback.OnPreEnterState(null, shoot);
            rates.AddRange([Ask(Rival, BName.FeedBack_ReduceShootRate), Ask(Rival, BName.FeedBack_ReduceShootRate)]);
        }
        Assert.Equal([1.0, 1.0, 1.5, 1.0], rates);
    }

    /// <summary>Two conditions fit the shot rate, plus 0.25 and times 1.5.</summary>
    [Theory]
    [InlineData(60u, 60u, 1.5)]
    [InlineData(60u, 40u, 1.25)]
    [InlineData(40u, 40u, 1.0)]
    public void The_last_attribute_that_reaches_its_threshold_counts(uint first, uint second, double expected)
    {
        Give<TalentBuff_PlayerAddBuff_One>(BName.PlayerAddBuff_One);
        Holder.m_finalAttrs!["anti_disturb"] = first;
        Holder.m_finalAttrs!["control"] = second;
        Assert.Equal(expected, Ask(Holder, BName.PlayerAddBuff_One));
    }

    /// <summary>A forward rushes for two seconds, 1.5 times as fast, for 10 of his stamina.</summary>
    [Theory]
    [InlineData(10, 2, 1.5)]
    [InlineData(9, 2, 1.0)]
    [InlineData(10, 3, 1.0)]
    public void A_call_for_the_ball_starts_a_sprint(int stamina, int distance, double expected)
    {
        var talent = Give<TalentBuff_RequireBallRush>(BName.RequireBallRush);
        Holder.m_stamina.m_curStamina = stamina;
        foreach (var mate in match.m_homeTeam)
            mate.position = Vector3.zero;
        Holder.position = new(distance, 0, 0);
        talent.ActiveTalent(PositionType.PT_SF);
        Assert.Equal(expected, Ask(Holder, BName.RequireBallRush, SkillSpecParam.eRunSpeed));
    }

    /// <summary>The row's part of the court reaches from -2 to 2 and from 5 to 9, borders excluded.</summary>
    [Theory]
    [InlineData(0, 6, true)]
    [InlineData(2, 6, false)]
    [InlineData(0, 5, false)]
    public void Some_talents_need_a_place(int x, int z, bool active)
    {
        var talent = Give<TalentBuff_Tolbrand>(BName.Tolbrand);
        Holder.position = new(x, 0, z);
        talent.GameUpdate(Number.half);
        Assert.Equal(active, talent.m_state == BState.Active);
    }

    /// <summary>From 3 points ahead times 1.5, from 3 behind plus 0.25.</summary>
    [Theory]
    [InlineData(5, 2, 1.5)]
    [InlineData(4, 2, 1.0)]
    [InlineData(2, 2, 1.0)]
    [InlineData(2, 5, 1.25)]
    [InlineData(3, 5, 1.0)]
    public void The_score_counts_after_a_tip(int own, int other, double expected)
    {
        Give<TalentBuff_ReboundingPassAndBoxout>(BName.ReboundingPassAndBoxout);
        match.m_homeScore = own;
        match.m_awayScore = other;
        Assert.Equal(expected, Ask(Holder, BName.ReboundingPassAndBoxout));
    }

    [Theory]
    [InlineData(29, false)]
    [InlineData(31, true)]
    [InlineData(59, true)]
    [InlineData(61, false)]
    [InlineData(121, true)]
    [InlineData(151, false)]
    public void Diagonal_shots_are_better(int degrees, bool active)
    {
        var angle = Math.Deg2Rad(degrees);
        Assert.Equal(active, TalentBuff_TruthOfShoot.IsDiagonal(Vector3.Angle(new(Math.Cos(angle), 0, Math.Sin(angle)), Vector3.right)));
    }

    [Fact]
    public void Goals_feed_vengeance_whatever_the_row_says()
    {
        var talent = Give<TalentBuff_Vengeance>(BName.Vengeance);
        Shoot(talent, Holder, true);
        Shoot(talent, Holder, false);
        talent.OnEvent(AnimEvent.eDunk, Holder, true);
        Assert.Equal([2.0, 4.0], [Ask(Holder, BName.Vengeance), Ask(Holder, BName.Vengeance, SkillSpecParam.eRunSpeed)]);
    }

    /// <summary>The row pairs 30 with 0.2 and 10 with 0.5; the thresholds are sorted, the chances are not.</summary>
    [Theory]
    [InlineData(5u, 0.2)]
    [InlineData(20u, 0.5)]
    [InlineData(90u, 0.5)]
    public void A_falling_player_may_still_pass(uint control, double expected)
    {
        var talent = Give<TalentBuff_limitPass>(BName.limitPass);
        Assert.False(talent.TryActiveBuff());
        Holder.m_finalAttrs!["control"] = control;
        Holder.m_ball = Ball;
        Place(Holder, Mate, 2);
        var passes = Enumerable.Range(0, 1000).Count(_ => talent.TryActiveBuff());
        Assert.Equal(expected, passes / 1000.0, 0.06);
        Assert.Equal(Mate, talent.CurPassTartget);
    }

    /// <summary>Rivals have to lead by 5 within 60 seconds.</summary>
    [Theory]
    [InlineData(true, 3, 2)]
    [InlineData(false, 3)]
    [InlineData(false, 3, -2, 2)]
    [InlineData(true, 3, -2, 2, 2)]
    public void A_run_of_the_rivals_calls_for_a_star(bool expected, params int[] scores)
    {
        var talent = Mate.m_buffSystem.Get<TalentBuff_SuperStarPrepare>()!;
        foreach (var score in scores)
            talent.OnScoreChanged(score < 0, Math.Abs(score));
        Assert.Equal(expected, talent.ConditionMatched == TalentBuff_SuperStarPrepare.ConditionType.Score);
        if (!expected)
            return;

        var begin = match.m_stateMachine.GetState(MatchState.State.eBegin)!;
        for (var play = 0; play < 50 && talent.ConditionMatched != TalentBuff_SuperStarPrepare.ConditionType.None; play++)
            talent.OnEnterMatchState(null, begin);
        var star = Assert.Single(match.m_homeTeam, player => player.m_buffSystem.CheckSkillBuffActive(BName.SuperStar));
        Assert.Equal(1.5, Ask(star, BName.SuperStar));
        star.m_buffSystem.Update(Number.half);
        Assert.Equal(1, Ask(star, BName.SuperStar));
    }

    [Theory]
    [InlineData(4, 0, false)]
    [InlineData(7, 2, false)]
    [InlineData(10, 3, true)]
    public void The_MVP_score_unlocks_skills(int score, int skills, bool highest)
    {
        var talent = Give<TalentBuff_TopBattle>(BName.TopBattle);
        talent.CheckSkillActive(score);
        Assert.Equal((skills, highest), (talent.GetCurSkillList().Count, talent.HasHighestMvpSkill()));
    }

    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(2, 5, true)]
    [InlineData(2, 4, false)]
    public void Certain_score_differences_are_controlled(int own, int other, bool active)
    {
        match.m_homeScore = own;
        match.m_awayScore = other;
        var talent = Give<TalentBuff_ScoreControlMaster>(BName.ScoreControlMaster);
        talent.SetBuffActive();
        Assert.Equal(active, talent.m_state == BState.Active);
    }

    [Fact]
    public void A_block_is_avenged_by_a_goal()
    {
        var talent = Give<TalentBuff_TitForTat>(BName.TitForTat);
        List<BState> states = [];
        void Step()
        {
            talent.GameUpdate(Number.half);
            states.Add(talent.m_state);
        }
        talent.TryActiveTalent(match.m_awayTeam.First(player => player.m_position == PositionType.PT_C));
        Step();
        talent.TryActiveTalent(match.m_awayTeam.First(player => player.m_position == PositionType.PT_SF));
        Step();
        Goal(talent, Rival);
        Step();
        Goal(talent, Holder);
        Step();
        Assert.Equal([BState.InActive, BState.Active, BState.Active, BState.InActive], states);
    }

    /// <summary>One is for shooters and needs a shot straight from a catch, the other for play under the basket.</summary>
    [Fact]
    public void A_goal_wakes_one_bloodline_and_puts_the_other_to_sleep()
    {
        var one = Give<TalentBuff_FightingBloodline_One>(BName.FightingBloodline_One);
        var two = Give<TalentBuff_FightingBloodline_Two>(BName.FightingBloodline_Two);
        List<(double, double)> rates = [];
        void Catch(State next)
        {
            one.OnEvent(AnimEvent.eCatchPassBall, Holder, null);
            one.OnEnterState(null, Holder.m_StateMachine.GetState(next)!);
            rates.Add((Ask(Holder, BName.FightingBloodline_One), Ask(Holder, BName.FightingBloodline_Two)));
        }
        foreach (var dunk in new[] { false, true })
        {
            Goal(one, Holder, dunk);
            Goal(two, Holder, dunk);
            Catch(State.eRun);
            Catch(State.eShoot);
        }
        Assert.Equal([(1.0, 1.0), (1.5, 1.0), (1.0, 1.5), (1.0, 1.5)], rates);
    }
}
