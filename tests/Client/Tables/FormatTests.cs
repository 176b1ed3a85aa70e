/*
 * Checks the helpers that pack XML into bytes, look up cells of comma-separated text, and load or
 * store objects, chiefly by reading back what was written and by feeding incomplete input.
 */
namespace Courtlark.Client.Tests;

/// <summary>The helpers for XML and comma-separated files.</summary>
public sealed class FormatTests : ClientTest
{
    public sealed class Item
    {
        public uint ID;
        public string? Name;
    }

    [Fact]
    public void Packed_xml_is_its_map_and_then_codes_and_texts()
    {
        var packed = new XmlZip().XmlToBytes("<a><b c=\"x\">y</b></a>");
        Assert.EndsWith("0100" + "0200" + "0300010078" + "0000010079" + "FFFFFFFF", Convert.ToHexString(packed));

        const string xml = "<a>\n  <b c=\"篮\">y</b>\n  <b c=\"z\" />\n</a>";
        Assert.Equal(xml, new XmlZip().BytesToXml(new XmlZip().XmlToBytes(xml)).ReplaceLineEndings("\n"));
        // A text of 65536 characters is one longer than a 16-bit length can express.
        Assert.Throws<FormatException>(() => new XmlZip().XmlToBytes($"<a>{new string('x', 65536)}</a>"));
    }

    [Fact]
    public void Cells_are_found_by_place_or_by_id_and_title()
    {
        var table = new CSVUtility();
        table.Read("id,name\r\n1,Mia,surplus\r\n2");
        // A surplus cell, a row past the end, a short row and an unknown title each give empty
        // text.
        Assert.Equal(["Mia", "", "", "Mia", "", ""],
        [
            table.GetDataByRowAndCol(1, 1), table.GetDataByRowAndCol(1, 2), table.GetDataByRowAndCol(3, 0),
            table.GetDataByIdAndName(1, "name"), table.GetDataByIdAndName(2, "name"), table.GetDataByIdAndName(1, "age"),
        ]);
    }

    [Fact]
    public void A_shorter_object_replaces_a_longer_one_in_its_file()
    {
        var file = Path.Combine(Directory.CreateDirectory(App.DataFolder).FullName, "item");
        XMLUtility.BinSerialize(new Item { Name = new string('x', 500) }, file);
        XMLUtility.BinSerialize(new Item { Name = "Mia" }, file);
        // If the second write left the old tail in place, the file would still be over 500 bytes
        // long.
        Assert.InRange(new FileInfo(file).Length, 1, 499);
        Assert.Equal("Mia", XMLUtility.BinDeserialize<Item>(file)!.Name);
    }

    [Fact]
    public void A_row_needs_an_element_for_every_field()
    {
        // Rows are keyed by their ID element, hence the index 4.
        Assert.Equal("Mia", XMLUtility.LoadXml<Item>("Items", "<Data><Line><ID>4</ID><Name>Mia</Name></Line></Data>")[4].Name);
        Assert.Throws<FormatException>(() => XMLUtility.LoadXml<Item>("Items", "<Data><Line><ID>4</ID></Line></Data>"));
    }
}
