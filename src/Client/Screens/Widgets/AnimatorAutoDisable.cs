namespace Courtlark.Client;

/// <summary>Switches its object's animator off when the clip is over, and on again when the object is next shown.</summary>
public sealed class AnimatorAutoDisable : Component
{
    StateAnimator animator = null!;
    bool animatorDisabledByFinish, initialEnabled;

    /// <summary>The event at the end of the clip.</summary>
    public void OnFinish()
    {
        if (!animator.InTransition)
            Run(DisableAfterFrame());
    }

    protected override void OnCreated()
    {
        animator = Object.Need<StateAnimator>();
        initialEnabled = animator.Enabled;
    }

    protected override void OnEnabled()
    {
        if (animatorDisabledByFinish && initialEnabled)
            animator.Enabled = true;
    }

    IEnumerator<Wait> DisableAfterFrame()
    {
        yield return Wait.EndOfFrame;
        (animator.Enabled, animatorDisabledByFinish) = (false, true);
    }
}
