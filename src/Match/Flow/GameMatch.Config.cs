namespace Courtlark.Match;

public partial class GameMatch
{
    /// <summary>What a match is built from.</summary>
    public class Config
    {
        /// <summary>What one player is built from.</summary>
        public class TeamMember
        {
            public Team.Side team;

            /// <summary>The role id as text.</summary>
            public string id = "";

            /// <summary>The account's name.</summary>
            public string? team_name;
            public uint AIID;
            public RoleInfoCore roleInfo = null!;
            public bool isNPC;
            public BadgeBook? badgeBook;
            public uint vip;
        }

        public Random random = null!;
        public MatchTracer tracer = null!;
        public MatchDetailData matchData = null!;

        public MatchType matchType => matchData.match_type;
        public LeagueType leagueType => matchData.league_type;
        public Level level => Level.Easy;
        public string? room_id => matchData.room_id;
        public string? watchID => matchData.watch_id;
        public uint sceneId => matchData.scene_id;
        public uint gameModeID => matchData.game_mode_id;

        /// <summary>Milliseconds.</summary>
        public uint turnLength => matchData.update_interval;
        public bool isPVP => matchData.isPvP != 0;

        /// <summary>False for a person alone with computer players, also online. A local match has several entries for him, one for each character.</summary>
        public bool HasSeveralPeople => isPVP && matchData.role_players.Count > 1;

        public uint view_flag => matchData.view_flag;

        /// <summary>Seconds; fractions are lost.</summary>
        public Number MatchTime
        {
            get => matchData.match_time;
            set => matchData.match_time = (uint)(int)value;
        }

        public bool needShowAccountName => leagueType is not (LeagueType.LT_NONE or LeagueType.LT_PRACTISE
            or LeagueType.LT_CAREER or LeagueType.LT_CHALLENGE or LeagueType.LT_MAX);

        /// <summary>Lets the game mode, if any, replace what the match data say. False when no match can be built from this.</summary>
        public bool SetConfig(MatchDetailData data, Random random, MatchTracer tracer)
        {
            if (data.update_interval == 0)
                Debug.LogError("update_interval不能少于等于0");
            this.tracer = tracer;
            matchData = data;
            this.random = random;
            Debug.LogWarningFormat("MatchType:{0},LeagueType:{1},isPVP:{2},", matchType, leagueType, data.isPvP);
            if (gameModeID != 0 && !ApplyGameMode())
                return false;
            if (sceneId == 0)
                Debug.LogError("没有正确场景(Scene）ID，请检查数据来源的正确性");
            return HasScene();
        }

        bool ApplyGameMode()
        {
            var mode = ConfigManager.Instance.GetConfig<GameModeConfig>().GetGameMode(gameModeID);
            if (mode == null)
            {
                Debug.LogErrorFormat("不存在gamemodeId:{0}", gameModeID);
                return false;
            }
            matchData.match_type = mode.matchType;
            matchData.league_type = mode.leagueType;
            Debug.LogFormat("matchdata.matchtype:{0}", matchType);
            matchData.match_time = mode.time;
            matchData.scene_id = uint.TryParse(mode.scene, out var scene) ? scene : 0;
            return true;
        }

        bool HasScene()
        {
            var scene = ConfigManager.Instance.GetConfig<SceneConfig>().GetConfig(sceneId);
            if (scene == null)
                Debug.LogErrorFormat("No scene config: {0}", sceneId);
            else if (scene.openingShows.Count == 0)
                Debug.LogErrorFormat("No openingShow config,The scene id:{0}", sceneId);
            else
                return true;
            return false;
        }
    }
}
