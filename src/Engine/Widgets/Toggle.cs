namespace Courtlark.Engine;

/// <summary>On or off. Of a group, at most one is on, and a click does not switch it off.</summary>
public sealed class Toggle : Component, IFingered
{
    static readonly List<Toggle> all = [];

    [Setting]
    public bool On
    {
        get;
        set
        {
            var changes = field != value;
            field = value;
            Mark?.Active = value;
            if (!changes || !Running)
                return;
            if (value && Group != 0)
                for (var i = all.Count - 1; i >= 0; i--)
                    if (i < all.Count && all[i] != this && all[i].Group == Group)
                        all[i].On = false;
            Changed?.Invoke(value);
        }
    }

    /// <summary>0: none.</summary>
    [Setting] public int Group { get; set; }

    /// <summary>What is seen while it is on.</summary>
    [Setting] public SceneObject? Mark { get; set; }
    public Action<bool>? Changed { get; set; }

    protected override void OnCreated() => Mark?.Active = On;

    internal override void JoinArea() => all.Add(this);
    internal override void LeaveArea() => all.Remove(this);

    void IFingered.Click(Finger finger) => Press();

    /// <summary>What a click does.</summary>
    public void Press()
    {
        if (Group == 0 || !On)
            On = !On;
    }
}
