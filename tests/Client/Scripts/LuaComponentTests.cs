using System.IO.Compression;
using System.Text;

namespace Courtlark.Client.Tests;

/// <summary>Screens and the scripts that run them. The scripts come out of a bundle, as in a build that has bundles.</summary>
public sealed class LuaComponentTests : ClientTest
{
    static readonly Dictionary<string, string> files = new()
    {
        ["Custom_Screen"] = """
            local Screen = { uiName = "Screen" }
            notes = {}
            local function note(word) return function(self) table.insert(notes, self.id .. word) end end
            for _, moment in ipairs({ "Awake", "Start", "OnEnable", "OnDisable", "OnDestroy", "OnClose" }) do
                Screen[moment] = note(moment)
            end
            return Screen
            """,
        ["Custom_Wrong"] = "local Wrong = {}\n\nWrong.uiName.x = 1\nreturn Wrong",
        ["Custom_Late"] = "local Late = { uiName = 'Late' }\nfunction Late:Start()\n    self.onStarted = function() nothing() end\nend\nreturn Late",
        ["Main"] = "TopPanelManager = { gone = {} } function TopPanelManager:SetLuaComNil(name) table.insert(self.gone, name) end",
    };

    readonly LuaScriptMgr scripts;

    public LuaComponentTests()
    {
        using var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, text) in files)
                using (var file = archive.CreateEntry($"{name}.lua.txt").Open())
                    file.Write(Encoding.UTF8.GetBytes(text));
        LuaScriptMgr.luaBundle = Bundle.Open(zip.ToArray());
        LuaComponent.clearCache();
        scripts = new();
        scripts.DoFile("Main.lua");
    }

    public override void Dispose()
    {
        base.Dispose();
        LuaComponent.clearCache();
        scripts.Destroy();
    }

    static LuaComponent MakeScreen(string script, params LuaComponent.Param[] parameters)
    {
        var screen = new SceneObject(script) { Active = false };
        var component = screen.Add<LuaComponent>();
        component.scriptFile = script;
        component.parameters = parameters;
        screen.Active = true;
        return component;
    }

    [Fact]
    public void Each_screen_has_its_own_table_on_top_of_the_one_of_its_script()
    {
        var first = MakeScreen("Screen", new("id", "1"), new("loud", "TRUE"), new("word", "hm"));
        var second = MakeScreen("Screen", new("id", "2"), new LuaComponent.Param("x", ""));
        Assert.Equal((1.0, true, "hm", first.Object), (first.table!["id"], first.table["loud"], first.table["word"], first.table["gameObject"]));
        Step();
        first.Object.Active = false;
        first.OnClose();
        first.Object.DestroyNow();
        Assert.Equal(["1Awake", "1OnEnable", "2Awake", "2OnEnable", "1Start", "2Start", "1OnDisable", "1OnClose", "1OnDestroy"],
            ((string)scripts.DoString("return table.concat(notes, ' ')")[0]!).Split(' '));
        Assert.Equal("Screen", scripts.DoString("return TopPanelManager.gone[1]")[0]);
        Assert.NotNull(second.table);
    }

    [Fact]
    public void A_script_can_end_and_begin_its_component_itself()
    {
        var screen = MakeScreen("Screen", new LuaComponent.Param("id", "1"));
        var function = (LuaFunction)scripts.DoString("""
            return function(self)
                self.luaComponent:AddClick(self.gameObject, print)
                self:AnimClose()
                self.luaComponent:OnDestroy()
                self.luaComponent:Awake()
                return type(self.AnimClose), table.concat(notes, ' ')
            end
            """)[0]!;
        Assert.Equal(["function", "1Awake 1OnEnable 1OnDestroy 1Awake"], function.Call(screen.table));
    }

    [Fact]
    public void A_broken_script_is_told_with_its_line_and_everything_else_goes_on()
    {
        var wrong = MakeScreen("Wrong");
        Assert.Null(wrong.table);
        Assert.Contains(Lines, line => line.StartsWith("Error: Custom/Wrong.lua:3: attempt to index a nil value (field 'uiName')"));
        Assert.Contains("Error: The script: Wrong.lua didn't return a Meta Table.", Lines);
        MakeScreen("Late");
        var after = MakeScreen("Screen", new LuaComponent.Param("id", "3"));
        Step(3);
        Assert.Single(Lines, line => line.Contains("Custom/Late.lua:3: attempt to call a nil value (global 'nothing')"));
        Assert.Equal(true, after.table!["started"]);
    }
}
