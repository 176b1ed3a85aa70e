/*
 * Checks that a pet answers a goal or a dunk only as far as its level allows. PetOfLevel builds
 * the model from the shipped tables, ShowPartnerAniamtor starts an action with its effect object,
 * and UpdatePartnerEffect runs along with the engine steps until that effect is off again.
 */
namespace Courtlark.Client.Tests;

public sealed class PartnerModelTests : ClientTest
{
    const uint PET = 1, GOAL = 3, DUNK = 5;

    /// <summary>The table lets it hop for a goal from the first level, and whirl for a dunk from the second.</summary>
    [Fact]
    public void A_pet_does_what_its_level_has_unlocked()
    {
        var partner = PetOfLevel(1);
        var model = partner.sceneObject!;
        Assert.False(model.Active);
        // A new pet is hidden, so it is shown and stepped once before its animator is read.
        model.Active = true;
        Step();

        partner.ShowPartnerAniamtor(DUNK);
        Step();
        Assert.Equal("Idle", partner.animator!.State);

        partner.ShowPartnerAniamtor(GOAL);
        Step();
        Assert.Equal("Hop", partner.animator.State);
        var joy = partner.ActionEffectObjList[GOAL];
        Assert.True(joy.Active);
        for (var frame = 0; frame < 70; frame++)
        {
            partner.UpdatePartnerEffect();
            Step();
        }
        Assert.False(joy.Active);
        Assert.Equal("Idle", partner.animator.State);
    }

    [Fact]
    public void A_second_action_ends_the_effect_of_the_first()
    {
        var partner = PetOfLevel(2);
        partner.ShowPartnerAniamtor(GOAL);
        partner.ShowPartnerAniamtor(DUNK);
        Assert.Equal((false, true), (partner.ActionEffectObjList[GOAL].Active, partner.ActionEffectObjList[DUNK].Active));
    }

    static PartnerModel PetOfLevel(uint level)
    {
        // The order counts: the tables must be in place before Parse, and the parsed config before
        // Init is given pet and level.
        UseShippedTables();
        GameSystem.Instance.PartnerConfig.Parse();
        var partner = new PartnerModel(null, null);
        partner.Init(PET, level);
        return partner;
    }
}
