namespace Courtlark.Match.Tests;

public class ShootingTalentsTests : TalentTest
{
    [Theory]
    [InlineData(29, false)]
    [InlineData(31, true)]
    [InlineData(59, true)]
    [InlineData(61, false)]
    [InlineData(121, true)]
    [InlineData(151, false)]
    public void Diagonal_shots_are_better(int degrees, bool active)
    {
        var angle = Math.Deg2Rad(degrees);
        Assert.Equal(active, TalentBuff_TruthOfShoot.IsDiagonal(Vector3.Angle(new(Math.Cos(angle), 0, Math.Sin(angle)), Vector3.right)));
    }
}
