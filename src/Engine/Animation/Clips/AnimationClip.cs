using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Calls a method at a certain time of a clip. The method belongs to a component on the animated object or one of its parents.</summary>
public readonly record struct ClipEvent(float Time, string Function, string Argument = "");

/// <summary>A named time of a clip, for example when a hit lands, a foot touches the ground, or a hand releases an object.</summary>
public readonly record struct ClipMarker(float Time, string Name);

/// <summary>Animates the position, rotation, scale and other values of an object and its children.</summary>
public sealed class AnimationClip : EngineObject
{
    readonly ConditionalWeakTable<SceneObject, Tuple<Rig, Pose>> rigs = [];

    internal AnimationClip(string name, float length, bool loops, ClipTrack[] tracks, ClipEvent[] events, ClipMarker[] marks)
    {
        Name = name;
        Length = length;
        Loops = loops;
        Tracks = tracks;
        Events = events;
        Markers = marks;
    }

    /// <summary>Duration in seconds.</summary>
    public float Length { get; }

    public bool Loops { get; }

    /// <summary>Method calls, in the order of their times.</summary>
    public ClipEvent[] Events { get; }

    /// <summary>Markers, in the order of their times. Several may have the same name.</summary>
    public ClipMarker[] Markers { get; }

    internal ClipTrack[] Tracks { get; }

    /// <summary>Returns the time of a marker in seconds. Null if it does not exist.</summary>
    /// <param name="number">Which of several markers with the same name, starting at 1.</param>
    public float? GetMarkerTime(string mark, int number = 1)
    {
        foreach (var known in Markers)
            if (known.Name == mark && --number == 0) return known.Time;
        return null;
    }

    /// <summary>Shows an object and its children as they are at this time of the clip, in seconds.</summary>
    public void Sample(SceneObject target, float time)
    {
        var (rig, pose) = rigs.GetValue(target, target =>
        {
            var made = new Rig(target, [this]);
            return Tuple.Create(made, made.NewPose());
        });
        rig.Sample(this, time, pose);
        rig.Apply(pose);
    }

    /// <summary>
    /// Runs the method calls and reports the markers between two times. The times are numbers of cycles, with fraction. If the clip loops, each cycle counts.
    /// </summary>
    public void CallEvents(SceneObject target, double from, double to, Action<string>? marked = null)
    {
        if (to <= from) return;
        // The first frame includes events at time 0.
        if (from == 0) from = -1e-9;
        foreach (var called in Events)
            for (var times = CountCycles(called.Time, from, to); times > 0; times--)
                if (BoundCall.Make(typeof(Action), called.Argument == "" ? called.Function : $"{called.Function}({called.Argument})", target) is Action call) call();
        if (marked is null) return;
        foreach (var mark in Markers)
            for (var times = CountCycles(mark.Time, from, to); times > 0; times--) marked(mark.Name);
    }

    int CountCycles(float time, double from, double to)
    {
        var share = time / Length;
        return Loops ? (int)(Math.Floor(to - share) - Math.Floor(from - share)) : from < share && to >= share ? 1 : 0;
    }
}
