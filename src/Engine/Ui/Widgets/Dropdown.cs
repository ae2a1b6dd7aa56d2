namespace Engine;

/// <summary>Shows the selected option. A tap opens a list with all options.</summary>
public sealed class Dropdown : PressControl
{
    const int ListOrder = 30000;

    string[] options = [];
    int value;
    SceneObject? blocker;

    /// <summary>Position of the list in the content file, before it is moved to fit on the screen.</summary>
    Vector2 authoredPosition;

    [Authored] public Text Label { get; set; } = null!;

    /// <summary>Contains the options. It is inactive until the player opens it, and is then drawn in front of everything.</summary>
    [Authored] public RectTransform List { get; set; } = null!;

    /// <summary>Template for the rows, somewhere in the list. Each row is a toggle, and the one under the pointer is on.</summary>
    [Authored] public Toggle Row { get; set; } = null!;

    /// <summary>
    /// All options. The selected index stays the same, or becomes the last one if there are fewer options now. An open list closes, because its rows no longer
    /// match.
    /// </summary>
    [Authored(Optional = true)]
    public string[] Options
    {
        get => options;
        set
        {
            if (!options.AsSpan().SequenceEqual(value)) Close();
            options = value;
            SetQuietly(this.value);
        }
    }

    /// <summary>Index of the selected option, starting at 0. Setting it raises <see cref="Changed"/>.</summary>
    [Authored] public int Value { get => value; set => Set(value, reports: true); }

    /// <summary>Text of the selected option; empty if there are no options.</summary>
    public string Choice => value < options.Length ? options[value] : "";

    [Authored] public Action<int>? Changed { get; set; }

    public bool IsOpen => blocker.Exists();

    Rows<Toggle> Rows => field ??= new(Row);

    public void SetQuietly(int newValue) => Set(newValue, reports: false);

    public void Open()
    {
        if (IsOpen || Canvas.Above(Transform) is not { } canvas) return;
        blocker = new SceneObject("Blocker", canvas.Root.Object);
        blocker.Rect.Fill();
        blocker.Add<Image>();
        blocker.Add<PointerEvents>().Down = _ => Close();
        Raise(blocker, canvas, ListOrder - 1);
        List.Object.ActiveSelf = true;
        Raise(List.Object, canvas, ListOrder);
        FillRows();
        authoredPosition = List.AnchoredPosition;
        MoveOntoScreen();
    }

    public void Close()
    {
        if (!IsOpen) return;
        blocker!.DestroyNow();
        List.Object.ActiveSelf = false;
        List.AnchoredPosition = authoredPosition;
    }

    protected override void Tap() => Open();

    protected override void OnCreated() => Show();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    static void Raise(SceneObject target, Canvas above, int order)
    {
        var canvas = target.GetOrAdd<Canvas>();
        (canvas.SortingLayer, canvas.Order) = (above.SortingLayer, order);
    }

    void FillRows()
    {
        Rows.Clear();
        foreach (var (number, option) in options.Index())
        {
            var row = Rows.Add();
            row.GetBelow<Text>()!.Value = option;
            row.Changed = _ => Choose(number);
            row.Object.GetOrAdd<PointerEvents>().Entered = _ => Highlight(number);
        }
        Highlight(value);
    }

    /// <summary>If the list extends beyond the lower edge of the screen, moves it up.</summary>
    void MoveOntoScreen()
    {
        Layouts.Update();
        var area = List.GetScreenArea();
        if (area.Min.Y < 0) List.AnchoredPosition -= new Vector2(0, area.Min.Y * List.Height / area.Height);
    }

    void Highlight(int number)
    {
        for (var i = 0; i < Rows.Count; i++) Rows[i].SetQuietly(i == number);
    }

    void Choose(int number)
    {
        Close();
        Value = number;
    }

    void Set(int newValue, bool reports)
    {
        newValue = Math.Clamp(newValue, 0, Math.Max(options.Length - 1, 0));
        var hasChanged = value != newValue;
        value = newValue;
        Show();
        if (reports && hasChanged) Changed?.Invoke(value);
    }

    void Show()
    {
        if (Label.Exists()) Label.Value = Choice;
    }
}
