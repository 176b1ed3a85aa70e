namespace Courtlark.Client;

/// <summary>Sounds that a player's clips make.</summary>
public sealed class PlayerViewActionEventHandler : Component
{
    void OnBallGrounded() => MatchSoundPlayer.Instance.PlaySound(MatchSoundEvent.BallOnGround);
    void OnLeaveGround() => MatchSoundPlayer.Instance.PlaySound(MatchSoundEvent.LeaveGround);
    void OnBlock() => MatchSoundPlayer.Instance.PlaySound(MatchSoundEvent.Block);
}
