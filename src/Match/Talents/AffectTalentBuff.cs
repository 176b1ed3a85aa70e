namespace Courtlark.Match;

/// <summary>A talent that puts feedback on other players while it is built; <see cref="GivesAttribute"/> says on whom.</summary>
public abstract class AffectTalentBuff(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The talent row of the feedback.</summary>
    protected uint currFeedBackBuffID { get; private set; }

    private protected sealed override void HandOut(uint talentId) => AddFeedBackBuff(talentId);

    protected virtual void AddFeedBackBuff(uint talentId)
    {
        if (kind.Gift is not { } gift)
            return;
        currFeedBackBuffID = new TalentRow(talentId).FeedBack;
        if (currFeedBackBuffID == 0 && gift.Optional)
            return;

        if (gift.Receivers.HasFlag(To.Rivals))
            foreach (var rival in m_player.rivalTeam)
                Give(rival);
        foreach (var member in m_player.m_team)
            if (gift.Receivers.HasFlag(member == m_player ? To.Self : To.Mates))
                Give(member);
    }

    protected virtual void Give(Player receiver)
    {
        receiver.m_buffSystem.AddFeedBackBuff(currFeedBackBuffID, receiver, Number.one);
        if (kind.Gift is { Credited: true } && new TalentRow(currFeedBackBuffID).Item is { } feedback)
            receiver.m_buffSystem.SetAddBuffPlayer(m_player, (BName)feedback.types);
    }
}
