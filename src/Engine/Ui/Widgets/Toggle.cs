namespace Engine;

/// <summary>Is on or off and changes with every tap. Of a group only one is on.</summary>
public sealed class Toggle : PressControl
{
    static readonly List<Toggle> running = [];

    ToggleGroup? group;
    bool isOn;

    /// <summary>Setting it reports a change.</summary>
    [Authored] public bool IsOn { get => isOn; set => Set(value, reports: true); }

    /// <summary>Shown only while it is on.</summary>
    [Authored]
    public SceneObject? Mark
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    /// <summary>What is written on it, with a color for each state.</summary>
    [Authored(Optional = true)]
    public Graphic[] Labels
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = [];

    [Authored]
    public Color ColorOn
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = Color.White;

    [Authored]
    public Color ColorOff
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = Color.White;

    /// <summary>By default the nearest group above.</summary>
    [Authored]
    public ToggleGroup? Group
    {
        get => group.OrNull() ?? GetAbove<ToggleGroup>();
        set => group = value;
    }

    /// <summary>Told the new state; before that, the one of the group that goes off for it has told its own.</summary>
    [Authored] public Action<bool>? Changed { get; set; }

    /// <summary>Sets it without a report, neither from it nor from another of its group.</summary>
    public void SetQuietly(bool value) => Set(value, reports: false);

    protected override void Tap()
    {
        if (!isOn || Group is not { IsRunning: true, AllowsNone: false }) IsOn = !isOn;
    }

    /// <summary>Only now have the labels the colors that they were given themselves.</summary>
    protected override void OnCreated() => ShowState();

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled()
    {
        base.OnDisabled();
        running.Remove(this);
    }

    void Set(bool value, bool reports)
    {
        if (isOn == value) return;
        isOn = value;
        ShowState();
        if (isOn && IsRunning && Group is { IsRunning: true } own)
            foreach (var other in running.ToArray())
                if (other != this && other.isOn && other.Group == own) other.Set(false, reports);
        // Who heard of the other's end may have switched this one back.
        if (reports && isOn == value) Changed?.Invoke(value);
    }

    void ShowState()
    {
        if (Mark != null) Mark.ActiveSelf = isOn;
        foreach (var label in Labels) label.Color = isOn ? ColorOn : ColorOff;
    }
}
