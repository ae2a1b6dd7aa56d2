using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A moment of a clip at which a method is called: of a component on the animated object, or above it.</summary>
public readonly record struct ClipEvent(float Time, string Function, string Argument = "");

/// <summary>A moment of a clip that others go by: when a blow lands, a foot touches the ground, something leaves the hand.</summary>
public readonly record struct ClipMark(float Time, string Name);

/// <summary>A movement: how parts of an object turn, move and change over a time.</summary>
public sealed class AnimationClip : EngineObject
{
    readonly ConditionalWeakTable<SceneObject, Tuple<Rig, Pose>> rigs = [];

    internal AnimationClip(string name, float length, bool loops, ClipTrack[] tracks, ClipEvent[] events, ClipMark[] marks)
    {
        Name = name;
        Length = length;
        Loops = loops;
        Tracks = tracks;
        Events = events;
        Marks = marks;
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    public bool Loops { get; }

    /// <summary>In the order of their times.</summary>
    public ClipEvent[] Events { get; }

    /// <summary>In the order of their times; several may have one name.</summary>
    public ClipMark[] Marks { get; }

    internal ClipTrack[] Tracks { get; }

    /// <summary>The seconds at which a mark comes, of several of its name the one with that number, from 1 on. Null without one.</summary>
    public float? TimeOf(string mark, int number = 1)
    {
        foreach (var known in Marks)
            if (known.Name == mark && --number == 0) return known.Time;
        return null;
    }

    /// <summary>Puts an object and what is below it as they are at a time of the clip.</summary>
    public void Sample(SceneObject target, float time)
    {
        var (rig, pose) = rigs.GetValue(target, target =>
        {
            var made = new Rig(target, [this]);
            return Tuple.Create(made, made.NewPose());
        });
        rig.Sample(this, time, pose);
        rig.Show(pose);
    }

    /// <summary>Makes the calls that fall between two times, counted in passes, and tells of the marks there. What loops does so anew in each.</summary>
    public void CallEvents(SceneObject target, double from, double to, Action<string>? marked = null)
    {
        if (to <= from) return;
        // The very beginning belongs to the first frame.
        if (from == 0) from = -1e-9;
        foreach (var called in Events)
            for (var times = CountPasses(called.Time, from, to); times > 0; times--)
                if (BoundCall.Make(typeof(Action), called.Argument == "" ? called.Function : $"{called.Function}({called.Argument})", target) is Action call) call();
        if (marked is null) return;
        foreach (var mark in Marks)
            for (var times = CountPasses(mark.Time, from, to); times > 0; times--) marked(mark.Name);
    }

    int CountPasses(float time, double from, double to)
    {
        var share = time / Length;
        return Loops ? (int)(Math.Floor(to - share) - Math.Floor(from - share)) : from < share && to >= share ? 1 : 0;
    }
}
