namespace Courtlark.Match;

/// <summary>Watches the stick of a defending human: from the defence command on, the computer marks the opponent for him whenever it rests.</summary>
public class AutoDefenseTakeOver
{
    /// <summary>How long the stick must rest, in seconds; the table's value replaces it.</summary>
    public static readonly PerMatch<Number> MAX_UNCONTROL_TIME = new(Number.half);

    readonly GameMatch _match;
    bool _enabled;
    bool _isControlled;
    Number _uncontrolTime;

    public AutoDefenseTakeOver(GameMatch match)
    {
        _match = match;
        var wait = ConfigManager.Instance.GetConfig<CommonConfig>().GetString("gDefenseAIWait");
        if (Number.TryParse(wait, out var seconds))
            MAX_UNCONTROL_TIME.Value = seconds;
    }

    /// <summary>The computer defends for the player.</summary>
    public bool InTakeOver { get; private set; }

    /// <summary>Switching it on hands over at once.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            Debug.LogFormat("AutoDefenseTakeOver, Set enable: {0}", value);
            InTakeOver = value;
            _isControlled = false;
            _uncontrolTime = Number.zero;
        }
    }

    /// <summary>The stick was moved in this step.</summary>
    public void SetControlled()
    {
        _isControlled = true;
        _uncontrolTime = Number.zero;
    }

    public void Update(Number deltaTime)
    {
        if (!_enabled)
            return;
        if (_match.IsInState(MatchState.State.ePlaying))
        {
            if (!_isControlled)
                _uncontrolTime += deltaTime;
            if (InTakeOver && _isControlled)
            {
                InTakeOver = false;
                Debug.Log("AutoDefenseTakeOver, Resume.");
            }
            else if (!InTakeOver && !_isControlled && _uncontrolTime > MAX_UNCONTROL_TIME)
            {
                InTakeOver = true;
                Debug.Log("AutoDefenseTakeOver, Take over.");
            }
        }
        else
        {
            InTakeOver = false;
            _uncontrolTime = Number.zero;
        }
        _isControlled = false;
    }
}
