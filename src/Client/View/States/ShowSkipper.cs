namespace Courtlark.Client;

/// <summary>
/// A tap during a show of the match asks it to go on, through the next input. Taps of the first second don't count: they were meant for the play
/// before.
/// </summary>
sealed class ShowSkipper(MatchState.State state) : InputManager.IListener
{
    const float DEAF_TIME = 1;

    MatchView? matchView;
    Routine? registration;

    static InputManager? Inputs => GameSystem.Instance.mClient?.mInputManager;

    public void Begin(MatchView view)
    {
        matchView = view;
        registration = view.StartCoroutine(RegisterListenerLater(DEAF_TIME));
    }

    /// <summary>The tap that ended the show is still being handled, so the listener leaves in the next frame.</summary>
    public void End()
    {
        registration?.Stop();
        matchView?.StartCoroutine(UnregisterListenerNextFrame());
    }

    IEnumerator<Wait> RegisterListenerLater(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Inputs?.AddListener(this);
    }

    IEnumerator<Wait> UnregisterListenerNextFrame()
    {
        yield return Wait.Frame;
        Inputs?.RemoveListener(this);
    }

    public void OnPress(int touchId, Vector2 point, bool down, ref bool passThrough) => passThrough = true;
    public void OnDrag(int touchId, Vector2 point, Vector2 delta, ref bool passThrough) => passThrough = true;
    public void OnDragEnd(int touchId) { }

    public void OnClick(int touchId, Vector2 point, ref bool passThrough)
    {
        passThrough = true;
        if (matchView?.match is not { destroyed: false } match)
            Log.Error("Match Is Destroyed Before It's started!");
        else if (match.leagueType is not (Core.LeagueType.LT_ENTERTAINMENT or Core.LeagueType.LT_QUALIFYING or Core.LeagueType.LT_REGULAR
            or Core.LeagueType.LT_ROOM) && match.IsInState(state))
            InputReader.Instance.screenTouched = true;
    }
}
