using System.Text;
using System.Xml;
using GameCore;

namespace Courtlark.Client.Tests;

public sealed class TableArchiveTests : ClientTest
{
    public sealed class Shot : CTableRecord
    {
        public float Time;
        public int Points;

        public override void OnReadTxt(CArchiveRecord row) => (Time, Points) = (row.ReadFloat(), row.ReadInt());
        public override void OnReadXml(XmlElement element) => Points = int.Parse(element.GetAttribute("points"));
        public override void OnWriteXml(XmlElement element) => element.SetAttribute("points", $"{Points}");

        public override void OnWriteTxt(CArchiveWriter writer)
        {
            writer.WriteFloat(Time);
            writer.WriteInt(Points);
        }
    }

    public sealed class ShotReference(string name) : CTable(name)
    {
        public override CTableRecord NewRecord() => new Shot();
    }

    static string Cached(string name) => CGamePath.MakeFullPath(name);
    static byte[] WithMark(string text) => [0xEF, 0xBB, 0xBF, .. Encoding.UTF8.GetBytes(text.ReplaceLineEndings())];

    static ShotReference? Load(string text)
    {
        File.WriteAllText(Cached("shots.txt"), text);
        return CTable.LoadArchiveTxt<ShotReference>("shots.txt");
    }

    [Fact]
    public void A_table_is_read_leniently_and_written_exactly()
    {
        Assert.True(CTable.SaveArchiveTxt(Load("title\r\n5\r0.05\t +7 \n60\tabc\r\n")));
        Assert.Equal(WithMark("\n2\n0.05\t7\n60\t0\n"), File.ReadAllBytes(Cached("shots.txt")));
        Assert.Equal(2, CTable.LoadArchiveTxt<ShotReference>("shots.txt")!.Count);
        Assert.Null(Load(""));
        Assert.Null(Load("title")!.GetMaxReference());
        Assert.Throws<IndexOutOfRangeException>(() => Load("\n1\n\n"));
        Assert.Throws<FileNotFoundException>(() => CTable.LoadArchiveTxt<ShotReference>("none.txt"));
    }

    [Fact]
    public void Elements_are_named_after_the_table()
    {
        Load("\n1\n1\t3")!.SaveReferenceXml(Cached("shots.xml"));
        Assert.Equal(WithMark("<?xml version=\"1.0\" encoding=\"utf-8\" standalone=\"yes\"?>\n<Reference>\n  <Shot points=\"3\" />\n</Reference>"),
            File.ReadAllBytes(Cached("shots.xml")));
        var table = new ShotReference("");
        table.LoadReferenceXml("shots.xml").MoveNext();
        Assert.Equal(3, Assert.IsType<Shot>(Assert.Single(table)).Points);
        Assert.Throws<ArgumentException>(() => new ClientGame.CTurnTable("").SaveReferenceXml(Cached("turns.xml")));
    }

    [Fact]
    public void Vectors_and_paths_are_cut_where_they_should_be()
    {
        var row = new CArchiveRecord(["3|4", "3", "3|x"]);
        Assert.Equal([new Vector2(3, 4), default, new(3, 0)], [row.ReadVector2(), row.ReadVector2(), row.ReadVector2()]);
        Assert.Equal(["mobile/c/d.ab", "a/b", "hero"], [CCommonPath.GetSubResPath("a/b/mobile/c/d.ab"), CCommonPath.GetSubResPath("a/b"), CCommonPath.GetResName(@"x\y\hero.png")]);
    }

    [Fact]
    public void Clearing_passes_over_a_folder_without_files_of_its_own()
    {
        string[] files = ["res/a", "res/full/b", "res/bare/deep/c"];
        foreach (var file in files)
            SafeFiles.Replace(Cached(file), _ => { });
        CGamePath.ClearCachePath("none");
        CGamePath.ClearCachePath("res");
        Assert.Equal([false, false, true], files.Select(file => File.Exists(Cached(file))));
    }
}
