using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A moment of a clip at which a method of a component beside the animator is called.</summary>
public readonly record struct ClipEvent(float Time, string Function, string Argument = "");

/// <summary>A movement: how parts of an object turn, move and change over a time.</summary>
public sealed class AnimationClip : EngineObject
{
    readonly ConditionalWeakTable<SceneObject, Rig> rigs = [];

    internal AnimationClip(string name, float length, bool loops, ClipTrack[] tracks, ClipEvent[] events)
    {
        Name = name;
        Length = length;
        Loops = loops;
        Tracks = tracks;
        Events = events;
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    public bool Loops { get; }

    /// <summary>In the order of their times.</summary>
    public ClipEvent[] Events { get; }

    internal ClipTrack[] Tracks { get; }

    /// <summary>Puts an object and what is below it as they are at a time of the clip.</summary>
    public void Sample(SceneObject target, float time)
    {
        var rig = rigs.GetValue(target, target => new Rig(target, [this]));
        var pose = rig.NewPose();
        rig.Sample(this, time, pose);
        rig.Show(pose);
    }
}
