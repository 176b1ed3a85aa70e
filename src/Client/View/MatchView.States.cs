namespace Courtlark.Client;

/// <summary>What the player sees when a phase of the match begins or ends.</summary>
public partial class MatchView
{
    void MatchStateMachine.IListener.OnEnterState(MatchState? lastState, MatchState state) => EnterState(state.m_eState);
    void MatchStateMachine.IListener.OnExitState(MatchState state) => ExitState(state.m_eState);

    protected virtual void EnterState(MatchState.State state)
    {
        // A state may have been left again at once; its view is not entered then.
        if (_match.IsInState(state) && matchStateView.TryGetValue(state, out var view))
        {
            Log.Info($"Enter MatchStateView {state}");
            view.Enter();
        }
        DropLastPicture();
        switch (state)
        {
            case MatchState.State.eBegin:
                CreateGUI();
                if (m_cam != null)
                {
                    m_cam.Enabled = true;
                    m_cam.m_PositionImmediately = true;
                    m_cam.Positioning(true);
                }
                m_camFollowPath?.Enabled = false;
                break;
            case MatchState.State.ePlaying:
                m_cam?.m_PositionImmediately = false;
                break;
            case MatchState.State.eFoul:
                m_uiMatch?.ShowMsg(UIMatch.MSGType.eFoul_24, true);
                break;
            case MatchState.State.eShowRule or MatchState.State.eOpening:
                m_uiMatch?.displayObject.Active = false;
                break;
            case MatchState.State.eOver:
                tipView?.HideAllTip();
                if (!IsReplay)
                    m_uiMatch?.displayObject.Active = false;
                if (m_uiController != null)
                    m_uiController.Object.Active = false;
                break;
            case MatchState.State.eTipOff:
                CreateGUI();
                break;
            case MatchState.State.eFreeThrowStart:
                tipView?.ShowAnimTip("gameInterface_text_DetermineBall");
                break;
            case MatchState.State.ePlayerCloseUp:
                CreateGUI();
                StartCloseUp();
                break;
        }
    }

    void StartCloseUp()
    {
        if (m_cam != null)
        {
            m_cam.Enabled = true;
            m_cam.Positioning(true);
            m_cam.m_PositionImmediately = false;
            m_cam.m_moveSpeed = m_cam.m_CloseUpRestoreSpeed;
            if (ViewOf(mainRole)?.model?.head is { } head)
                m_cam.m_Zoom?.SetZoom(head.Position, ZoomType.ePlayerCloseUp);
        }
        if (_match.m_gameTime.m_bOverTime)
            m_uiMatch?.ShowGameCounterUI(false);
        ViewOf(mvpPlayer)?.SetCrownState(true);
    }

    protected virtual void ExitState(MatchState.State state)
    {
        if (state is MatchState.State.eGoal or MatchState.State.eFoul or MatchState.State.eFreeThrowStart)
            TakeLastPicture();
        matchStateView.GetValueOrDefault(state)?.Exit();
        switch (state)
        {
            case MatchState.State.eOpening or MatchState.State.eOverTime:
                if (m_camFollowPath == null)
                    break;
                m_camFollowPath.Stop();
                m_camFollowPath.Enabled = false;
                m_cam?.Enabled = true;
                break;
            case MatchState.State.ePlaying:
                _ShowCheckBallIndicator(false);
                m_goRebPlacementTip?.Active = false;
                GiveBack(mGoIndicator, CHECK_BALL_MARK);
                mGoIndicator = null;
                break;
            case MatchState.State.eFoul:
                m_uiMatch?.ShowMsg(UIMatch.MSGType.eFoul_24, false);
                break;
            case MatchState.State.eOver:
                m_camFollowPath?.Stop();
                GiveBack(m_goRebPlacementTip, REBOUND_MARK);
                m_goRebPlacementTip = null;
                break;
            case MatchState.State.eFreeThrowStart:
                tipView?.HideAnimTip("gameInterface_text_DetermineBall");
                break;
        }
    }
}
