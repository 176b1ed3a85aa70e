namespace Courtlark.Client.Tests;

public sealed class LeagueTableTests : TableRowsTest
{
    const string GRADES = "score|section|sub_section|star|effect_pos / 0|1|1|1|a:1,2&a:x,2,3 / 100|1|1|2 / 200|2|2|1 / 300|11|3|1|a:4,5,6";

    [Theory]
    [InlineData(99u, 0u, null, 100u, 200u)]
    [InlineData(100u, 100u, 0u, 200u, 200u)]
    [InlineData(250u, 200u, 100u, 300u, 300u)]
    [InlineData(350u, 200u, 200u, 300u, 300u)]
    public void No_score_reaches_the_top_grade(uint score, uint grade, uint? previous, uint next, uint nextSubGrade)
    {
        var table = Table<QualifyingNewerConfig>(("QualifyingNewer", GRADES));
        Assert.Equal((grade, previous, next, nextSubGrade),
            (table.GetGrade(score)!.score, table.GetPrevGrade(score)?.score, table.GetNextGrade(score)!.score, table.GetNextSubSection(score)!.score));
    }

    [Fact]
    public void The_ladder_knows_its_stars_its_meters_and_the_places_of_its_effects()
    {
        var table = Table<QualifyingNewerConfig>(("QualifyingNewer", GRADES), ("QualifyingNewerSubGrade", "grade|Screamscore_protect|Screamscore_addstar|stageshare / 1|60|120|0"));
        string Passed(uint from, uint to) => Words(table.GetGradeBetweenScores(from, to).Select(grade => grade.score));
        Assert.Equal(("200 300", "300 200"), (Passed(150, 300), Passed(300, 150)));
        Assert.Equal((2u, 0u, 300u, 200u), (table.GetMaxStarNum(1), table.GetMaxStarNum(9), table.MaxScore, table.MinBloodBronzeScore));
        Assert.Equal((60u, 120u, ""), (table.GetProtectScreamScore(1), table.GetAddStarScreamScore(1), table.GetShareBg(1)));
        Assert.Equal([new(0, 2, 3), new(4, 5, 6), new(1, 1, 1)],
            new[] { table.GetDanEffectPos(0, false, "a"), table.GetDanEffectPos(0, true, "a"), table.GetDanEffectScale(0, false, "a") });
    }

    [Theory]
    [InlineData(50u, null, null)]
    [InlineData(150u, 100u, null)]
    [InlineData(300u, 300u, 200u)]
    public void In_the_tour_every_grade_can_be_reached(uint score, uint? grade, uint? previous)
    {
        var table = Table<QualifyingNewConfig>(("TourNew", "score / 100 / 200 / 300"));
        Assert.Equal((grade, previous), (table.GetGrade(score)?.score, table.GetPrevGrade(score)?.score));
    }

    [Fact]
    public void Empty_lines_do_not_replace_a_single_record()
    {
        var box = Table<ChampionshipsMsgConfig>(("CorpsChampionBox", "win_award|race_award / 3,1001:1002|3 / ")).chamMsg!;
        Assert.Equal((3u, "1001 1002", "null"), (box.winAwardCount, Words(box.winAward), Words(box.raceAward)));
        Assert.Equal(2u, Table<GradeCupConfig>(("GradeCupMatch", "switch|id /  / #|1 / |2 / |3")).GetGradeCupMatch()!.id);
    }

    [Fact]
    public void Bands_include_both_ends()
    {
        var ladder = Table<LadderConfig>(
            ("LadderLevel", "level|score_start|score_end / 1|0|99 / 2|100|199"), ("LadderSeason", "season|start_time / 1|2021-03-15 05:00:00 / 2|2021"));
        Assert.Equal([1u, 2u, 2u, null], new uint[] { 99, 100, 199, 200 }.Select(score => ladder.GetLevelByScore(score)?.level));
        Assert.Equal(15u, Assert.Single(ladder.seasons.Values).startDay);

        var clubs = Table<CorpsDataConfig>(("CorpsRankWeek", "champion_ranking|show_value / 1|2,1001 / 3|5 / 10"));
        Assert.Equal([3u, 10u, 1u], new uint[] { 3, 4, 11 }.Select(ranking => clubs.GetChampionshipsRankAwardsInfosByRanking(ranking)!.champion_awards_rank));
        Assert.Equal([1001u, null, null], clubs.CorpsRankAwardsInfos.Select(band => band.champion_role?.id));
    }

    [Fact]
    public void Ladder_rewards_and_squad_groups_are_xml()
    {
        var ladder = Table<LadderConfig>();
        ladder.ReadRewards("<Data><Row><win_times>3</win_times><rewards>2:50&amp;7</rewards></Row></Data>");
        Assert.Equal("[2, 50]", Words(ladder.GetReward(3)!.rewards));

        const string line = "<Line><id>1</id><squad_name/><squad_ids>3&amp;5</squad_ids><describe/><attr_id>2</attr_id><attr_num>4</attr_num></Line>";
        var map = Table<MapConfig>(("Map", $"<Data>{line}{line}<Line><id>2</id></Line><Note/></Data>"));
        Assert.Equal(("1", "3 5", 2), (Words(map.mapConfigList), Words(map.GetMapGroupDataByID(1)!.groupIDs), Errors.Count));
        List<uint> ids = [1, 2, 3, 4, 5, 6, 7];
        map.SortMapList(ids);
        Assert.Equal("1 3 2 4 5 6 7", Words(ids));
    }
}
