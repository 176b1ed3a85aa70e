namespace Courtlark.Client;

/// <summary>How a step sets up the court. All of it stays until a later step changes it.</summary>
public partial class PractiseBehaviourGuide
{
    /// <summary>Where a step names a player: the ball, or as its owner nobody.</summary>
    const int BALL = -1, NOBODY = -1, SAME_OWNER = -2;

    void RunStep(PractiseStep step)
    {
        Log.Info($"PractiseStep: Run step:{step.ID} {step.name}");
        stepFailed = false;
        reported.Clear();
        StartObjective(step);
        GameBegin(step);
        Timing(step);
        ShowDialog(step);
        PlaySound(step);
        ShowVoiceover(step);
        SetOppo(step);
        PlayTrack(step);
        SetCanPick(step);
        SetVisibility(step);
        SetBallOwner(step);
        PositionObjects(step);
        OrientateObjects(step);
        SetZoneConstrain(step);
        SetBehaviour(step);
        SetActionHint(step);
        SetDisabledAction(step);
        SetScreenEffect(step);
        SetSceneEffect(step);
        SetSceneTip(step);
        SetTimeScale(step);
        SetCameraTarget(step);
        HelpRebounds(step, true);
        stepRunningTime = 0;
    }

    void GameBegin(PractiseStep step)
    {
        if (step.gamebegin != 1)
            return;
        match.m_stateMachine.SetState(MatchState.State.eBegin);
        stepFinished = true;
        foreach (var player in playerMgr)
            player.m_StateMachine.GetState(PlayerState.State.eHold)?.AddValidStateTrasition(Command.CrossOver);
        if (objectives.Count > 0)
            paneObjective.Active = true;
    }

    void Timing(PractiseStep step)
    {
        var clock = match.m_gameTime;
        if (step.timing == 1)
            clock.m_gameMatchCountEnable = clock.m_game24CountEnable = true;
        clock.m_gameMatchCountStop = clock.m_count24TimeStop = step.timing != 1;
    }

    /// <summary>A player who is not named is in neither team's list. He keeps his <c>m_team</c>, which the match reads in every step.</summary>
    void SetOppo(PractiseStep step)
    {
        if (step.oppo == null)
            return;
        foreach (var player in playerMgr)
        {
            player.m_team.RemoveMember(player);
            player.m_defenseTarget = null;
        }
        foreach (var (attackerIndex, defenderIndex) in step.oppo)
        {
            var attacker = Join(attackerIndex, match.m_offenseTeam!);
            var defender = Join(defenderIndex, match.m_defenseTeam!);
            attacker?.m_defenseTarget = defender;
            defender?.m_defenseTarget = attacker;
        }
    }

    Player? Join(int index, Team team)
    {
        if (index < 0 || GetPlayer(index) is not { } player)
            return null;
        team.AddMember(player);
        player.m_team = team;
        return player;
    }

    void SetCanPick(PractiseStep step)
    {
        foreach (var player in playerMgr)
            player.m_alwaysForbiddenPickup = step.canPick?.Contains(player.index) != true;
    }

    void SetVisibility(PractiseStep step)
    {
        foreach (var (index, shown) in step.visible ?? [])
            if (index == BALL)
                matchView.ballView?.gameObject?.Active = shown;
            else if (shown)
                GetPlayerView(index)?.Show();
            else
                GetPlayerView(index)?.Hide();
    }

    void SetBallOwner(PractiseStep step)
    {
        if (step.ballOwner == NOBODY)
            ball.m_owner?.DropBall(IM.Vector3.zero);
        else if (step.ballOwner != SAME_OWNER && GetPlayer(step.ballOwner) is { } player && ball.m_owner != player)
            player.TakeBall(ball, caught: false);
    }

    void PositionObjects(PractiseStep step)
    {
        foreach (var (index, position) in step.position ?? [])
            if (index == BALL)
                ball.SetInitPos(position);
            else if (GetPlayer(index) is { } player)
                Place(player, position, frozen: step.timeScale == 0);
    }

    static void Place(Player player, IM.Vector3 position, bool frozen)
    {
        player.position = position;
        if (player.m_bWithBall)
        {
            player.m_bMovedWithBall = false;
            player.m_StateMachine.SetState(PlayerState.State.eStand, true);
        }
        if (frozen)
            player.GameUpdate(Number.zero);
    }

    void OrientateObjects(PractiseStep step)
    {
        foreach (var (index, target) in step.orientation ?? [])
            if (GetPlayer(index) is { } player && GetScenePoint(target) is { } point)
                player.FaceTo(point);
    }

    void SetZoneConstrain(PractiseStep step)
    {
        foreach (var zone in match.mCurScene.mGround.mZoneConstrain)
            zone.enabled = zone.name == step.zoneConstrain || zone.name == DefaultZoneConstrain.NAME;
    }

    void SetBehaviour(PractiseStep step)
    {
        var isControlled = false;
        foreach (var player in playerMgr)
        {
            var view = GetPlayerView(player.index);
            if (step.behaviour?.ContainsKey(player.index) != true)
            {
                LogBehaviour(step, player, "NONE");
                player.operMode = Player.OperMode.None;
                view?.HideIndicator();
            }
            else if (step.behaviour[player.index].type == PractiseStepBehaviourType.PlayerControl)
            {
                LogBehaviour(step, player, "PlayerControl");
                GiveToUser(player, view, step);
                isControlled = true;
            }
            else
            {
                LogBehaviour(step, player, "AI");
                GiveToComputer(player, view, step.behaviour[player.index]);
            }
        }
        if (!isControlled)
            InputReader.Instance.enabled = false;
    }

    static void LogBehaviour(PractiseStep step, Player player, string control) =>
        Log.Info($"StepID:{step.ID},PlayerID:{player.m_id},PlayerName:{player.m_name},ActionType:{control}");

    void GiveToUser(Player player, PlayerView? view, PractiseStep step)
    {
        player.operMode = Player.OperMode.Input;
        player.m_inputDispatcher!.m_enableMove = step.canMove;
        // The tag over the head and the stamina bar follow the main role.
        match.SetMainRole(matchView.mainAccID, player);
        var reader = InputReader.Instance;
        reader.player = player;
        reader.enabled = true;
        if (step.timeScale == 0)
            reader.Update(match, matchView);
        view?.ShowIndicator(GlobalConst.YELLOW, true);
        view?.infoVisualizer?.ShowStrengthBar(true);
        matchView.m_cam?.m_trLook = view?.gameObject;
    }

    void GiveToComputer(Player player, PlayerView? view, PractiseStepBehaviour behaviour)
    {
        player.operMode = Player.OperMode.AI;
        player.m_aiMgr!.m_enable = true;
        view?.HideIndicator();
        view?.infoVisualizer?.ShowStrengthBar(false);
        if (behaviour is { type: PractiseStepBehaviourType.Run2WayPoint, parameters: [var name, ..] }
            && GetScenePoint($"{(uint.TryParse(name, out var number) ? number : 0)}") is { } point
            && player.m_aiMgr.GetState(AIState.Type.ePractiseGuide_Run2Pos) is AI_PractiseGuide_Run2WayPoint run)
            run.targetPos = point;
    }

    static void SetDisabledAction(PractiseStep step)
    {
        foreach (var command in step.disabledAction ?? [])
            InputReader.Instance.player?.m_inputDispatcher?.DisableCommand(command);
    }

    void SetTimeScale(PractiseStep step)
    {
        SetTimeScale(stepFinished ? 1 : step.timeScale);
        if (step.timeScale == 0)
            matchView.m_uiController?.UpdateBtnCmd();
    }
}
