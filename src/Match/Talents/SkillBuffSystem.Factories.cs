using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

public partial class SkillBuffSystem
{
    /// <summary>Gives the receiver the talent of a row of the talent table.</summary>
    public void _AddTalentBuffById2Player(uint talentId, Player receiver, Number factor)
    {
        if (Talents.GetConfigData(talentId) is not { } row)
            return;
        Debug.LogFormat("_AddTalentBuffById2Player, {0} {1}", receiver, talentId);
        if (BuffKind.Find((BName)row.types) is { IsFeedback: false, IsMadeInPlay: false } kind)
            Give(kind, talentId, receiver, factor);
    }

    /// <summary>Puts the feedback of a row of the talent table on the receiver.</summary>
    public void AddFeedBackBuff(uint talentId, Player receiver, Number factor)
    {
        Debug.LogFormat("AddFeedBackBuff, {0} {1}", receiver, talentId);
        if (Talents.GetConfigData(talentId) is { } row && BuffKind.Find((BName)row.types) is { IsFeedback: true } kind)
            Give(kind, talentId, receiver, factor);
    }

    /// <summary>A row that cannot be read gives nothing; the table is the same on all devices, so they agree on that.</summary>
    static void Give(BuffKind kind, uint talentId, Player receiver, Number factor)
    {
        if (!Talents.IsWellFormed(talentId))
            return;
        SkillBuff buff;
        try
        {
            buff = kind.Build(receiver, talentId, factor);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException or IndexOutOfRangeException)
        {
            Debug.LogErrorFormat("Talent {0} ({1}) is not built, its row in the Talent table is malformed: {2}", talentId, kind.Name, error.Message);
            return;
        }
        receiver.m_buffSystem.AddBuff(buff, talentId);
    }
}
