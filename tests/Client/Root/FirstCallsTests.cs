using System.Runtime;
using System.Runtime.CompilerServices;

namespace Courtlark.Client.Tests;

public sealed class FirstCallsTests
{
    [Fact]
    public void What_listens_to_the_match_is_compiled_before_its_first_call()
    {
        Assert.True(FirstCalls.Prepare().Join(TimeSpan.FromMinutes(1)));
        // Compiles the measure itself.
        _ = CompileHandlers(typeof(string));
        Assert.Equal(0, CompileHandlers(typeof(PlayerView)));
    }

    /// <summary>Tells how many methods were still to be compiled.</summary>
    static long CompileHandlers(Type type)
    {
        var before = JitInfo.GetCompiledMethodCount(currentThread: true);
        foreach (var contract in type.GetInterfaces().Where(contract => !contract.IsGenericType))
            foreach (var handler in type.GetInterfaceMap(contract).TargetMethods)
            {
                handler.MethodHandle.GetFunctionPointer();
                RuntimeHelpers.PrepareMethod(handler.MethodHandle);
            }
        return JitInfo.GetCompiledMethodCount(currentThread: true) - before;
    }
}
