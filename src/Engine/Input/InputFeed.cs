namespace Engine;

/// <summary>
/// Where a window, a test or a tool reports what the player does. A frame takes over only as much as it can show:
/// of a quick click one frame sees the press and the next one the release, each where it happened.
/// </summary>
public static class InputFeed
{
    const Key Place = 0;

    static readonly Queue<(Key? Subject, Action Apply)> reports = new();
    static readonly HashSet<Key> changed = [];

    /// <summary>In pixels from the bottom left.</summary>
    public static void MovePointer(Vector2 pixel) => reports.Enqueue((Place, () => Input.Move(pixel)));

    public static void Set(Key key, bool isDown) => reports.Enqueue((key, () => Input.Set(key, isDown)));

    /// <summary>A finger beside the pointer, numbered from 1.</summary>
    public static void Touch(int finger, Vector2 pixel, bool isDown) => reports.Enqueue(((Key)(-finger), () => Input.Touch(finger, pixel, isDown)));

    /// <summary>In notches, to the right and upward.</summary>
    public static void Scroll(Vector2 notches) => reports.Enqueue((null, () => Input.Scroll(notches)));

    /// <summary>Finished characters, whatever keys they took.</summary>
    public static void Type(string text) => reports.Enqueue((null, () => Input.Type(text)));

    internal static void TakeOver()
    {
        changed.Clear();
        while (reports.TryPeek(out var report) && !MustWait(report.Subject))
        {
            reports.Dequeue();
            report.Apply();
        }
    }

    internal static void Reset() => reports.Clear();

    static bool MustWait(Key? subject) => subject switch
    {
        null => false,
        Place => changed.Contains(Key.MouseLeft) || changed.Contains(Key.MouseRight) || changed.Contains(Key.MouseMiddle),
        { } key => !changed.Add(key),
    };
}
