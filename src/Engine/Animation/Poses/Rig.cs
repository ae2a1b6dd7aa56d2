namespace Engine;

/// <summary>All that some clips move on an object and below it. Parts that the object lacks are left out.</summary>
sealed class Rig
{
    readonly SceneObject root;
    readonly List<Channel> channels = [];
    readonly Dictionary<Transform, Joint> joints = [];
    readonly Dictionary<AnimationClip, Binding> bindings = [];
    readonly List<Hold> holds = [];

    public Rig(SceneObject root, IEnumerable<AnimationClip> clips)
    {
        this.root = root;
        var found = new Dictionary<string, Transform?>();
        foreach (var clip in clips) bindings.TryAdd(clip, Bind(clip, found));
    }

    public Pose NewPose()
    {
        var pose = new Pose(channels.Count);
        for (var i = 0; i < channels.Count; i++) pose.Values[i] = channels[i].Still;
        return pose;
    }

    /// <summary>Lays a clip over a pose: what the clip does not move stays as it is there.</summary>
    public void Sample(AnimationClip clip, float time, Pose pose)
    {
        var (tracks, binding) = (clip.Tracks, bindings[clip]);
        for (var i = 0; i < tracks.Length; i++)
        {
            if (binding.Channels[i] is not (>= 0 and var channel)) continue;
            var value = tracks[i].Curve.At(time);
            pose.Set(channel, tracks[i].Kind is TrackKind.Turn or TrackKind.Bend ? ClipTrack.Rotation(tracks[i].Kind, value).AsVector4() : value);
        }
        foreach (var end in binding.Ends) end.Pose(pose, time);
    }

    /// <summary>Takes a pose the given share of the way toward another.</summary>
    public void Mix(Pose pose, Pose toward, float share)
    {
        for (var i = 0; i < channels.Count; i++)
        {
            pose.Values[i] = Mix(i, pose.Values[i], toward.Values[i], share);
            pose.Moved[i] |= toward.Moved[i];
        }
    }

    /// <summary>Lets a pose take over from one before it. What that one left alone comes from what lies below.</summary>
    public void Fade(Pose before, Pose below, float share, Pose pose)
    {
        for (var i = 0; i < channels.Count; i++)
        {
            pose.Values[i] = Mix(i, (before.Moved[i] ? before : below).Values[i], pose.Values[i], share);
            pose.Moved[i] |= before.Moved[i];
        }
    }

    /// <summary>Hands take hold last, so that they hold on while movements are mixed.</summary>
    public void Show(Pose pose)
    {
        foreach (var hold in holds) hold.Hand.Grip(pose, hold.Held, pose.Values[hold.Channel].X, pose.Values[hold.Channel].Y);
        for (var i = 0; i < channels.Count; i++) channels[i].Show(pose.Values[i]);
    }

    Vector4 Mix(int channel, Vector4 a, Vector4 b, float share) => channels[channel].Kind == ChannelKind.Rotation
        ? Quaternion.Lerp(a.AsQuaternion(), b.AsQuaternion(), share).AsVector4()
        : Vector4.Lerp(a, b, share);

    Binding Bind(AnimationClip clip, Dictionary<string, Transform?> found)
    {
        var ends = new List<LimbEnd>();
        var bound = Array.ConvertAll(clip.Tracks, track =>
        {
            if (PartOf(track.Part) is not { } part) return -1;
            if (track.Kind == TrackKind.Grip) return PartOf(track.Other) is { } held ? HoldOf(part, held) : -1;
            if (track.Kind is not (TrackKind.Aim or TrackKind.Step or TrackKind.Reach)) return ChannelOf(track, part);
            ends.Add(new LimbEnd(track, JointOf(part)));
            return -1;
        });
        return new Binding(bound, [.. ends.OrderBy(end => end.Track.Kind)]);

        Transform? PartOf(string name)
        {
            if (!found.TryGetValue(name, out var part)) found[name] = part = Find(name);
            return part;
        }
    }

    Joint JointOf(Transform part)
    {
        if (joints.TryGetValue(part, out var joint)) return joint;
        var above = part.Parent is { } parent && parent != root.Transform ? JointOf(parent) : null;
        var (place, rotation) = (ChannelOf(ChannelKind.Place, part), ChannelOf(ChannelKind.Rotation, part));
        return joints[part] = new Joint(above, channels[place], place, channels[rotation], rotation);
    }

    int HoldOf(Transform part, Transform held)
    {
        var (hand, other) = (JointOf(part), JointOf(held));
        if (holds.Find(hold => hold.Hand == hand && hold.Held == other) is { } known) return known.Channel;
        channels.Add(new Channel(ChannelKind.Grip, part, null));
        holds.Add(new Hold(hand, other, channels.Count - 1));
        return channels.Count - 1;
    }

    int ChannelOf(ClipTrack track, Transform part)
    {
        if (track.Kind != TrackKind.Value)
            return ChannelOf(track.Kind switch { TrackKind.Move => ChannelKind.Place, TrackKind.Scale => ChannelKind.Scale, _ => ChannelKind.Rotation }, part);
        return MemberAccess.Find(part.Object, track.Other) is { } member ? ChannelOf(ChannelKind.Value, part, member) : -1;
    }

    int ChannelOf(ChannelKind kind, Transform part, MemberAccess? member = null)
    {
        var known = channels.FindIndex(c => c.Kind == kind && ReferenceEquals(c.Part, part) && c.Member?.Name == member?.Name);
        if (known >= 0) return known;
        channels.Add(new Channel(kind, part, member));
        return channels.Count - 1;
    }

    /// <summary>By a path, or by the name alone however deep it lies.</summary>
    Transform? Find(string part) => part == "." ? root.Transform : root.Transform.Child(part) ?? FindBelow(root.Transform, part);

    static Transform? FindBelow(Transform from, string name)
    {
        foreach (var child in from.Children)
            if ((child.Name == name ? child : FindBelow(child, name)) is { } found) return found;
        return null;
    }

    sealed record Binding(int[] Channels, LimbEnd[] Ends);

    /// <summary>What lies in one hand and is brought to what lies in the other.</summary>
    sealed record Hold(Joint Hand, Joint Held, int Channel);

    /// <summary>A part of which the clip says where it ends up. Feet come first, then hands, then what they aim.</summary>
    sealed record LimbEnd(ClipTrack Track, Joint Joint)
    {
        public void Pose(Pose pose, float time)
        {
            var value = Track.Curve.At(time);
            if (Track.Kind == TrackKind.Step)
            {
                Joint.Step(pose, value.AsVector3(), value.W);
                return;
            }
            if (Track.Kind == TrackKind.Reach)
            {
                Joint.Reach(pose, value.AsVector3());
                return;
            }
            Joint.Face(pose, ClipTrack.Rotation(TrackKind.Aim, value));
            Joint.Slide(pose, value.W);
        }
    }
}
