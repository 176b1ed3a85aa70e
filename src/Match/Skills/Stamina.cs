namespace Courtlark.Match;

/// <summary>What a player's skills and sprints spend, and what comes back while he rests.</summary>
public sealed class Stamina
{
    /// <summary>Fill ratio that marks a well-filled bar.</summary>
    public static readonly Number fSufficientValue = new(0, 700);

    /// <summary>Fill ratio below which the player looks tired.</summary>
    public static readonly Number fInsufficientValue = new(0, 350);

    public Number m_maxStamina { get; set; }
    public Number m_curStamina { get; set; }

    /// <summary>Off while a state runs that gives no rest.</summary>
    public bool m_bEnableRecover = true;

    public Stamina(Player owner, uint maxStamina) { }

    public bool IsFull => m_curStamina == m_maxStamina;

    public void RecoverStamina(Number deltaTime) { }

    /// <summary>Spends the value, or nothing when there is not enough.</summary>
    public bool ConsumeStamina(Number value) => true;
    public void ResetStamina() { }
    public void SetMaxStamina() { }
    public void SetMaxStaminaByTalent() { }
}
