/*
 * Checks how a temporary look on an object comes to its end. The first test drives SparkEffect by
 * hand with chosen time steps and reads from Model the order in which the materials were swapped.
 * The second lets the engine step an object that carries UEffectSelfDestroy and counts the
 * onFinish calls.
 */
namespace Courtlark.Client.Tests;

public sealed class EffectTests : ClientTest
{
    sealed class Model : SparkEffect.ISparkTarget
    {
        public readonly List<string> Shown = [];
        public void RestoreMaterial() => Shown.Add("own");
        public void SetSparkMaterial(Material material) => Shown.Add("flash");
    }

    static readonly Material flash = new(Shader.Find("Unlit/Color")!);

    [Fact]
    public void A_flash_ends_by_itself_and_blinking_when_it_is_told()
    {
        var model = new Model();
        var once = new SparkEffect(flash, model, 0.25f, 1);
        once.EnableSpark(true);
        once.Update(0.25f);
        Assert.Equal(["flash"], model.Shown);
        // The update that reaches exactly 0.25 s leaves the flash on and this one restores the
        // material; the long one after it must not restore again.
        once.Update(0.1f);
        once.Update(1);
        Assert.Equal(["flash", "own"], model.Shown);

        model.Shown.Clear();
        var blinking = new SparkEffect(flash, model, 0.25f, -1);
        for (var frame = 0; frame < 3; frame++)
        {
            // Enabling is repeated each frame, yet the swaps still alternate, so a repeated call
            // must not restart the blinking.
            blinking.EnableFreqSpark(true);
            blinking.Update(0.3f);
        }
        blinking.EnableFreqSpark(false);
        Assert.Equal(["flash", "own", "flash", "own", "own"], model.Shown);
    }

    /// <summary>One without particles ends at once; one that never ends is stopped after two seconds.</summary>
    [Theory]
    [InlineData(false, 0.1f)]
    [InlineData(true, 3.5f)]
    public void An_effect_goes_back_when_its_particles_have_ended(bool loops, float longest)
    {
        var effect = new SceneObject("Effect");
        if (loops)
        {
            var particles = effect.Add<Particles>();
            (particles.Loop, particles.Life) = (true, 0.5f);
        }
        var end = UEffectSelfDestroy.AddTo(effect);
        end.ReleaseToPool = false;
        var ended = 0;
        end.onFinish += _ => ended++;
        if (loops)
        {
            // 95 steps of 0.02 s make 1.9 s, just short of the two-second limit.
            Step(95);
            Assert.Equal(0, ended);
        }
        Step((int)(longest / 0.02f));
        Assert.Equal(1, ended);
        Assert.False(effect.Active);
        Assert.Null(effect.Get<UEffectSelfDestroy>());
    }
}
