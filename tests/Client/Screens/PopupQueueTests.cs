/*
 * Checks that UIPopuQueue keeps only the first of three popups active, and that hiding it
 * activates the third when the second is destroyed.
 */
namespace Courtlark.Client.Tests;

public sealed class PopupQueueTests : ClientTest
{
    [Fact]
    public void Popups_appear_one_at_a_time_and_a_destroyed_one_is_skipped()
    {
        SceneObject[] popups = [new(), new(), new()];
        Array.ForEach(popups, popup => popup.Add<UIPopuQueue>());
        Step();
        Assert.Equal([true, false, false], popups.Select(popup => popup.Active));
        popups[1].DestroyNow();
        popups[0].Active = false;
        Assert.True(popups[2].Active);
    }
}
