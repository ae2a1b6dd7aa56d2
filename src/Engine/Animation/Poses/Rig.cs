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
        var partsByName = new Dictionary<string, Transform?>();
        foreach (var clip in clips) bindings.TryAdd(clip, Bind(clip, partsByName));
    }

    public Pose NewPose()
    {
        var pose = new Pose(channels.Count);
        for (var i = 0; i < channels.Count; i++) pose.Values[i] = channels[i].DefaultValue;
        return pose;
    }

    /// <summary>Writes the values that a clip has at a time, in seconds, into a pose. Properties that the clip does not animate keep their values.</summary>
    public void Sample(AnimationClip clip, float time, Pose pose)
    {
        var (tracks, binding) = (clip.Tracks, bindings[clip]);
        for (var i = 0; i < tracks.Length; i++)
        {
            if (binding.Channels[i] is not (>= 0 and var channel)) continue;
            var value = tracks[i].Curve.At(time);
            pose.Set(channel, tracks[i].Kind is TrackKind.Turn or TrackKind.Bend ? ClipTrack.Rotation(tracks[i].Kind, value).AsVector4() : value);
        }
        foreach (var limbTarget in binding.LimbTargets) limbTarget.Pose(pose, time);
    }

    /// <summary>Blends a pose toward another one, by a fraction from 0 to 1.</summary>
    public void Mix(Pose pose, Pose toward, float fraction)
    {
        for (var i = 0; i < channels.Count; i++)
        {
            pose.Values[i] = Mix(i, pose.Values[i], toward.Values[i], fraction);
            pose.IsSet[i] |= toward.IsSet[i];
        }
    }

    /// <summary>
    /// Cross-fades from the previous pose to the new one. Where the previous pose has no value from a clip, the pose of the lower layers is used.
    /// </summary>
    public void Fade(Pose previousPose, Pose lowerPose, float fraction, Pose pose)
    {
        for (var i = 0; i < channels.Count; i++)
        {
            pose.Values[i] = Mix(i, (previousPose.IsSet[i] ? previousPose : lowerPose).Values[i], pose.Values[i], fraction);
            pose.IsSet[i] |= previousPose.IsSet[i];
        }
    }

    /// <summary>
    /// Applies a pose to the objects. If one hand grips an object that the other hand holds, the gripping hand is placed last. So it stays on the object while
    /// two clips are blended.
    /// </summary>
    public void Apply(Pose pose)
    {
        foreach (var grip in grips) grip.Hand.Grip(pose, grip.HeldObject, pose.Values[grip.Channel].X, pose.Values[grip.Channel].Y);
        for (var i = 0; i < channels.Count; i++) channels[i].Apply(pose.Values[i]);
    }

    Vector4 Mix(int channel, Vector4 a, Vector4 b, float fraction) => channels[channel].Kind == ChannelKind.Rotation
        ? Quaternion.Lerp(a.AsQuaternion(), b.AsQuaternion(), fraction).AsVector4()
        : Vector4.Lerp(a, b, fraction);

    Binding Bind(AnimationClip clip, Dictionary<string, Transform?> partsByName)
    {
        var limbTargets = new List<LimbTarget>();
        var channelIndices = Array.ConvertAll(clip.Tracks, track =>
        {
            if (PartOf(track.Part) is not { } part) return -1;
            if (track.Kind == TrackKind.Grip) return PartOf(track.Other) is { } heldPart ? FindGrip(part, heldPart) : -1;
            if (track.Kind is not (TrackKind.Aim or TrackKind.Step or TrackKind.Reach)) return ChannelOf(track, part);
            limbTargets.Add(new LimbTarget(track, JointOf(part)));
            return -1;
        });
        return new Binding(channelIndices, [.. limbTargets.OrderBy(limbTarget => limbTarget.Track.Kind)]);

        Transform? PartOf(string name)
        {
            if (!partsByName.TryGetValue(name, out var part)) partsByName[name] = part = Find(name);
            return part;
        }
    }

    Joint JointOf(Transform part)
    {
        if (joints.TryGetValue(part, out var joint)) return joint;
        var parentJoint = part.Parent is { } parent && parent != root.Transform ? JointOf(parent) : null;
        var (position, rotation) = (ChannelOf(ChannelKind.Position, part), ChannelOf(ChannelKind.Rotation, part));
        return joints[part] = new Joint(parentJoint, channels[position], position, channels[rotation], rotation);
    }

    int FindGrip(Transform part, Transform heldObject)
    {
        var (hand, other) = (JointOf(part), JointOf(heldObject));
        if (grips.Find(grip => grip.Hand == hand && grip.HeldObject == other) is { } existing) return existing.Channel;
        channels.Add(new Channel(ChannelKind.Grip, part, null));
        grips.Add(new Grip(hand, other, channels.Count - 1));
        return channels.Count - 1;
    }

    int ChannelOf(ClipTrack track, Transform part)
    {
        if (track.Kind != TrackKind.Value)
            return ChannelOf(track.Kind switch { TrackKind.Move => ChannelKind.Position, TrackKind.Scale => ChannelKind.Scale, _ => ChannelKind.Rotation }, part);
        return MemberAccess.Find(part.Object, track.Other) is { } member ? ChannelOf(ChannelKind.Value, part, member) : -1;
    }

    int ChannelOf(ChannelKind kind, Transform part, MemberAccess? member = null)
    {
        var index = channels.FindIndex(c => c.Kind == kind && ReferenceEquals(c.Part, part) && c.Member?.Name == member?.Name);
        if (index >= 0) return index;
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

    sealed record Binding(int[] Channels, LimbTarget[] LimbTargets);

    /// <summary>A hand that grips an object which the other hand holds.</summary>
    sealed record Grip(Joint Hand, Joint HeldObject, int Channel);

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
