namespace Engine;

/// <summary>A field in which the player types text.</summary>
public sealed class InputField : Control, IPointerDown, IDrag
{
    const float BlinkSeconds = 0.5f;
    const float RepeatDelay = 0.5f;
    const float RepeatSeconds = 0.04f;

    /// <summary>Longest time between the two taps of a double tap, in seconds.</summary>
    const float DoubleTapSeconds = 0.4f;

    const float BeyondText = 1e5f;

    static readonly Color selectionColor = Color.Parse("#c9a45c80");

    string value = "";
    string valueAtStart = "";
    int caret;
    int anchor;
    int dragStart;
    float lastTap = -DoubleTapSeconds;
    int focusFrame;
    float blinkStart;
    Key heldKey;
    float nextRepeat;
    Vector2 authoredPosition;
    Vector2 scrollOffset;
    SelectionGraphic? selection;

    /// <summary>The field in which the player is typing; null if there is none.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>The text in the field. Setting it raises <see cref="Changed"/>, but not <see cref="Ended"/>.</summary>
    [Authored(Optional = true)] public string Value { get => value; set => Set(value, reports: true); }

    [Authored] public Text Label { get; set; } = null!;

    /// <summary>A text that is visible while the field is empty; null for none.</summary>
    [Authored] public Text? Hint { get; set; }

    /// <summary>Maximum number of characters; 0 for no limit.</summary>
    [Authored] public int Limit { get; set; }

    /// <summary>True if Enter starts a new line; false if Enter ends the typing.</summary>
    [Authored] public bool HasLines { get; set; }

    /// <summary>
    /// True for a field that contains a number. It takes digits directly from the keyboard, because an input method would turn them into other characters.
    /// </summary>
    [Authored] public bool IsNumeric { get; set; }

    /// <summary>True to select the whole text at the first tap, so that typing replaces it.</summary>
    [Authored] public bool SelectsAllOnTap { get; set; }

    /// <summary>Raised after every change. A listener may set the value again.</summary>
    [Authored] public Action<string>? Changed { get; set; }

    /// <summary>Raised with the text when the player stops typing: by Enter, by Escape or by tapping something else.</summary>
    [Authored] public Action<string>? Ended { get; set; }

    /// <summary>Raised after <see cref="Ended"/> if the player has pressed Enter.</summary>
    public Action? Submitted { get; set; }

    public bool IsFocused => ReferenceEquals(Focused, this);

    /// <summary>Position of the caret: the number of UTF-16 code units before it.</summary>
    public int CaretPosition => caret;

    public void SetQuietly(string newValue) => Set(newValue, reports: false);

    /// <summary>Starts typing and selects the whole text.</summary>
    public void Focus()
    {
        if (IsFocused || !IsUsable) return;
        Focused.OrNull()?.Leave();
        Focused = this;
        focusFrame = Clock.Frame;
        valueAtStart = value;
        Select(0, value.Length);
    }

    /// <summary>Starts typing with the caret at a position.</summary>
    /// <param name="position">Number of code units before the caret, see <see cref="CaretPosition"/>.</param>
    public void FocusAt(int position)
    {
        Focus();
        position = Math.Min(position, value.Length);
        if (IsFocused) Select(position, position);
    }

    /// <summary>Ends typing.</summary>
    public void Leave()
    {
        KeepComposition();
        if (!IsFocused) return;
        Focused = null;
        Select(0, 0);
        Ended?.Invoke(value);
    }

