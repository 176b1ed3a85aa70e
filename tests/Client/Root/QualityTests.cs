namespace Courtlark.Client.Tests;

public sealed class QualityTests
{
    [Theory]
    [InlineData("Adreno (TM) 306", 2048, 0, true)]
    [InlineData("Adreno (TM) 320", 2048, 64, false)]
    [InlineData("Adreno (TM) 640", 1000, 0, true)]
    [InlineData("Mali-400 MP", 2048, 0, false)]
    [InlineData("Mali-300", 2048, 0, true)]
    [InlineData("PowerVR SGX 540", 0, 0, true)]
    [InlineData("PowerVR SGX 544", 0, 0, false)]
    [InlineData("Unknown", 2048, 64, true)]
    public void Little_memory_or_a_weak_graphics_processor_makes_a_phone_low(string graphics, int memory, int graphicsMemory, bool isLow) =>
        Assert.Equal(isLow, QualityManager.IsLowAndroid(memory, graphics, graphicsMemory));
}
