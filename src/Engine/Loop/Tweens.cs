namespace Engine;

/// <summary>Creates tweens, and advances them once per frame.</summary>
public static class Tweens
{
    static readonly List<Tween> running = [];

    /// <summary>Changes a number over time, and passes each value to <paramref name="step"/>.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> step)
        => new ValueTween<float>(seconds, () => from, step, to, float.Lerp);

    /// <summary>
    /// Changes a property of an object over time. If a newer tween changes the same property, the older one no longer affects it, but still ends normally.
    /// </summary>
    public static Tween Drive(object target, string property, Func<float> read, Action<float> write, float end, float seconds)
        => Drive(target, property, read, write, end, seconds, float.Lerp);

    public static Tween Drive(object target, string property, Func<Vector2> read, Action<Vector2> write, Vector2 end, float seconds)
        => Drive(target, property, read, write, end, seconds, Vector2.Lerp);

    public static Tween Drive(object target, string property, Func<Vector3> read, Action<Vector3> write, Vector3 end, float seconds)
        => Drive(target, property, read, write, end, seconds, Vector3.Lerp);

    public static Tween Drive(object target, string property, Func<Color> read, Action<Color> write, Color end, float seconds)
        => Drive(target, property, read, write, end, seconds, Color.Mix);

    public static Tween Drive(object target, string property, Func<Quaternion> read, Action<Quaternion> write, Quaternion end, float seconds)
        => Drive(target, property, read, write, end, seconds, Quaternion.Slerp);

    /// <summary>Stops all tweens of an object at their current values. Their completion actions do not run.</summary>
    public static void Stop(object target)
    {
        foreach (var tween in running.ToArray())
            if (ReferenceEquals(tween.Target, target)) tween.Stop();
    }

    public static void StopTagged(string tag)
    {
        foreach (var tween in running.ToArray())
            if (tween.Tag == tag) tween.Stop();
    }

    /// <summary>Jumps to the end of all tweens of an object, and runs their completion actions.</summary>
    public static void Complete(object target)
    {
        foreach (var tween in running.ToArray())
            if (ReferenceEquals(tween.Target, target)) tween.Complete();
    }

    public static bool IsPlaying(object target)
    {
        foreach (var tween in running)
            if (tween.IsPlaying && ReferenceEquals(tween.Target, target)) return true;
        return false;
    }

    internal static void Add(Tween tween)
    {
        if (!running.Contains(tween)) running.Add(tween);
    }

    internal static void Remove(Tween tween) => running.Remove(tween);

    internal static void Step()
    {
        var count = running.Count;
        for (var i = 0; i < count && i < running.Count; i++)
        {
            var tween = running[i];
            try
            {
                tween.Advance(Clock.Delta);
            }
            catch (Exception exception)
            {
                tween.Stop();
                Log.Error(exception);
            }
        }
        running.RemoveAll(static tween => !tween.IsAlive);
    }

    internal static void Reset() => running.Clear();

    static Tween Drive<T>(object target, string property, Func<T> read, Action<T> write, T end, float seconds, Func<T, T, float, T> mix)
        => new ValueTween<T>(seconds, read, write, end, mix) { Property = property }.For(target);
}
