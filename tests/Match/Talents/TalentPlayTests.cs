using static Courtlark.Match.SkillBuff;
using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>Talents that take a play of several players. Those with a chance are played with many seeds.</summary>
public class TalentPlayTests
{
    static T Teach<T>(Player player, uint skill, BName kind) where T : SkillBuff
    {
        player.m_skillSystem.AddSkill(Skill(Command.Null, ActionClips.Low, skill, (SkillSpecParam.ePass_speed, 10)), false, null);
        player.m_buffSystem.AddTalentBuff((uint)kind);
        return player.Buff<T>()!;
    }

    /// <summary>The row gives 0.25 for the skill and 0.1 for its strengthening.</summary>
    [Fact]
    public void A_pass_may_knock_down_a_defender_and_still_arrive()
    {
        Assert.InRange(Enumerable.Range(1, 40).Count(seed => KnocksDown(new(seed), 1)), 6, 24);
        Assert.DoesNotContain(Enumerable.Range(1, 40), seed => KnocksDown(new(seed), -1.5));
    }

    /// <param name="x">Where the defender stands; the catcher is at 3 and only reaches out for 3 metres.</param>
    static bool KnocksDown(ActionStage stage, double x)
    {
        var (passer, catcher, defender) = (stage.Home(0), stage.Home(1), stage.Away(0));
        var talent = Teach<TalentBuff_DestructionPass>(passer, GameConst.DESTRUCTION_PASS, BName.DestructionPass);
        stage.Place(stage.Away(1), 0, -6);
        stage.Place(catcher, 3, 5);
        stage.Place(passer, -3, 5, catcher);
        stage.Place(defender, x, 5.5);
        stage.GiveBall(passer);
        Mark(passer.m_animAttributes.m_pass, ActionClips.Low, ("OnPass", 9));
        passer.m_passTarget = catcher;
        stage.Cast(passer, Skill(Command.Pass, ActionClips.Low, 900000, (SkillSpecParam.ePass_speed, 10)));

        var (knocked, faster) = (false, false);
        for (var step = 0; step < 60; step++)
        {
            stage.Step();
            knocked |= defender.CurState() == State.eKnocked;
            faster |= catcher.IsActive(BName.FeedBackBuff_DestructionPass);
        }
        Assert.Equal(knocked, faster);
        Assert.Equal(catcher, stage.Ball.m_catcher);
        Assert.False(knocked && talent.GetTalentActive());
        return knocked;
    }

    /// <summary>0.5 at most for the better hands and 0.35 for the skill.</summary>
    [Fact]
    public void A_steal_from_in_front_may_break_the_dribble()
    {
        var stage = new ActionStage();
        var (holder, thief) = (stage.Home(0), stage.Away(0));
        var talent = Teach<TalentBuff_MagicBreak>(thief, GameConst.MAGIC_BREAK, BName.MagicBreak);
        thief.m_finalAttrs!["steal"] = 1000;
        stage.Place(holder, 0, 5);
        stage.Place(thief, 0, 6, holder);
        holder.FaceTo(thief.position);
        Assert.False(talent.TryActiveBuff(holder, null));
        stage.GiveBall(holder);

        var broken = 0;
        for (var attempt = 0; attempt < 1000; attempt++)
        {
            thief.m_stamina.m_curStamina = 5;
            if (talent.TryActiveBuff(holder, _ => broken++))
                Assert.Equal((4, true), ((int)thief.m_stamina.m_curStamina, holder.m_isMagicBreaked));
        }
        Assert.InRange(broken, 800, 900);

        var draws = stage.Match.m_random._curState;
        thief.m_stamina.m_curStamina = Number.half;
        Assert.False(talent.TryActiveBuff(holder, null));
        thief.m_stamina.m_curStamina = 5;
        holder.forward = -holder.forward;
        Assert.False(talent.TryActiveBuff(holder, null));
        Assert.Equal(draws, stage.Match.m_random._curState);
    }

    /// <summary>Two shots that count are needed, and with 0.35 each does.</summary>
    [Fact]
    public void Shots_from_the_middle_distance_set_off_a_bonus_for_the_next()
    {
        var stage = new ActionStage();
        var shooter = stage.Home(0);
        var talent = Teach<TalentBuff_DetonationTime>(shooter, GameConst.DETONATION_TIME, BName.DetonationTime);
        void Shoot(bool scores, Area area)
        {
            shooter.area = area;
            talent.OnEvent(PlayerActionEventHandler.AnimEvent.eShoot, shooter, new List<bool> { false, scores, true, false });
        }

        for (var shot = 0; shot < 50; shot++)
            Shoot(true, Area.eNear);
        Assert.Equal(BState.InActive, talent.m_state);

        var shots = 0;
        for (var time = 0; time < 200; time++)
        {
            var before = shots;
            while (talent.m_state != BState.Active)
            {
                Shoot(false, Area.eMiddle);
                Shoot(true, Area.eMiddle);
                shots++;
            }
            Assert.True(shots - before >= 2);
            Shoot(time % 2 == 0, Area.eFar);
            Assert.Equal(BState.InActive, talent.m_state);
        }
        Assert.Equal(2 / 0.35, shots / 200.0, 0.8);
    }

    [Fact]
    public void A_call_for_an_alley_oop_opens_the_lob_for_a_while()
    {
        var stage = new ActionStage();
        var (passer, receiver) = (stage.Home(0), stage.Home(1));
        var lob = new TalentBuff_PassAlleyoop(passer);
        var call = new TalentBuff_RequireAlleyoop(receiver);
        passer.m_buffSystem.AddBuff(lob, 1);
        receiver.m_buffSystem.AddBuff(call, 1);
        stage.Place(passer, 2, 7);
        stage.Place(receiver, 0, 10.5);
        stage.GiveBall(passer);
        stage.Step();
        Assert.Equal((BState.None, BState.None), (call.m_state, lob.m_state));

        stage.Cast(receiver, Skill(Command.RequireAlleyoop, ActionClips.Low));
        stage.Step(3);
        Assert.Equal((Area.eMiddle, BState.Active, BState.Active), (passer.area, call.m_state, lob.m_state));
        stage.Place(receiver, 0, 8.5);
        stage.Step(2);
        Assert.Equal((BState.Active, BState.InActive), (call.m_state, lob.m_state));
        stage.Step(60);
        Assert.Equal((BState.None, BState.None), (call.m_state, lob.m_state));
    }
}
