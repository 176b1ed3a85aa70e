namespace Courtlark.Client;

/// <summary>What makes a first jump shot easier: time to read the meter, and a word on what was wrong.</summary>
public abstract partial class PractiseBehaviour
{
    /// <summary>How fast the match goes while the meter of a beginner fills.</summary>
    const float METER_SPEED = 0.5f;

    bool isSlow;

    protected void SlowMeter(Player? shooter)
    {
        var isFilling = shooter?.shootStrength is { running: true };
        if (isFilling == isSlow)
            return;
        isSlow = isFilling;
        SetTimeScale(isSlow ? METER_SPEED : 1);
    }

    protected static void SetTimeScale(float scale)
    {
        GameSystem.Instance.mClient?.timeScale = scale;
        VirtualGameServer.Instance?.timeScale = scale;
    }

    /// <summary>Fills in what the text says of the last shot.</summary>
    protected string Coach(string text, Player shooter) =>
        text.Replace("%timing%", shooter.m_bWithBall ? CommonFunction.GetConstString("STR_SHOT_TAPPED") : TimingOf(shooter));

    protected virtual string TimingOf(Player shooter) =>
        CommonFunction.GetConstString(shooter.shootStrength is { IsEarly: true } ? "STR_SHOT_EARLY" : "STR_SHOT_LATE");
}
