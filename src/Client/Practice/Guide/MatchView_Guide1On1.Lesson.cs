using static Courtlark.Client.GameMatch_Guide1ON1;

namespace Courtlark.Client;

/// <summary>The view of the one-on-one lesson. This part has what is said and done at each step.</summary>
public sealed partial class MatchView_Guide1On1
{
    /// <summary>Outweighs whatever else the computer player has in mind.</summary>
    const int FORCED_ODDS = 10000;

    Player Home => _match.homePlayer;
    Player Away => _match.awayPlayer!;

    void OnStepForward(uint step)
    {
        switch (step)
        {
            case TIP_OFF:
                Say(UIPlayPlot.RIGHT, Home, DialogStep.eStep1_1, MatchSoundEvent.Dialog1);
                Client.pause = true;
                break;
            case JUMP:
                Client.pause = true;
                AwaitPress(Command.Rebound, OnReboundPress);
                Teach("ClickRebound", MatchSoundEvent.Voiceover1);
                break;
            case BALL_WON:
                Start(PointAtClock());
                break;
            case FIRST_SHOT:
                Start(AskForShot());
                break;
            case SCORED:
                Start(AnswerGoal());
                break;
            case DEFEND:
                Say(UIPlayPlot.LEFT, Away, DialogStep.eStep6_0, MatchSoundEvent.Dialog6);
                Client.pause = true;
                Home.operMode = Player.OperMode.None;
                break;
            case MISSED_SHOT:
                Start(MissShot());
                break;
            case CHECK_BALL:
                Start(AskForCheck());
                break;
            case SECOND_SHOT:
                Start(AskForSecondShot());
                break;
        }
    }

    void Teach(string tip, MatchSoundEvent sound)
    {
        ShowTip(tip);
        MatchSoundPlayer.Instance.PlaySound(sound);
    }

    void Force(AIState.Type state) => Away.m_aiMgr?.SetTransaction(state, FORCED_ODDS, true);

    void OnReboundPress()
    {
        if (VirtualGameServer.Instance is not { } server || !VirtualGameServer.paused && server.timeScale != 0)
            return;
        server.ForceExecCmd(Command.Rebound);
        Client.pause = false;
    }

    IEnumerator<Wait> PointAtClock()
    {
        yield return Wait.Until(() => Home.m_bOnGround);
        Client.pause = true;
        Say(UIPlayPlot.RIGHT, Away, DialogStep.eStep3_1, MatchSoundEvent.Dialog3);
        HightlightTime(true);
    }

    IEnumerator<Wait> AskForShot()
    {
        HightlightTime(false);
        Teach("OffenseGuide", MatchSoundEvent.Voiceover2);
        HighlightButton(Command.Shoot, true);
        yield return Wait.Until(() => !Home.m_bWithBall);
        HighlightButton(Command.Shoot, false);
    }

    void OnShoot(UBasketball ball)
    {
        if (ball.m_actor == Home && Home.IsDefended())
            ShowTip("ShootUndefended", DEFENDED_TIP_TIME);
    }

    IEnumerator<Wait> AnswerGoal()
    {
        yield return Wait.Until(() => _match.IsInState(MatchState.State.eBegin));
        Client.pause = true;
        Say(UIPlayPlot.RIGHT, Away, DialogStep.eStep5_1, MatchSoundEvent.Dialog4);
    }

    void OnDefensePress()
    {
        Client.pause = false;
        Away.m_stamina.ResetStamina();
        Force(AIState.Type.eCrossOver);
    }

    IEnumerator<Wait> MissShot()
    {
        yield return Wait.Until(() => !Away.m_bWithBall || Away.m_StateMachine.m_curState?.IsCommandValid(Command.Shoot) == true);
        Force(AIState.Type.eShoot);
        yield return Wait.Until(() => !Away.m_bWithBall);
        Away.operMode = Player.OperMode.None;
        Home.operMode = Player.OperMode.Input;
        var ball = Ball!;
        yield return Wait.Until(() => _match.mGuideStep != MISSED_SHOT || ball.m_ballState == BallState.eLoseBall && ball.curVel == IM.Vector3.zero);
        if (_match.mGuideStep != MISSED_SHOT)
            yield break;
        ShowMarkers(ball);
        yield return Wait.Until(() => ball.m_owner != null);
        DestroyMarkers();
    }

    IEnumerator<Wait> AskForCheck()
    {
        Teach("CheckBall", MatchSoundEvent.CheckBallGuide);
        yield return Wait.Until(() => _match.m_ruler.toCheckBallTeam == null);
        HideTips();
    }

    IEnumerator<Wait> AskForSecondShot()
    {
        Say(UIPlayPlot.RIGHT, Away, DialogStep.eStep9_0, MatchSoundEvent.Dialog7);
        Home.m_enableMovement = Home.m_enableAction = false;
        yield return Wait.Until(() => !Home.m_bWithBall);
        Home.m_enableMovement = true;
        Away.operMode = Player.OperMode.AI;
        HideTips();
        HighlightButton(Command.Shoot, false);
    }

    void OnPlotNext()
    {
        if (_curDialogStep == DialogStep.eStep1_1)
        {
            Say(UIPlayPlot.RIGHT, Away, DialogStep.eStep1_2, MatchSoundEvent.Dialog2);
            return;
        }
        _dialog?.Hide();
        switch (_curDialogStep)
        {
            case DialogStep.eStep1_2:
                Client.pause = false;
                _match.m_stateMachine.SetState(MatchState.State.eTipOff);
                HideTips();
                break;
            case DialogStep.eStep3_1:
                _match.waitingStep4 = true;
                Client.pause = false;
                break;
            case DialogStep.eStep5_1:
                Client.pause = false;
                break;
            case DialogStep.eStep6_0:
                _curDialogStep = DialogStep.eNone;
                Teach("Defense", MatchSoundEvent.Voiceover3);
                AwaitPress(Command.Defense, OnDefensePress);
                break;
            case DialogStep.eStep6_1:
                OverView.m_canMoveNext = true;
                break;
            case DialogStep.eStep9_0:
                Home.m_enableAction = true;
                Teach("Shoot2", MatchSoundEvent.Voiceover4);
                HighlightButton(Command.Shoot, true);
                break;
        }
    }

    protected override void EnterState(MatchState.State state)
    {
        base.EnterState(state);
        if (!_match.enableGuide)
            return;
        if (state == MatchState.State.eOver)
        {
            HideTips();
            DestroyMarkers();
            Start(SayGoodbye());
        }
        // The view hears of the goal just before the match takes its next step.
        else if (state == MatchState.State.eGoal && _match.mGuideStep == FIRST_SHOT)
        {
            HighlightButton(Command.Shoot, false);
            HideTips();
        }
    }

    IEnumerator<Wait> SayGoodbye()
    {
        yield return Wait.Until(() => OverView.m_done);
        Say(UIPlayPlot.RIGHT, Away, DialogStep.eStep6_1, MatchSoundEvent.Dialog5);
    }
}
