namespace Courtlark.Client.Tests;

public sealed class TalentShowTests : PlayTest
{
    [Fact]
    public void The_players_of_a_game_bring_their_talents_and_wear_a_badge_while_one_works()
    {
        EnterCourt();
        var players = Match.playerMgr.m_Players;
        Assert.All(players, player => Assert.True(player.m_talentId.Count(id => player.HasBuff((SkillBuff.BName)id)) >= 3));

        var badges = players.Select(player => Client.mCurMatchView!.GetPlayerView(player.index)!.infoVisualizer!.goPlayerInfo!.Need<Sprite>("BuffIcon")).ToList();
        TurnUntil(() => badges.Exists(badge => badge.Object.Active));
        Assert.StartsWith("talent_", badges.Find(badge => badge.Object.Active)!.Image);
    }

    [Fact]
    public void Every_badge_and_effect_of_a_talent_is_there()
    {
        EnterCourt();
        var tables = GameSystem.Instance;
        var badges = Assets.Load<SceneObject>("Atlas/Match/Players/Talents")!.Children.Select(badge => badge.Name);
        Assert.Empty(ConfigManager.Instance.GetConfig<TalentIndicatorsConfig>()._configMap.Values.Select(row => row.indicators_path).Except(badges));
        Assert.All(tables.talentConfig.TalentItems.Values, talent =>
        {
            Assert.All(talent.effects_id, id => Assert.NotNull(Assets.Load<SceneObject>("Prefab/Effect/" + tables.SkillConfig.skillEffectItems[id].effectRes)));
            Assert.All(talent.talentEffectsId, id =>
                Assert.NotNull(Assets.Load<SceneObject>(tables.talentEffectConfig._configMap[id].effect_path)?.Get<GameEffectItem>()));
        });
    }
}
