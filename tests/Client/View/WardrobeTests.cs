/*
 * Checks the shipped models against the shipped tables: bodies, heads, skins and outfits. Rows
 * turns a table into one dictionary per line, and the tests follow its cells to the assets they
 * name. AssertFits loads an item and looks up its bones by name in the body it is worn on, with
 * Has searching the whole tree below that body.
 */
namespace Courtlark.Client.Tests.Bodies;

/// <summary>What the tables name is there, and fits on the bones.</summary>
public class WardrobeTests : ClientTest
{
    /// <summary>
    /// The complexion number in the table is an index into this list, so the order matters; 0 adds
    /// nothing to the name and leads to Skin_01 and Skin_02.
    /// </summary>
    static readonly string[] complexions = ["", "American", "Europeans", "Asians", "Wheat", "Wukong", "Avatar"];

    [Theory]
    [InlineData("Girlbody1", "G_")]
    [InlineData("Manbody1", "M_")]
    [InlineData("Girlbody2", "G_")]
    [InlineData("Manbody2", "M_")]
    [InlineData("Manbody3", "M_")]
    [InlineData("Manbody4", "M_")]
    public void A_body_has_what_views_look_for(string name, string prefix)
    {
        var body = Assets.Load<SceneObject>("Object/Player/body/" + name)!.Copy();

        Assert.All((string[])["root/ball", "root/Up", "root/Left", "root/Right", "root/Bip001/Bip001 Footsteps", "root/Bip001/Bip001 Pelvis/Bip001 Spine",
            prefix + "arms", prefix + "legs"], path => Assert.NotNull(body.Find(path)));
        // These are sought by name at any depth, unlike the paths above, which spell out the way
        // from the body down.
        Assert.All((string[])["Bip001 Head", "Bip001 Prop1", "Bip001 R Hand", "PointBack", "PointLHand", "PointRHand", "PointHead"], bone => Assert.True(Has(body, bone)));
        Assert.Equal(["Bip001 L Foot", "Bip001 R Foot"], body.Get<Stance>()!.Feet);
        Assert.All(body.AllBelow<SkinRenderer>(), part => Assert.StartsWith("Skin_", part.SharedMaterial!.Name));
        Assert.Empty(Lines);
    }

    [Fact]
    public void Every_head_and_skin_is_there()
    {
        foreach (var row in Rows("BodyInfoList"))
        {
            var body = Assets.Load<SceneObject>("Object/Player/body/" + row["type_id"])!;
            AssertFits($"Object/Player/head/{row["head_id"]}/{row["head_id"]}", body);
            foreach (var type in (string[])["01", "02"])
                Assert.NotNull(Assets.Load<Material>($"Object/Player/body/Materials/Skin_{complexions[int.Parse(row["complexion"])]}{type}"));
        }
    }

    [Fact]
    public void Every_outfit_fits_its_bodies()
    {
        // Shapes stand in up to six numbered columns, and the first empty one ends the row's list.
        foreach (var row in Rows("Fashion"))
            for (var slot = 1; slot <= 6 && row["shape_id" + slot] != ""; slot++)
            {
                var shape = row["shape_id" + slot];
                // What hangs on one node has no bones to fit.
                if (shape.StartsWith("back_") || shape.StartsWith("hand_"))
                {
                    Assert.NotNull(Assets.Load<SceneObject>($"Object/Fashion/{shape}/{shape}"));
                    continue;
                }
                var item = AssertFits($"Object/Fashion/{shape}/{shape}", Assets.Load<SceneObject>("Object/Player/body/" + row["body_type" + slot])!);
                // A worn item is found again by the end of its name.
                Assert.NotNull(item.Find(shape[5..]));
            }
    }

    static SceneObject AssertFits(string path, SceneObject body)
    {
        var item = Assets.Load<SceneObject>(path);
        Assert.True(item != null, path);
        var parts = item!.AllBelow<SkinRenderer>(inactive: true);
        // Assert.All passes on an empty list, so without this line an item with no skins would go
        // unnoticed.
        Assert.NotEmpty(parts);
        Assert.All(parts, part => Assert.All(part.Bones, bone => Assert.True(Has(body, bone.Name), $"{path}: {bone.Name}")));
        return item;
    }

    /// <summary>
    /// Goes down through all levels; the object above is not itself compared.
    /// </summary>
    static bool Has(SceneObject above, string name) => above.Children.Any(child => child.Name == name || Has(child, name));

    static IEnumerable<Dictionary<string, string>> Rows(string table)
    {
        // Lines must end in \r\n, or the whole text would count as titles and no rows would come
        // out.
        var lines = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "Config", table + ".txt")).Split("\r\n", StringSplitOptions.RemoveEmptyEntries);
        var titles = lines[0].Split('\t');
        // Zip stops at the shorter side: a line with fewer cells lacks the last titles, and asking
        // for one of them throws.
        return lines.Skip(1).Select(line => titles.Zip(line.Split('\t')).ToDictionary(cell => cell.First, cell => cell.Second));
    }
}
