using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>What a player's skills and sprints spend, and what comes back while he rests.</summary>
public sealed class Stamina
{
    /// <summary>Fill ratio that marks a well-filled bar.</summary>
    public static readonly Number fSufficientValue = new(0, 700);

    /// <summary>Fill ratio below which the player looks tired.</summary>
    public static readonly Number fInsufficientValue = new(0, 350);

    readonly Player m_owner;

    /// <summary>False for a second after each use.</summary>
    bool m_recover = true;
    Number m_recoverWaitTime;

    public Stamina(Player owner, uint maxStamina)
    {
        m_owner = owner;
        m_maxStamina = m_curStamina = maxStamina;
    }

    public Number m_maxStamina { get; set; }
    public Number m_curStamina { get; set; }

    /// <summary>Off while a state runs that gives no rest.</summary>
    public bool m_bEnableRecover { get; set; } = true;

    public bool IsFull => m_curStamina == m_maxStamina;

    static PhRegainConfig phConfig => ConfigManager.Instance.GetConfig<PhRegainConfig>();

    public void RecoverStamina(Number deltaTime)
    {
        if (!m_bEnableRecover)
            return;
        if (!m_recover)
        {
            m_recoverWaitTime += deltaTime;
            if (m_recoverWaitTime > Number.one)
            {
                m_recover = true;
                m_recoverWaitTime = Number.zero;
            }
            return;
        }
        var ratio = m_curStamina / m_maxStamina;
        foreach (var stage in phConfig)
        {
            if (ratio < stage.value1 || ratio >= stage.value2)
                continue;
            m_curStamina += m_owner.ApplyBuff(BName.FeedBack_SpiritOppression, SkillSpecParam.staminaRecover, stage.regain) * deltaTime;
            break;
        }
        m_curStamina = Math.Clamp(m_curStamina, Number.zero, m_maxStamina);
    }

    /// <summary>Spends the value as talents change it, or nothing when there is not enough.</summary>
    public bool ConsumeStamina(Number value)
    {
        if (Number.Approximately(value, Number.zero))
            return true;
        var cost = m_owner.ApplyBuff(BName.FeedBack_SpiritOppression, SkillSpecParam.staminaConsume, value);
        cost = m_owner.ApplyBuff(BName.AccuarteControl, SkillSpecParam.staminaConsume, cost);
        cost = m_owner.ApplyBuff(BName.CaptainTalentWithoutBall, SkillSpecParam.staminaConsume, cost);
        if (m_curStamina < cost)
            return false;
        m_curStamina = Math.Clamp(m_curStamina - cost, Number.zero, m_maxStamina);
        m_recover = false;
        m_recoverWaitTime = Number.zero;
        return true;
    }

    public void ResetStamina() => m_curStamina = m_maxStamina;

    public void SetMaxStamina()
    {
        m_maxStamina = m_owner.ApplyBuff(BName.CaptainTalentOverMatchTime, SkillSpecParam.staminaMax, m_maxStamina);
        m_curStamina = m_maxStamina;
    }

    /// <summary>Leaves what the player has; the next change cuts it to the new maximum.</summary>
    public void SetMaxStaminaByTalent() =>
        m_maxStamina = m_owner.ApplyBuff(BName.FeedBackBuff_CloseMarking, SkillSpecParam.staminaMax, m_maxStamina);
}
