namespace Courtlark.Net.Tests;

public sealed class MatchShelfTests
{
    /// <summary>Each letter is a match that this person has played alone, the oldest first.</summary>
    [Theory]
    [InlineData(int.MaxValue, "ABCCCCCC", "CCCC")]
    [InlineData(2, "ABCCCCCC", "ABCC")]
    [InlineData(2, "AAAAAAAB", "AAAB")]
    [InlineData(2, "ABCDEEEE", "CDEE")]
    public void A_full_shelf_loses_the_oldest_match_unless_the_new_one_is_of_somebody_who_has_used_up_his_share(int share, string played, string kept)
    {
        var folder = Directory.CreateTempSubdirectory("courtlark").FullName;
        try
        {
            var shelf = new MatchShelf(folder, kept: 4, File.WriteAllBytes, share);
            foreach (var (number, person) in played.Index())
                shelf.Save(new() { room_id = (ulong)number + 1, match_data = new() { role_players = { new PlayerData { acc_id = $"{person}" } } } }, 0, 0);
            var left = shelf.List().datas;
            Assert.Equal(kept, string.Concat(left.Select(match => match.match_data!.role_players[0].acc_id).Reverse()));
            Assert.Equal($"{played.Length}", left[0].room_id);
            Assert.Equal(2 * kept.Length, Directory.GetFiles(folder).Length);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
