namespace Engine;

/// <summary>A switch that changes with every tap. In a <see cref="ToggleGroup"/>, only one toggle is on.</summary>
public sealed class Toggle : PressControl
{
    static readonly List<Toggle> running = [];

    ToggleGroup? group;
    bool isOn;

    /// <summary>True while the toggle is on. Setting it raises <see cref="Changed"/>.</summary>
    [Authored] public bool IsOn { get => isOn; set => Set(value, reports: true); }

    /// <summary>An object that is only active while the toggle is on, such as a check mark; null for none.</summary>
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

    /// <summary>UI elements that use <see cref="ColorOn"/> and <see cref="ColorOff"/>, such as the text of the toggle.</summary>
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

    /// <summary>The group of the toggle. By default, this is the nearest group among the parents; null if there is none.</summary>
    [Authored]
    public ToggleGroup? Group
    {
        get => group.OrNull() ?? GetAbove<ToggleGroup>();
        set => group = value;
    }

    /// <summary>Raised with the new state. If another toggle of the group is switched off, it raises its event first.</summary>
    [Authored] public Action<bool>? Changed { get; set; }

    /// <summary>Sets the state without raising <see cref="Changed"/>, neither for this toggle nor for others of its group.</summary>
    public void SetQuietly(bool value) => Set(value, reports: false);

    protected override void Tap()
    {
        if (!isOn || Group is not { IsRunning: true, AllowsNone: false }) IsOn = !isOn;
    }

    /// <summary>The labels still have their authored colors. Replace them by the colors for the current state.</summary>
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
        if (isOn && IsRunning && Group is { IsRunning: true } toggleGroup)
            foreach (var other in running.ToArray())
                if (other != this && other.isOn && other.Group == toggleGroup) other.Set(false, reports);
        // Another toggle was switched off first, and its listener may have switched this one back. In that case, report nothing.
        if (reports && isOn == value) Changed?.Invoke(value);
    }

    void ShowState()
    {
        if (Mark.Exists()) Mark.ActiveSelf = isOn;
        foreach (var label in Labels) label.Color = isOn ? ColorOn : ColorOff;
    }
}
