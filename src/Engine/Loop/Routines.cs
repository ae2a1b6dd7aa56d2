using System.Collections;

namespace Engine;

/// <summary>Starts routines and steps them once a frame. The first step runs at once.</summary>
public static class Routines
{
    static readonly List<Routine> running = [];

    /// <summary>Starts a routine that belongs to nobody. All of one tag can be stopped together.</summary>
    public static Routine Start(IEnumerator steps, string? tag = null) => Start(steps, null, tag);

    /// <summary>Starts a routine that ends when its component is disabled or destroyed.</summary>
    public static Routine StartRoutine(this Component owner, IEnumerator steps, string? tag = null) => Start(steps, owner, tag);

    public static void StopAll(string tag)
    {
        foreach (var routine in running)
            if (routine.Tag == tag) routine.Stop();
    }

    public static void StopAll(Component owner)
    {
        foreach (var routine in running)
            if (ReferenceEquals(routine.Owner, owner)) routine.Stop();
    }

    internal static void Step()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++) running[i].Step();
        running.RemoveAll(static routine => !routine.IsRunning);
    }

    internal static void Reset() => running.Clear();

    static Routine Start(IEnumerator steps, Component? owner, string? tag)
    {
        var routine = new Routine(steps, owner, tag);
        if (owner is not null && !(owner.Enabled && owner.Object.ActiveInHierarchy))
        {
            routine.Stop();
            return routine;
        }
        running.Add(routine);
        routine.Step();
        return routine;
    }
}
