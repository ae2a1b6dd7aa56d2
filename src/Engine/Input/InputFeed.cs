using System.Diagnostics;

namespace Engine;

/// <summary>
/// Receives input from the window, tests and tools. Each frame applies only as much as it can show: a quick click is pressed in one frame and released in the
/// next, each at its own position.
/// </summary>
public static class InputFeed
{
    const Key PointerKey = 0, TextKey = (Key)int.MinValue;

    /// <summary>
    /// Time in seconds after which a waiting click may be discarded. At a low frame rate, taps would otherwise continue long after the player has stopped.
    /// </summary>
    const double MaxWait = 0.5;

    static readonly Queue<Report> reports = new();
    static readonly HashSet<Key> changed = [];

    /// <param name="Time">Time of the report, see <see cref="Clock.RealTime"/>.</param>
    readonly record struct Report(Key? Subject, Action Apply, double Time, bool IsPress = false)
    {
        public bool IsClick => IsPress && Subject == Key.MouseLeft;
    }

    /// <param name="pixel">Position in pixels from the lower left corner.</param>
    public static void MovePointer(Vector2 pixel) => Add(PointerKey, () => Input.Move(pixel));

    public static void Set(Key key, bool isDown) => Add(key, () => Input.Set(key, isDown), isDown);

    /// <summary>Reports a finger in addition to the pointer.</summary>
    /// <param name="finger">Number of the finger, starting at 1.</param>
    public static void Touch(int finger, Vector2 pixel, bool isDown) => Add((Key)(-finger), () => Input.Touch(finger, pixel, isDown));

    /// <param name="notches">Steps of the mouse wheel, positive to the right and upward.</param>
    public static void Scroll(Vector2 notches) => Add(null, () => Input.Scroll(notches));

    /// <summary>
    /// Reports text that the player has typed, independent of the keys that were used. An input method may need several keys for one character.
    /// </summary>
    public static void Type(string text) => Add(TextKey, () => Input.Type(text));

    /// <summary>Reports the characters that the player is composing with an input method; an empty text when the composition ends.</summary>
    /// <param name="from">Start of the part that the next key changes, see <see cref="Input.ComposedPart"/>.</param>
    /// <param name="to">End of this part.</param>
    public static void Compose(string text, int from, int to) => Add(TextKey, () => Input.Compose(text, from, to));

    /// <summary>Taps an object as soon as it does not move and nothing covers it. Throws a <see cref="TimeoutException"/> if that does not happen.</summary>
    /// <param name="path">Name or path of the object, such as "Box/Buy".</param>
    /// <param name="timeout">Maximum waiting time in seconds of real time.</param>
    public static async Task Tap(string path, double timeout = 20)
    {
        // Use real time, because tests and tools may speed up the time of the game.
        var stopwatch = Stopwatch.StartNew();
        var (position, lastPosition) = (Vector2.Zero, Vector2.Zero);
        // <see cref="PointerDispatcher"/> needs one frame to notice an element that has just appeared under the pointer.
        await MainThread.NextFrame();
        while (!CanBeTapped(path, out position) || Vector2.Distance(position, lastPosition) > 2)
        {
            if (stopwatch.Elapsed.TotalSeconds > timeout) throw new TimeoutException(DescribeFailure(path));
            lastPosition = position;
            await MainThread.NextFrame();
        }
        MovePointer(position);
        Set(Key.MouseLeft, isDown: true);
        Set(Key.MouseLeft, isDown: false);
        while (reports.Count > 0) await MainThread.NextFrame();
        await MainThread.NextFrame();
    }

    internal static void ApplyReports()
    {
        changed.Clear();
        while (reports.TryPeek(out var report))
        {
            var isOver = IsOutdated(report);
            if (!isOver && MustWait(report.Subject)) return;
            reports.Dequeue();
            if (!isOver) report.Apply();
        }
    }

    internal static void Reset() => reports.Clear();

    static void Add(Key? subject, Action apply, bool isPress = false) => reports.Enqueue(new Report(subject, apply, Clock.RealTime, isPress));

    /// <summary>
    /// Returns whether a click has waited too long and can be discarded, because another click follows it. Also returns true for the release of a discarded
    /// click. The duration of the last frame does not count as waiting time.
    /// </summary>
    static bool IsOutdated(Report report) => report.IsClick
        ? Clock.RealTime - Clock.RealDelta - report.Time > MaxWait && reports.Skip(1).Any(static later => later.IsClick)
        : report.Subject == Key.MouseLeft && !Input.IsDown(Key.MouseLeft);

    static bool CanBeTapped(string path, out Vector2 position)
    {
        var target = Scenes.FindObject(path);
        position = target?.Rect.GetScreenCenter() ?? Vector2.Zero;
        if (target is not null && !PointerDispatcher.IsTargetNew && Hits.First(position)?.Transform.IsBelow(target.Transform) == true) return true;
        position = new Vector2(float.PositiveInfinity); // If the object appears again, it must be visible for one frame before it is tapped.
        return false;
    }

    static string DescribeFailure(string path)
    {
        if (Scenes.FindObject(path) is not { } target) return $"There is no \"{path}\" to tap{Scenes.Hint(path)}.";
        return Hits.First(target.Rect.GetScreenCenter()) is { } cover
            ? $"\"{path}\" cannot be tapped: it moves, or is covered by {cover.Name}."
            : $"\"{path}\" cannot be tapped: it takes no taps, or is outside of the visible part of its list. If so, scroll first.";
    }

    static bool MustWait(Key? subject) => subject switch
    {
        null => false,
        // Typed text must wait for the next frame if the player has just pressed a key that edits the text. Within one frame, an input field would apply the
        // text first.
        TextKey => Input.HasEdited,
        // The click must wait for the next frame if the player has just typed text. The text belongs to the input field that the click may leave.
        Key.MouseLeft when Input.Typed != "" => true,
        PointerKey => changed.Contains(Key.MouseLeft) || changed.Contains(Key.MouseRight) || changed.Contains(Key.MouseMiddle),
        // Modifier keys must not change in the frame in which another key is pressed. Otherwise, a quick Ctrl + S would be an S alone.
        // Typed text must reach its field before a shortcut such as Ctrl + S.
        >= Key.LeftShift and <= Key.AnyShift when Input.HasPressedOther || Input.Typed != "" => true,
        // Keys that type characters may be pressed and released in the same frame, because no code checks how long such a key is held.
        { } key when Input.TypesCharacter(key) => false,
        { } key => !changed.Add(key),
    };
}
