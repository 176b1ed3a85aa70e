namespace Courtlark.Client;

/// <summary>After a basket and at the end, puts friends' arms around each other, however tall each of them is.</summary>
sealed class Hug(PlayerView view)
{
    /// <summary>Metres that a hand keeps from the centre of a head and from a shoulder joint, over which it is drawn away, and from the joint up to a hand on it.</summary>
    const float FACE = 0.25f, SHOULDER = 0.24f, EDGE = 0.12f, ON_SHOULDER = 0.08f;

    /// <summary>Metres from a palm to a friend's head within which they hug, and from the shoulder joint to the wrist: up, and behind.</summary>
    const float WITHIN_REACH = 0.75f, WRIST_UP = 0.1f, WRIST_BEHIND = 0.13f;

    /// <param name="pose">The pose that his errand has him in.</param>
    public void Update(string? pose)
    {
        if (view.player.match.m_stateMachine.m_curState is not { m_eState: MatchState.State.eOver or MatchState.State.eGoal })
            return;
        foreach (var palm in view.model?.palms ?? [])
            foreach (var friend in view.player.m_team)
                if (friend != view.player && palm is { Parent: { } hand } && view.matchView.GetPlayerView(friend.index)?.model is { head: { } head } other
                    && Vector3.Distance(palm.Position, head.Position) < WITHIN_REACH && ShoulderAt(palm, other) is { } shoulder)
                    if (pose?.StartsWith(Errand.HUDDLE) == true)
                        LayOn(palm, hand, shoulder);
                    else
                        RestOn(shoulder, palm, hand, head);
    }

    /// <summary>The friend's shoulder that is nearer to the palm.</summary>
    static SceneObject? ShoulderAt(SceneObject palm, PlayerModel other) =>
        other.GetBone("L UpperArm") is not { } left || other.GetBone("R UpperArm") is not { } right ? null
            : Vector3.Distance(left.Position, palm.Position) < Vector3.Distance(right.Position, palm.Position) ? left : right;

    /// <summary>Lays the arm around a friend from behind, with the fingers hanging down in front of his shoulder.</summary>
    void LayOn(SceneObject palm, SceneObject hand, SceneObject shoulder)
    {
        var ahead = view.gameObject!.Forward;
        var away = Vector3.Normalize((shoulder.Position - view.gameObject.Position) with { Y = 0 });
        Limb.Reach(hand, shoulder.Position + WRIST_UP * Vector3.UnitY - WRIST_BEHIND * ahead);
        hand.Rotation = Turn.Between(palm.Position - hand.Position, ahead + away - 0.9f * Vector3.UnitY) * hand.Rotation;
    }

    /// <summary>Puts a hand that would go into a friend's face or arm on his shoulder instead.</summary>
    static void RestOn(SceneObject shoulder, SceneObject palm, SceneObject hand, SceneObject head)
    {
        var deep = Math.Max(FACE - Vector3.Distance(palm.Position, head.Position), SHOULDER - Vector3.Distance(palm.Position, shoulder.Position));
        if (Math.Clamp(deep / EDGE + 1, 0, 1) is > 0 and var share)
            Limb.Reach(hand, hand.Position + (shoulder.Position + ON_SHOULDER * Vector3.UnitY - palm.Position) * share);
    }
}
