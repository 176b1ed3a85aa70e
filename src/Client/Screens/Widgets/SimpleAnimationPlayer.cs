namespace Courtlark.Client;

/// <summary>Plays one clip on its object's animator, which needs no state machine for it.</summary>
public sealed class SimpleAnimationPlayer : Component
{
    [Setting] public Clip? _clip;
    StateAnimator? animator;

    public void SetClip(Clip? clip)
    {
        _clip = clip;
        Play();
    }

    public void Play()
    {
        if (_clip != null)
            animator?.Play(_clip);
    }

    protected override void OnCreated() => animator = Object.GetOrAdd<StateAnimator>();
    protected override void OnStarted() => Play();
}
