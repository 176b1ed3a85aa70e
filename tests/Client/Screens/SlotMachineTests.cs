/*
 * Checks the SlotMachine's reel from filling to the winner at rest. The constructor builds a
 * handle, a clipped scroll area and an item template, then collects created items and reported
 * winners through the callbacks. A spin goes from Begin over some frames to End, and the winner is
 * reported only after the reel has run out.
 */
namespace Courtlark.Client.Tests;

public sealed class SlotMachineTests : ClientTest
{
    readonly SlotMachine machine;
    readonly List<SceneObject> items = [], winners = [];

    /// <summary>Items of 100 in an area of 300; they move by 8 in a frame.</summary>
    public SlotMachineTests()
    {
        var root = new SceneObject("Machine");
        var handle = new SceneObject("Handle", root);
        handle.Add<TurnTween>();
        handle.Add<HitBox>();
        new SceneObject("ScrollArea", root).Add<Panel>().ClipArea = new(0, 0, 100, 300);
        machine = root.Add<SlotMachine>();
        (machine.itemTemplate, machine.itemCount) = (new SceneObject("Item").Add<Widget>().Object, 5);
        (machine.onCreateItem, machine.onEnd) = ((item, _) => items.Add(item), winners.Add);
    }

    /// <summary>
    /// Positions are sorted because items change places as the reel turns, so their order in the
    /// list says nothing about the order on screen.
    /// </summary>
    IEnumerable<float> Reel => items.Where(item => item.Active).Select(item => item.LocalPosition.Y).Order();

    [Fact]
    public void The_reel_is_filled_from_below_and_stands_still()
    {
        Step(30);
        Assert.Equal([-200, -100, 0, 100], Reel);
    }

    [Fact]
    public void With_too_few_items_it_never_spins()
    {
        // The area needs four items, as the expected message says, so three are one too few and
        // none is created.
        machine.itemCount = 3;
        machine.Begin();
        Step(3);
        Assert.Empty(Reel);
        Assert.Equal("Error: Visible item count: 4 item count: 3 , enlarge item or shrink scroll area.", Assert.Single(Lines));
    }

    [Theory]
    [InlineData(-1, 4)]
    [InlineData(-1, 5)]
    [InlineData(0, 5)]
    [InlineData(4, 9)]
    public void Wherever_a_spin_ends_the_winner_comes_to_rest_on_the_centre_line(int preselected, int itemCount)
    {
        (machine.preselectedItemIndex, machine.itemCount) = (preselected, itemCount);
        var lever = machine.Object.Need<HitBox>("Handle");
        for (var frames = 2; frames < 40; frames++)
        {
            // An item of 100 passes in 12.5 frames at 8 a frame, so the different lengths stop the
            // reel at many offsets between two rows.
            winners.Clear();
            machine.Begin();
            Step(frames);
            Assert.False(lever.Enabled);
            var nearest = items.Where(item => item.Active).MinBy(item => Math.Abs(item.LocalPosition.Y))!.LocalPosition.Y;
            machine.End();
            // Without a preselection the item nearest the centre wins. Distances are compared
            // instead of items, because two can be equally far on either side.
            if (preselected < 0)
                Assert.Equal(Math.Abs(nearest), Math.Abs(machine.selectedItem!.LocalPosition.Y));
            Step(150);
            Assert.Same(preselected < 0 ? machine.selectedItem : items[preselected], Assert.Single(winners));
            Assert.Equal(0, winners[0].LocalPosition.Y);
            // Items at 200 or beyond lie outside the area, which ends at 150, so only the three
            // visible rows are compared.
            Assert.Equal([-100, 0, 100], Reel.Where(y => Math.Abs(y) < 200));
            Assert.True(lever.Enabled);
        }
        Assert.Empty(Lines);
    }
}
