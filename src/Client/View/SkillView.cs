namespace Courtlark.Client;

/// <summary>Shows the effects of a player's skills and buffs.</summary>
public sealed class SkillView(SkillSystem skillSystem, PlayerView playerView) : ViewBase(0)
{
    readonly SkillSystem _skillSystem = skillSystem;
    readonly PlayerView _playerView = playerView;

    public override string name => $"SkillView({_playerView.player})";
}
