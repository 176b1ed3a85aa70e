using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class SkillStateTests
{
    readonly ActionStage stage = new();
    readonly Player player;

    public SkillStateTests() => player = stage.Home(0);

    [Theory]
    [InlineData("a/b/c", 1, Player.HandWithBall.eNone, "b")]
    [InlineData("a/b/c", 5, Player.HandWithBall.eNone, "a")]
    [InlineData("L:left&R:right", 0, Player.HandWithBall.eRight, "right")]
    [InlineData("L:left&R:right", 0, Player.HandWithBall.eLeft, "left")]
    [InlineData("a/R:right&L:left", 1, Player.HandWithBall.eNone, "left")]
    public void The_clip_fits_the_key_and_the_hand(string text, int key, Player.HandWithBall hand, string clip)
    {
        player.m_eHandWithBall = hand;
        Assert.Equal(clip, ((PlayerState_Skill)player.m_StateMachine.GetState(State.eRequireBall)!)._ParseAction(text, key));
    }

    [Fact]
    public void A_skill_is_paid_once_and_bound_until_it_ends()
    {
        var skill = ActionStage.Skill(Command.Rebound, ActionClips.Low);
        skill.curLevel!.stama = 8;
        player.m_stamina.m_curStamina = 100;
        player.m_stamina.m_bEnableRecover = false;
        stage.Cast(player, skill);
        stage.Step();
        var state = (PlayerState_Skill)player.m_StateMachine.m_curState!;
        Assert.Equal((State.eRebound, skill, 92), (state.m_eState, state.m_curExecSkill, player.m_stamina.m_curStamina));
        stage.Step(30);
        Assert.Equal((State.eStand, null, 92), (player.CurState(), state.m_curExecSkill, player.m_stamina.m_curStamina));
        Assert.Equal((8, 8), (state.maxStaminaCost, state.minStaminaCost));
    }

    /// <summary>The window belongs to the player: another one in the same clip has his own.</summary>
    [Fact]
    public void A_combo_window_opens_and_closes_with_the_clip()
    {
        foreach (var one in new[] { player, stage.Home(1) })
        {
            var attributes = new PlayerAnimAttribute.AnimAttr(ActionClips.Low);
            attributes.keyFrame.Add(new PlayerAnimAttribute.KeyFrame_Combo("Combo", 10, 7, 5));
            one.m_animAttributes.m_pass[ActionClips.Low] = attributes;
        }
        stage.GiveBall(player);
        stage.Cast(player, ActionStage.Skill(Command.Pass, ActionClips.Low));
        stage.Step();
        List<bool> open = [];
        for (var step = 0; step < 14; step++)
        {
            stage.Step();
            open.Add(player.m_StateMachine.m_curState!.IsInCombo(7));
        }
        Assert.Equal(4, open.Count(isOpen => isOpen));
        Assert.False(stage.Home(1).m_StateMachine.GetState(State.ePass)!.IsInCombo(7));
    }
}
