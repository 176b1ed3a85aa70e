using System.Text;

namespace Courtlark.Client.Tests;

public sealed class LoggerHandlerTests : ClientTest
{
    [Fact]
    public void An_error_is_reported_once_also_after_a_restart()
    {
        using var service = new ScriptedAccountService();
        service.Replies["/log_error"] = "";
        var (usual, shown) = (BuildParamGetter.ErrorLogUrl, Log.Shown);
        BuildParamGetter.ErrorLogUrl = $"{service.Access.Url}/log_error";
        try
        {
            LoggerHandler.Init();
            LoggerHandler.Init();
            foreach (var text in (string[])["first", "second", "third"])
            {
                Log.Error(text);
                StepUntil(() => service.Raw("/log_error").Any(report => report.Body.Contains($"\"LogString\":\"{text}\"")));
            }
            Assert.Equal(3, service.Raw("/log_error").Count);
        }
        finally
        {
            (BuildParamGetter.ErrorLogUrl, Log.Shown) = (usual, shown);
        }
    }

    [Fact]
    public void A_report_has_its_fields_in_order_and_says_where_it_happened()
    {
        var stack = "";
        Log.Written += (_, trace, _) => stack = trace;
        Log.Error("broken");
        var digest = LoggerHandler.ParseStackTrace(stack);
        Assert.StartsWith($"Method Call:\n{typeof(LoggerHandlerTests).FullName}.{nameof(A_report_has_its_fields_in_order_and_says_where_it_happened)};\n", digest);
        Assert.Contains($"{nameof(LoggerHandlerTests)}.cs:", digest);
        Assert.Equal("Method Call:\nMethod Call End\nFile and Line:\nFile and Line End\n", LoggerHandler.ParseStackTrace("nothing to see"));

        LoggerHandler.ErrorData report = new(null, new(2026, 3, 4, 15, 6, 7), "Model", "System", "n/a", "trace", "broken \"badly\"");
        Assert.Equal("""{"AccountId":null,"Time":"03/04/2026 15:06:07","DeviceModel":"Model","OperatingSystem":"System","UniqueIdentifier":"n/a","StackTrace":"trace","LogString":"broken \u0022badly\u0022"}""",
            Encoding.UTF8.GetString(LoggerHandler.Write(report)));
    }
}
