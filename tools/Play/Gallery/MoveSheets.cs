using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>
/// Saves a contact sheet of each skill that comes up in a match: eight moments, seen from the match camera's place. Prints how far feet
/// slid and the ball jumped. Players are pushed to use skills that have no sheet yet.
/// </summary>
sealed class MoveSheets(string folder)
{
    const int COLUMNS = 4, PICTURES = 8, WIDTH = 320, HEIGHT = 360;

    /// <summary>Metres that a picture shows from top to bottom, and metres from the player within which the ball is framed with him.</summary>
    const float SEEN = 3.6f, BALL_NEAR = 2.4f;

    /// <summary>Metres above the floor below which toes count as standing.</summary>
    const float STANDING = 0.07f;

    const float STEP = 1 / 30f;

    /// <summary>Commands that computer players rarely or never choose.</summary>
    static readonly Command[] rare =
    [
        Command.Steal, Command.PickAndRoll, Command.FakeAttackAndPass,
        Command.AlternateDribble, Command.FakeShootAndLayup, Command.WendrelStep, Command.CrossTurn, Command.CoverBack,
        Command.BackToBack, Command.Boxout, Command.Layup, Command.Dunk, Command.CrossOver, Command.Pass,
    ];

    readonly HashSet<uint> shown = [];
    readonly HashSet<string> missing = [];
    readonly List<Sheet> running = [];

    /// <summary>In the second half of the filming, skills that would wait for a talent or another player are forced.</summary>
    bool isImpatient;

    /// <summary>The skill that each player showed in the previous step.</summary>
    readonly Dictionary<Player, SkillInstance?> used = [];

    static GameMatch? Match => GameSystem.Instance.mClient?.mCurMatch;
    static MatchView View => GameSystem.Instance.mClient!.mCurMatchView!;

    public void Film(float seconds)
    {
        Directory.CreateDirectory(folder);
        App.DrawsOnlyPictures = true;
        for (var passed = 0f; passed < seconds && Match is { running: true } match; passed += STEP)
        {
            isImpatient = passed > seconds / 2;
            if (match.IsInState(MatchState.State.ePlaying))
                match.playerMgr.m_Players.ForEach(Urge);
            App.Step(STEP);
            foreach (var player in match.playerMgr.m_Players)
            {
                var skill = ShownSkill(player);
                if (skill != null && skill != used.GetValueOrDefault(player) && shown.Add(skill.skill.id))
                    running.Add(new(player, skill));
                used[player] = skill;
                if (player.animMgr.curPlayInfo is { clipName: var clip } && View.GetPlayerView(player.index)?.animView?.animation?.State(clip) == null && missing.Add(clip))
                    Console.WriteLine($"The body of {player.m_id} lacks the clip {clip}.");
            }
            running.RemoveAll(sheet => sheet.Add(folder));
        }
    }

    void Urge(Player player)
    {
        // Computer players never stand still long enough to charge it.
        if (player is { m_bWithBall: true, area: vesk.proto.msg.core.Area.eFar or vesk.proto.msg.core.Area.eMiddle })
            player.Buff<TalentBuff_AccumulatePowerHit>()?.PowerManager.CompleteCharge();
        foreach (var skill in player.m_skillSystem.m_skillInstanceList.Values)
            skill.curLevel?.weight = IsNew(skill) ? 1000 : 1;
        if (player.CurState() is not (PlayerState.State.eRun or PlayerState.State.eStand or PlayerState.State.eHold) || player.m_toSkillInstance != null)
            return;
        var skills = player.m_skillSystem;
        player.m_toSkillInstance = rare.Where(command => skills.GetSkillList(command).Exists(IsNew))
            .Select(command => skills.GetValidSkillInMatch(command, EDirection.eNone, IsNew))
            .Concat(SeesLooseBall(player) ? [skills.GetVaildSkillInMatchSpecForRebound(EDirection.eForward), skills.GetVaildFollowLayupSkill()] : [])
            .FirstOrDefault(skill => skill != null && IsNew(skill)) ?? (isImpatient ? Force(player) : null);
    }

    /// <summary>Picks a skill without a sheet that he can begin where he stands.</summary>
    SkillInstance? Force(Player player)
    {
        player.m_alleyTarget = player.m_team.m_members.Find(mate => mate != player && mate.area == vesk.proto.msg.core.Area.eNear);
        if (player is { m_bWithBall: true, ProtectBallMasterSkill: { } protection } && IsNew(protection))
        {
            PlayerState_Steal.EnterHold(player);
            return null;
        }
        var skills = player.m_skillSystem;
        if (player.CurState() == PlayerState.State.eRun && skills.GetSkillList(Command.Rush).Exists(IsNew))
        {
            player.m_StateMachine.SetState(PlayerState.State.eRush);
            return null;
        }
        // At random, because some never begin this way and would block the others.
        var possible = skills.m_skillInstanceList.Values.Where(skill => IsNew(skill) && CanBegin(player, skill)).ToArray();
        return possible.Length > 0 ? possible[System.Random.Shared.Next(possible.Length)] : null;
    }

