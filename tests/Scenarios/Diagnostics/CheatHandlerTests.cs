namespace Courtlark.Client.Tests;

public sealed class CheatHandlerTests : PlayTest
{
    [Fact]
    public void The_panel_sends_commands_and_writes_down_where_attributes_come_from()
    {
        EnterHall();
        var platform = PlatformEar.Open();
        var panel = UIManager.Instance!.CreateUI("Prefab/GUI/UICheat")!;
        Step();
        void Click(string path) => panel.Need(path).On.Click!(panel);

        Click("Confirm");
        panel.Need<TextInput>("Val1").Text = "30";
        panel.Need<TextInput>("Val3").Text = "7";
        panel.Need<Toggle>("Commands/AddQualifyingNewerScore").On = true;
        panel.Need<Toggle>("Commands/SetLevel").On = true;
        Click("Confirm");
        panel.Need<TextInput>("cmdInput/InputLable").Text = "Anything";
        Click("cmdSend");
        Assert.Equal(["SetLevel(30,0);", "Anything"], platform.Heard<GMCommondExcu>(MsgID.GMCommondExcuID).Select(command => command.commond_str));

        var folder = Path.Combine(AppContext.BaseDirectory, "Resources");
        panel.Need<TextInput>("RoleAttr/InviteInput/InputLable").Text = "1001";
        Click("RoleAttr/PutBtn");
        var lines = File.ReadAllLines(Assert.Single(Directory.GetFiles(folder, "1001*", SearchOption.AllDirectories)));
        Directory.Delete(folder, recursive: true);
        Assert.True(lines.Length > 20);
        Assert.All(lines, line => Assert.Matches("^.+：\\d+  技能：\\d+  时装：\\d+  涂鸦：\\d+  训练：\\d+  称号：\\d+  荣誉：\\d+  $", line));
    }
}