    /// <summary>Places the caret at the pointer. A double tap selects the whole text, unless the field has several lines.</summary>
    public void OnPointerDown(PointerEvent pointer)
    {
        if (!IsUsable) return;
        var selectsAll = IsFocused ? !HasLines && Clock.UnscaledTime - lastTap < DoubleTapSeconds : SelectsAllOnTap;
        lastTap = Clock.UnscaledTime;
        KeepComposition();
        Focus();
        var position = GetIndexAt(pointer);
        dragStart = Input.IsShift ? anchor : position;
        // The mouse often moves by a pixel during a tap. This must not reduce the selection, or the typed text would be added to the old one.
        pointer.DragsAtOnce = !selectsAll;
        if (selectsAll) Select(0, value.Length);
        else Select(dragStart, position);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused) Select(dragStart, GetIndexAt(pointer));
    }

    protected override void OnCreated()
    {
        Label.HasTags = false;
        Label.Wraps = HasLines;
        authoredPosition = Label.Rect.AnchoredPosition;
        selection = new SceneObject("Marks", Label.Object.Parent).Add<SelectionGraphic>();
        selection.Text = Label;
        selection.TakesHits = false;
        selection.Transform.SiblingIndex = Label.Transform.SiblingIndex;
        Show();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Leave();
    }

    protected override void OnUpdate()
    {
        if (!IsFocused) return;
        if (!IsUsable || Input.WasPressed(Key.MouseLeft) && focusFrame != Clock.Frame && Hits.First(Input.Pointer)?.Transform.IsBelow(Transform) != true)
        {
            Leave();
            return;
        }
        if (Input.Typed != "") Insert(Input.Typed);
        // When the window becomes inactive, the input method discards the composition without a report.
        if (!Engine.Focus.IsActive) KeepComposition();
        for (var i = 0; i < Input.EditingKeys.Count && IsFocused; i++)
        {
            (heldKey, nextRepeat) = (Input.EditingKeys[i], Clock.UnscaledTime + RepeatDelay);
            Press(heldKey);
        }
        if (IsFocused && Clock.UnscaledTime >= nextRepeat && Input.IsDown(heldKey))
        {
            nextRepeat += RepeatSeconds;
            Press(heldKey);
        }
        Show();
    }

    void Press(Key key)
    {
        var (from, to) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
        var hasSelection = from < to;
        switch (key)
        {
            case Key.Backspace: Replace(hasSelection ? from : Step(caret, -1), to, ""); break;
            case Key.Delete: Replace(from, hasSelection ? to : Step(caret, 1), ""); break;
            case Key.Left: MoveTo(hasSelection && !Input.IsShift ? from : Step(caret, -1)); break;
            case Key.Right: MoveTo(hasSelection && !Input.IsShift ? to : Step(caret, 1)); break;
            case Key.Up: MoveTo(HasLines ? Label.GetIndexAt(Caret.Center + new Vector2(0, 1.5f * Caret.Height)) : 0); break;
            case Key.Down: MoveTo(HasLines ? Label.GetIndexAt(Caret.Center - new Vector2(0, 1.5f * Caret.Height)) : value.Length); break;
            case Key.Home: MoveTo(Label.GetIndexAt(new Vector2(-BeyondText, Caret.Center.Y))); break;
            case Key.End: MoveTo(Label.GetIndexAt(new Vector2(BeyondText, Caret.Center.Y))); break;
            case Key.Enter or Key.KeypadEnter when HasLines: Insert("\n"); break;
            case Key.Enter or Key.KeypadEnter:
                Leave();
                Submitted?.Invoke();
                break;
            case Key.Escape:
                Value = valueAtStart;
                Leave();
                break;
            case Key.A when Input.IsShortcut: Select(0, value.Length); break;
            case Key.C or Key.X when Input.IsShortcut && hasSelection:
                Clipboard.Text = value[from..to];
                if (key == Key.X) Replace(from, to, "");
                break;
            case Key.V when Input.IsShortcut: Insert(Clipboard.Text); break;
        }
    }

    string Composition => IsFocused ? Input.Composition : "";

    Rect Caret => Label.GetCaret(Composition == "" ? caret : Math.Min(anchor, caret) + Input.ComposedPart.To);

    /// <summary>Returns the area of the caret on the screen, in pixels.</summary>
    internal Rect GetCaretArea() => Label.Rect.GetScreenArea(Caret);

    int GetIndexAt(PointerEvent pointer)
        => Label.Rect.ScreenToLocal(pointer.Position, Canvas.Above(Transform)?.ViewCamera) is { } point ? Label.GetIndexAt(point) : caret;

    int Step(int from, int direction)
    {
        var position = Math.Clamp(from + direction, 0, value.Length);
        return IsInsideCharacter(value, position) ? position + direction : position;
    }

    void MoveTo(int position) => Select(Input.IsShift ? anchor : position, position);

    void Select(int from, int to)
    {
        (anchor, caret) = (from, to);
        blinkStart = Clock.UnscaledTime;
        Show();
    }

    /// <summary>Inserts what the player is composing with an input method, as if it were confirmed.</summary>
    void KeepComposition()
    {
        if (Composition != "") Insert(Input.TakeComposition());
    }

    void Insert(string text)
    {
        text = string.Concat(text.Where(character => !char.IsControl(character) || character == '\n' && HasLines));
        var (from, to) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
        if (Limit > 0 && text.Length > Limit - value.Length + to - from)
        {
            var freeLength = Math.Max(Limit - value.Length + to - from, 0);
            text = text[..(IsInsideCharacter(text, freeLength) ? freeLength - 1 : freeLength)];
        }
        if (text != "") Replace(from, to, text);
    }

    void Replace(int from, int to, string text)
    {
        anchor = caret = from + text.Length;
        blinkStart = Clock.UnscaledTime;
        Set(value[..from] + text + value[to..], reports: true);
    }

    void Set(string newValue, bool reports)
    {
        if (value == newValue) return;
        value = newValue;
        caret = Math.Min(caret, value.Length);
        anchor = Math.Min(anchor, value.Length);
        Show();
        if (reports) Changed?.Invoke(value);
    }

    void Show()
    {
        if (selection is null) return;
        var (from, to) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
        var composition = Composition;
        Label.Value = composition == "" ? value : value[..from] + composition + value[to..];
        if (Hint.Exists()) Hint.Enabled = Label.Value == "";
        var isCaretLit = IsFocused && (Clock.UnscaledTime - blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        selection.Underline(from, from + composition.Length);
        if (composition != "") (from, to) = (from + Input.ComposedPart.From, from + Input.ComposedPart.To);
        selection.Color = from == to ? Label.Color : selectionColor;
        selection.Set(from, to, isCaretLit);
        ScrollToCaret();
    }

    /// <summary>
    /// If the text is longer than the field, scrolls it so that the caret stays visible. The field needs a mask that hides the rest of the text.
    /// </summary>
    void ScrollToCaret()
    {
        var (area, position) = (Label.Rect.Rect, Caret);
        if (HasLines) scrollOffset.Y = Label.GetPreferredHeight(area.Width) <= area.Height ? 0 : Clamp(scrollOffset.Y, area.Min.Y - position.Min.Y, area.Max.Y - position.Max.Y);
        else scrollOffset.X = Label.PreferredWidth <= area.Width ? 0 : Clamp(scrollOffset.X, area.Min.X - position.Min.X, area.Max.X - position.Min.X);
        Label.Rect.AnchoredPosition = authoredPosition + scrollOffset;
        selection!.Rect.TakePlacement(Label.Rect);
    }

    /// <summary>Returns whether a position is between the two code units of one character.</summary>
    static bool IsInsideCharacter(string text, int position) => position > 0 && position < text.Length && char.IsSurrogatePair(text[position - 1], text[position]);

    static float Clamp(float position, float min, float max) => MathF.Min(MathF.Max(position, min), max);
}
