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

    internal AnimationClip(string name, float length, bool loops, ClipTrack[] tracks, ClipEvent[] events, ClipMarker[] markers)
    {
        Name = name;
        Length = length;
        Loops = loops;
        Tracks = tracks;
        Events = events;
        Markers = markers;
    }

    /// <summary>Duration in seconds.</summary>
    public float Length { get; }

    public bool Loops { get; }

    /// <summary>Methods that the clip calls at certain times, in the order of these times.</summary>
    public ClipEvent[] Events { get; }

    /// <summary>Markers, in the order of their times. Several may have the same name.</summary>
    public ClipMarker[] Markers { get; }

    internal ClipTrack[] Tracks { get; }

    /// <summary>Returns the time of a marker in seconds. Null if it does not exist.</summary>
    /// <param name="number">Which of several markers with the same name, starting at 1.</param>
    public float? GetMarkerTime(string name, int number = 1)
    {
        foreach (var marker in Markers)
            if (marker.Name == name && --number == 0) return marker.Time;
        return null;
    }

    /// <summary>Shows an object and its children as they are at this time of the clip, in seconds.</summary>
    public void Sample(SceneObject target, float time)
    {
        var (rig, pose) = rigs.GetValue(target, target =>
        {
            var newRig = new Rig(target, [this]);
            return Tuple.Create(newRig, newRig.NewPose());
        });
        rig.Sample(this, time, pose);
        rig.Apply(pose);
    }

    /// <summary>
    /// Runs the method calls and reports the markers between two times. A time is a number of cycles: 2.5 is the middle of the third cycle. If the clip loops,
    /// each call and marker takes place once in every cycle.
    /// </summary>
    public void CallEvents(SceneObject target, double from, double to, Action<string>? markerReached = null)
    {
        if (to <= from) return;
        // The first frame must include events at time 0, so move the start slightly before it.
        if (from == 0) from = -1e-9;
        foreach (var clipEvent in Events)
            for (var times = CountCycles(clipEvent.Time, from, to); times > 0; times--)
                if (BoundCall.Make(typeof(Action), clipEvent.Argument == "" ? clipEvent.Function : $"{clipEvent.Function}({clipEvent.Argument})", target) is Action call) call();
        if (markerReached is null) return;
        foreach (var marker in Markers)
            for (var times = CountCycles(marker.Time, from, to); times > 0; times--) markerReached(marker.Name);
    }

    int CountCycles(float time, double from, double to)
    {
        var fraction = time / Length;
        return Loops ? (int)(Math.Floor(to - fraction) - Math.Floor(from - fraction)) : from < fraction && to >= fraction ? 1 : 0;
    }
}
