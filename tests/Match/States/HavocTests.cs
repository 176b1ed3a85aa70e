using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>Six players do whatever they can and are hit at any moment. Nobody may be left frozen, and no ball out of reach.</summary>
public class HavocTests
{
    static readonly State[] hits = [State.eFallGround, State.eKnocked, State.eFallLostBall, State.eBlocked, State.eBoxoutKnocked, State.eStand];

    static readonly (Command Command, State State, bool WithBall)[] moves =
    [
        (Command.Pass, State.ePass, true), (Command.Dunk, State.eDunk, true), (Command.Alleyoop, State.eAlleyoopPass, true),
        (Command.CrossOver, State.eCrossOver, true), (Command.CutIn, State.eCutIn, true), (Command.BackToBack, State.eBackToBack, true),
        (Command.Steal, State.eSteal, false), (Command.Block, State.eBlock, false), (Command.Rebound, State.eRebound, false),
        (Command.ReboundingBall, State.eReboundingBall, false), (Command.FollowingDunk, State.eFollowingDunk, false),
        (Command.FollowingLayup, State.eFollowingLayup, false), (Command.BodyThrowCatch, State.eBodyThrowCatch, false),
        (Command.Boxout, State.eBoxout, false), (Command.PickAndRoll, State.ePickAndRoll, false), (Command.CoverBack, State.eCoverBack, false),
    ];

    static readonly (SkillSpecParam, double)[] parameters =
    [
        (SkillSpecParam.eInterception_dist, 2), (SkillSpecParam.eInterception_get_ball_rate, 0.5), (SkillSpecParam.ePass_speed, 10),
        (SkillSpecParam.eSteal_dist, 3), (SkillSpecParam.eSteal_get_ball_rate, 0.5), (SkillSpecParam.eBlock_front_dist, 4), (SkillSpecParam.eBlock_back_dist, 4),
        (SkillSpecParam.eRebound_dist, 5), (SkillSpecParam.eRebound_height, 4), (SkillSpecParam.eReboundingBall_maxTimes, 3),
        (SkillSpecParam.eReboundingBall_maxHeight, 1), (SkillSpecParam.eReboundingball_maxRadius, 1), (SkillSpecParam.eFollowingDunk_radius, 8),
        (SkillSpecParam.eFollowingDunk_angle, 180), (SkillSpecParam.eFollowingDunk_forwardAngle, 180), (SkillSpecParam.eBodyThrowCatch_dist, 5),
        (SkillSpecParam.eBodyThrowCatch_rate, 1), (SkillSpecParam.eBodyThrowCatchPassDist, 9), (SkillSpecParam.eBodyThrowCatchPassAngle, 90),
        (SkillSpecParam.ePickAndRoll_range, 2), (SkillSpecParam.eBlockRisingProb, 0.5),
    ];

    [Fact]
    public void Everybody_can_play_on()
    {
        for (var seed = 1; seed <= 200; seed++)
            Play(seed);
    }

    static void Play(int seed)
    {
        var dice = new System.Random(seed);
        var stage = new ActionStage(seed);
        var players = stage.Match.playerMgr.m_Players;
        foreach (var player in players)
        {
            Prepare(player);
            stage.Place(player, dice.NextDouble() * 6 - 3, 7 + dice.NextDouble() * 4);
        }
        stage.GiveBall(players[dice.Next(6)]);

        for (var step = 0; step < 400; step++)
        {
            foreach (var player in players)
            {
                if (dice.Next(25) == 0)
                    player.m_StateMachine.SetState(hits[dice.Next(hits.Length)]);
                else if (player.CurState() == State.eStand && dice.Next(4) == 0)
                    Move(player, moves[dice.Next(moves.Length)]);
            }
            stage.Step();
            var holders = players.Where(player => player.m_bWithBall).ToList();
            Assert.True(holders.Count <= 1 && holders.SingleOrDefault() == stage.Ball.m_owner,
                $"seed {seed} step {step}: {string.Join(", ", holders)} hold the ball of {stage.Ball.m_owner}");
        }

        stage.Step(100);
        foreach (var player in players)
        {
            Assert.True(player.CurState() is State.eStand or State.eHold or State.eRun, $"seed {seed}: {player} stays in {player.CurState()}");
            Assert.True(player.m_enableMovement && player.m_enableAction && player.m_moveCollider.enabled && player.m_stamina.m_bEnableRecover,
                $"seed {seed}: {player} is frozen");
        }
        Assert.True(stage.Ball.m_ballState is BallState.eUseBall or BallState.eLoseBall, $"seed {seed}: the ball stays in {stage.Ball.m_ballState}");
    }

    static void Move(Player player, (Command Command, State State, bool WithBall) move)
    {
        if (move.WithBall != player.m_bWithBall)
            return;
        player.m_passTarget = player.m_alleyTarget = player.m_team.m_members.First(member => member != player);
        player.m_toSkillInstance = Skill(move.Command, ActionClips.High, 900000, parameters);
        player.m_StateMachine.SetState(move.State);
        player.m_toSkillInstance = null;
    }

    static void Prepare(Player player)
    {
        var marks = player.m_animAttributes;
        Mark(marks.m_pass, ActionClips.High, ("OnPass", 9));
        Mark(marks.m_interception, ActionClips.High, ("OnBlock", 3));
        Mark(marks.m_dunkNear, ActionClips.High, ("OnDunk", 15), ("blockable", 3));
        Mark(marks.m_crossOver, ActionClips.High, ("blockable", 3));
        Mark(marks.m_rebound, ActionClips.High, ("OnRebound", 6));
        Mark(marks.m_reboundingBall, ActionClips.High, ("OnRebound", 6));
        Mark(marks.m_block, ActionClips.High, ("OnBlock", 6));
        Mark(marks.m_catch, ActionClips.High, ("OnCatch", 6));
        var catches = player.m_StateMachine.GetState(State.eCatch)!.m_mapAnimType;
        foreach (var type in catches.Keys.ToList())
            catches[type] = ActionClips.High;
        Mark(marks.m_followingDunk, ActionClips.High, ("OnCatchBall", 6), ("OnDunk", 15), ("blockable", 3));
        Mark(marks.m_followingLayup, ActionClips.High, ("OnRebound", 6), ("OnLayupShot", 12), ("blockable", 3));
        Mark(marks.m_AlleyoopPass, ActionClips.High, ("OnPassBall", 3));
        foreach (var clip in (string[])["dunkAlleyOopF", "dunkAlleyOopB"])
            Mark(marks.m_AlleyoopDunk, clip, ("OnCatchBall", 9), ("OnDunk", 18), ("blockable", 3));
        player.m_skillSystem.AddSkill(Skill(Command.Interception, ActionClips.High, 900001, parameters), false, null);
        player.m_skillSystem.AddSkill(Skill(Command.AlleyoopDunk, ActionClips.High, 900002, parameters), false, null);
    }
}