    static bool CanBegin(Player player, SkillInstance skill)
    {
        var command = (Command)skill.skill.action_type;
        return skill.skill is { isFilter: 0, actions.Count: > 0 } && player.m_StateMachine.m_curState!.IsCommandValid(command)
            && command is not (Command.Rush or Command.AlleyoopDunk or Command.ProtectBall)
            && (command != Command.Alleyoop || player.m_alleyTarget != null)
            && player.m_skillSystem._MatchActionCondition(skill) && player.m_skillSystem._MatchArea(player.match, skill);
    }

    /// <summary>Protecting the ball and rushing don't count as executed skills, so his state tells them.</summary>
    static SkillInstance? ShownSkill(Player player) => player.CurState() switch
    {
        PlayerState.State.eHold when player.enterProtectBall => player.ProtectBallMasterSkill,
        PlayerState.State.eRush => player.m_skillSystem.GetSkillList(Command.Rush).FirstOrDefault(),
        _ => player.ExecutedSkill(),
    };

    bool IsNew(SkillInstance skill) => !shown.Contains(skill.skill.id);

    static bool SeesLooseBall(Player player) =>
        player.match.mCurScene.mBall is { m_owner: null } ball && (ball.position - player.position).magnitude < 5;

    sealed class Sheet(Player player, SkillInstance skill)
    {
        readonly Texture picture = new(WIDTH * COLUMNS, HEIGHT * PICTURES / COLUMNS);
        /// <summary>Kept from the start, because the player may have gone on to another clip when the sheet is full.</summary>
        readonly string clip = ClipOf(player);

        /// <summary>Seconds from picture to picture.</summary>
        readonly float interval = Math.Clamp((float)player.animMgr.GetDuration(ClipOf(player)) / PICTURES, 0.1f, 0.3f);

        readonly SceneObject[] toes = [.. new[] { "L Toe0", "R Toe0" }.Select(name => View.GetPlayerView(player.index)!.model!.GetBone(name)!)];
        Vector3[]? feetBefore;
        Vector3? ballBefore;
        Vector3 paceBefore;
        (float Most, float Time) slid, jumped;
        float time;
        int taken;

        /// <summary>Returns true once the sheet is full and saved.</summary>
        public bool Add(string folder)
        {
            Measure();
            time += STEP;
            if (time < taken * interval)
                return false;
            Take();
            if (++taken < PICTURES)
                return false;
            File.WriteAllBytes(Path.Combine(folder, $"{skill.skill.id} {skill.skill.name?.Replace('/', ' ')}.png"), picture.ToPng());
            Console.WriteLine($"{skill.skill.id}\t{skill.skill.name}\t{clip}\t{player.m_id}\tfeet slide {slid.Most * 100:f0} cm at {slid.Time:f1}\tball jumps {jumped.Most:f2} m at {jumped.Time:f1}");
            return true;
        }

        static string ClipOf(Player player) => player.m_StateMachine.m_curState?.curAction ?? "";

        static Vector3? Ball => View.ballView?.gameObject?.Position;

        /// <summary>A body slides when every foot that is down moves; a ball jumps when it is suddenly elsewhere, not when it is fast.</summary>
        void Measure()
        {
            Vector3[] feet = [.. toes.Select(toe => toe.Position)];
            var moved = feet.Zip(feetBefore ?? feet).Where(foot => foot.First.Y < STANDING && foot.Second.Y < STANDING)
                .Select(foot => ((foot.First - foot.Second) with { Y = 0 }).Length()).DefaultIfEmpty().Min();
            if (moved > slid.Most)
                slid = (moved, time);
            feetBefore = feet;
            var ball = Ball ?? default;
            var pace = ball - (ballBefore ?? ball);
            if (Vector3.Distance(pace, paceBefore) is var jump && jump > jumped.Most)
                jumped = (jump, time);
            (ballBefore, paceBefore) = (ball, pace);
        }

        void Take()
        {
            var camera = Camera.Main!;
            var (turn, width) = (camera.Object.Rotation, camera.FieldOfView);
            var middle = View.GetPlayerView(player.index)!.model!.pelvis!.Position + new Vector3(0, 0.2f, 0);
            if (Ball is { } ball && Vector3.Distance(ball, middle) < BALL_NEAR)
                middle = Vector3.Lerp(middle, ball, 0.4f);
            camera.Object.Forward = middle - camera.Object.Position;
            camera.FieldOfView = 2 * MathF.Atan(SEEN / 2 / Vector3.Distance(middle, camera.Object.Position)) * 180 / MathF.PI;
            var frame = ScreenShotUtil.Screenshot(camera, new(0, 0, WIDTH, HEIGHT), WIDTH, HEIGHT);
            (camera.Object.Rotation, camera.FieldOfView) = (turn, width);
            picture.Write(taken % COLUMNS * WIDTH, (PICTURES / COLUMNS - 1 - taken / COLUMNS) * HEIGHT, WIDTH, HEIGHT, frame.Pixels);
            RenderCache.Instance.FreeTexture(frame);
        }
    }
}
