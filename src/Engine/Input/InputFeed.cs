using System.Diagnostics;

namespace Engine;

/// <summary>
/// Where a window, a test or a tool reports what the player does. A frame takes over only as much as it can show:
/// of a quick click one frame sees the press and the next one the release, each where it happened.
/// </summary>
public static class InputFeed
{
    const Key Place = 0, Writing = (Key)int.MinValue;

    /// <summary>In seconds. Where frames are rare, taps would else go on acting long after the player has stopped.</summary>
    const double LongestWait = 0.5;

    static readonly Queue<Report> reports = new();
    static readonly HashSet<Key> changed = [];

    /// <param name="Time">When it came in.</param>
    readonly record struct Report(Key? Subject, Action Apply, double Time, bool IsPress = false)
    {
        public bool IsClick => IsPress && Subject == Key.MouseLeft;
    }

    /// <summary>In pixels from the bottom left.</summary>
    public static void MovePointer(Vector2 pixel) => Add(Place, () => Input.Move(pixel));

    public static void Set(Key key, bool isDown) => Add(key, () => Input.Set(key, isDown), isDown);

    /// <summary>A finger beside the pointer, numbered from 1.</summary>
    public static void Touch(int finger, Vector2 pixel, bool isDown) => Add((Key)(-finger), () => Input.Touch(finger, pixel, isDown));

    /// <summary>In notches, to the right and upward.</summary>
    public static void Scroll(Vector2 notches) => Add(null, () => Input.Scroll(notches));

    /// <summary>Finished characters, whatever keys they took.</summary>
    public static void Type(string text) => Add(Writing, () => Input.Type(text));

    /// <summary>Taps an object, found by name or path, as soon as it stands still and nothing covers it.</summary>
    /// <param name="patience">For how many seconds it is waited for.</param>
    public static async Task Tap(string path, double patience = 20)
    {
        // By the wall clock, as time may pass as fast as a test or a tool wants.
        var waited = Stopwatch.StartNew();
        var (place, before) = (Vector2.Zero, Vector2.Zero);
        // Only then does the pointer know what has just come up under it.
        await MainThread.NextFrame();
        while (!CanBeTapped(path, out place) || Vector2.Distance(place, before) > 2)
        {
            if (waited.Elapsed.TotalSeconds > patience) throw new TimeoutException(WhyNot(path));
            before = place;
            await MainThread.NextFrame();
        }
        MovePointer(place);
        Set(Key.MouseLeft, isDown: true);
        Set(Key.MouseLeft, isDown: false);
        while (reports.Count > 0) await MainThread.NextFrame();
        await MainThread.NextFrame();
    }

    internal static void TakeOver()
    {
        changed.Clear();
        while (reports.TryPeek(out var report))
        {
            var isOver = IsOver(report);
            if (!isOver && MustWait(report.Subject)) return;
            reports.Dequeue();
            if (!isOver) report.Apply();
        }
    }

    internal static void Reset() => reports.Clear();

    static void Add(Key? subject, Action apply, bool isPress = false) => reports.Enqueue(new Report(subject, apply, Clock.RealTime, isPress));

    /// <summary>
    /// A click that has waited too long gives way to a later one, and its release has nothing to let go of.
    /// What comes in during one long frame has not waited yet.
    /// </summary>
    static bool IsOver(Report report) => report.IsClick
        ? Clock.RealTime - Clock.RealDelta - report.Time > LongestWait && reports.Skip(1).Any(static later => later.IsClick)
        : report.Subject == Key.MouseLeft && !Input.IsDown(Key.MouseLeft);

    static bool CanBeTapped(string path, out Vector2 place)
    {
        var target = Scenes.FindObject(path);
        place = target?.Rect.GetScreenCenter() ?? Vector2.Zero;
        if (target is not null && !PointerDispatcher.IsTargetNew && Hits.First(place)?.Transform.IsBelow(target.Transform) == true) return true;
        place = new Vector2(float.PositiveInfinity); // What comes up has to be seen for a frame, wherever it was before.
        return false;
    }

    static string WhyNot(string path) => Scenes.FindObject(path) is { } target
        ? $"\"{path}\" cannot be tapped: it moves, or is covered by {Hits.First(target.Rect.GetScreenCenter())?.Name ?? "nothing"}."
        : $"There is no \"{path}\" to tap{Scenes.Hint(path)}.";

    static bool MustWait(Key? subject) => subject switch
    {
        null => false,
        // A field takes what was written in a frame before the keys that edit it.
        Writing => Input.HasEdited,
        // What was written belongs to the field that the click may leave.
        Key.MouseLeft when Input.Typed != "" => true,
        Place => changed.Contains(Key.MouseLeft) || changed.Contains(Key.MouseRight) || changed.Contains(Key.MouseMiddle),
        // What is written quickly comes at once: nobody asks how long a letter is held.
        { } key when Input.IsWriting(key) => false,
        { } key => !changed.Add(key),
    };
}
