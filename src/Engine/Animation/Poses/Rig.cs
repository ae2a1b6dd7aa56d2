namespace Engine;

/// <summary>All properties that a set of clips animates on an object and its children. Tracks of objects that do not exist are ignored.</summary>
sealed class Rig
{
    readonly SceneObject root;
    readonly List<Channel> channels = [];
    readonly Dictionary<Transform, Joint> joints = [];
    readonly Dictionary<AnimationClip, Binding> bindings = [];
    readonly List<Grip> grips = [];

    public Rig(SceneObject root, IEnumerable<AnimationClip> clips)
    {
        this.root = root;
        var found = new Dictionary<string, Transform?>();
        foreach (var clip in clips) bindings.TryAdd(clip, Bind(clip, found));
    }

    public Pose NewPose()
    {
        var pose = new Pose(channels.Count);
        for (var i = 0; i < channels.Count; i++) pose.Values[i] = channels[i].DefaultValue;
        return pose;
    }

    /// <summary>Writes the values of a clip into a pose. Other values stay.</summary>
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

    /// <summary>Blends a pose toward another one, by a fraction from 0 to 1.</summary>
    public void Mix(Pose pose, Pose toward, float share)
    {
        for (var i = 0; i < channels.Count; i++)
        {
            pose.Values[i] = Mix(i, pose.Values[i], toward.Values[i], share);
            pose.IsSet[i] |= toward.IsSet[i];
        }
    }

    /// <summary>
    /// Cross-fades from the previous pose to the new one. Where the previous pose has no value from a clip, the pose of the lower layers is used.
    /// </summary>
    public void Fade(Pose before, Pose below, float share, Pose pose)
    {
        for (var i = 0; i < channels.Count; i++)
        {
            pose.Values[i] = Mix(i, (before.IsSet[i] ? before : below).Values[i], pose.Values[i], share);
            pose.IsSet[i] |= before.IsSet[i];
        }
    }

    /// <summary>The second hand is placed last. So it stays on the object while two clips are blended.</summary>
    public void Apply(Pose pose)
    {
        foreach (var hold in grips) hold.Hand.Grip(pose, hold.Held, pose.Values[hold.Channel].X, pose.Values[hold.Channel].Y);
        for (var i = 0; i < channels.Count; i++) channels[i].Apply(pose.Values[i]);
    }

    Vector4 Mix(int channel, Vector4 a, Vector4 b, float share) => channels[channel].Kind == ChannelKind.Rotation
        ? Quaternion.Lerp(a.AsQuaternion(), b.AsQuaternion(), share).AsVector4()
        : Vector4.Lerp(a, b, share);

    Binding Bind(AnimationClip clip, Dictionary<string, Transform?> found)
    {
        var ends = new List<LimbTarget>();
        var bound = Array.ConvertAll(clip.Tracks, track =>
        {
            if (PartOf(track.Part) is not { } part) return -1;
            if (track.Kind == TrackKind.Grip) return PartOf(track.Other) is { } held ? FindGrip(part, held) : -1;
            if (track.Kind is not (TrackKind.Aim or TrackKind.Step or TrackKind.Reach)) return ChannelOf(track, part);
            ends.Add(new LimbTarget(track, JointOf(part)));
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

    int FindGrip(Transform part, Transform held)
    {
        var (hand, other) = (JointOf(part), JointOf(held));
        if (grips.Find(hold => hold.Hand == hand && hold.Held == other) is { } known) return known.Channel;
        channels.Add(new Channel(ChannelKind.Grip, part, null));
        grips.Add(new Grip(hand, other, channels.Count - 1));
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

    /// <summary>Finds an object by its path, or by its name at any depth. Returns null if it does not exist.</summary>
    Transform? Find(string part) => part == "." ? root.Transform : root.Transform.Child(part) ?? FindChild(root.Transform, part);

    static Transform? FindChild(Transform from, string name)
    {
        foreach (var child in from.Children)
            if ((child.Name == name ? child : FindChild(child, name)) is { } found) return found;
        return null;
    }

    sealed record Binding(int[] Channels, LimbTarget[] Ends);

    /// <summary>An object in one hand that is moved to the object in the other hand.</summary>
    sealed record Grip(Joint Hand, Joint Held, int Channel);

    /// <summary>A track that defines the position of a hand, a foot or an object instead of angles. Feet are placed first, then hands, then objects.</summary>
    sealed record LimbTarget(ClipTrack Track, Joint Joint)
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
            Joint.MoveForward(pose, value.W);
        }
    }
}
