using System.Collections;

namespace Engine;

/// <summary>Starts routines and runs one step of each per frame. The first step runs immediately.</summary>
public static class Routines
{
    static readonly List<Routine> running = [];

    /// <summary>Starts a routine that does not belong to a component.</summary>
    /// <param name="tag">Name by which routines can be stopped together; null for none.</param>
    public static Routine Start(IEnumerator steps, string? tag = null) => Start(steps, null, tag);

    /// <summary>Starts a routine that stops when its component is disabled or destroyed.</summary>
    public static Routine StartRoutine(this Component owner, IEnumerator steps, string? tag = null) => Start(steps, owner, tag);

    public static void StopAll(string tag) => StopAll(routine => routine.Tag == tag);

    /// <summary>This runs for each component that is disabled, so it must not allocate memory.</summary>
    public static void StopAll(Component owner)
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (ReferenceEquals(running[i].Owner, owner)) running[i].Stop();
    }

    internal static void Step()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++) running[i].Step();
        running.RemoveAll(static routine => !routine.IsRunning);
    }

    internal static void Reset()
    {
        running.ForEach(static routine => routine.Abandon());
        running.Clear();
    }

    // Copy the list: stopping a routine runs its <c>finally</c> blocks, which may start further routines.
    static void StopAll(Predicate<Routine> predicate)
    {
        foreach (var routine in running.FindAll(predicate)) routine.Stop();
    }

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
