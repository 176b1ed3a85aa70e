/*
 * Reads the attached player's stamina anew in each frame and shows it as a fraction on the slider
 * found under "Bar"; m_attachedPlayer has to be set from outside.
 */
namespace Courtlark.Client;

/// <summary>A player's stamina as a bar that turns yellow and red as it empties.</summary>
public sealed class UIStaminaBar : Component
{
    static readonly Color r = Color.Bytes(223, 6, 0);
    static readonly Color y = Color.Bytes(251, 196, 52);
    static readonly Color g = Color.Bytes(120, 218, 19);

    public Player? m_attachedPlayer;
    Slider? m_progBar;

    protected override void OnCreated() => m_progBar = GameUtils.FindChildRecursive(Object, "Bar")?.Get<Slider>();

    protected override void OnFrame()
    {
        // Logs in each frame until bar, player and stamina are all there. Two False flags in the
        // message mean a player without stamina.
        if (m_progBar == null || m_attachedPlayer?.m_stamina is not { } stamina)
        {
            Log.Error($"UIStaminaBar.Update, {m_progBar == null} {m_attachedPlayer == null}");
            return;
        }
        var left = (float)stamina.m_curStamina / (float)stamina.m_maxStamina;
        m_progBar.Value = left;
        // Both comparisons are strict, so a fraction equal to a threshold fails that check.
        m_progBar.Bar?.Color = left > (float)Stamina.fSufficientValue ? g : left > (float)Stamina.fInsufficientValue ? y : r;
    }

    protected override void OnDestroyed()
    {
        if (m_progBar != null)
            m_progBar.Object.Remove(m_progBar);
        m_attachedPlayer = null;
    }
}
