namespace Engine;

/// <summary>All that some clips move on an object and below it. Parts that the object lacks are left out.</summary>
sealed class Rig
{
    readonly SceneObject root;
    readonly List<Channel> channels = [];
    readonly Dictionary<AnimationClip, Binding> bindings = [];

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
            var (kind, channel) = (tracks[i].Kind, binding.Channels[i]);
            if (channel < 0 || kind == TrackKind.Aim) continue;
            var value = tracks[i].Curve.At(time);
            pose.Set(channel, kind is TrackKind.Turn or TrackKind.Bend ? ClipTrack.Rotation(kind, value).AsVector4() : value);
        }
        // Once the body stands, what is aimed points its way whatever the hand does.
        foreach (var aim in binding.Aims) Aim(aim, aim.Track.Curve.At(time), pose);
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

    public void Show(Pose pose)
    {
        for (var i = 0; i < channels.Count; i++) channels[i].Show(pose.Values[i]);
    }

    Vector4 Mix(int channel, Vector4 a, Vector4 b, float share) => channels[channel].Kind == ChannelKind.Rotation
        ? Quaternion.Lerp(a.AsQuaternion(), b.AsQuaternion(), share).AsVector4()
        : Vector4.Lerp(a, b, share);

    void Aim(AimBinding aim, Vector4 value, Pose pose)
    {
        var held = Quaternion.Identity;
        foreach (var above in aim.Above) held *= channels[above].AuthoredRotation * pose.Values[above].AsQuaternion();
        held *= channels[aim.Rotation].AuthoredRotation;
        var turn = Quaternion.Conjugate(held) * ClipTrack.Rotation(TrackKind.Aim, value);
        pose.Set(aim.Rotation, turn.AsVector4());
        var slid = Vector3.Transform(Vector3.UnitZ * value.W, channels[aim.Rotation].AuthoredRotation * turn);
        pose.Set(aim.Place, slid.AsVector4());
    }

    Binding Bind(AnimationClip clip, Dictionary<string, Transform?> found)
    {
        var aims = new List<AimBinding>();
        var bound = Array.ConvertAll(clip.Tracks, track =>
        {
            if (!found.TryGetValue(track.Part, out var part)) found[track.Part] = part = Find(track.Part);
            if (part is null) return -1;
            if (track.Kind != TrackKind.Aim) return ChannelOf(track, part);

            var above = new List<int>();
            for (var t = part.Parent; t is not null && t != root.Transform; t = t.Parent) above.Insert(0, ChannelOf(ChannelKind.Rotation, t));
            aims.Add(new AimBinding(track, ChannelOf(ChannelKind.Rotation, part), ChannelOf(ChannelKind.Place, part), [.. above]));
            return -1;
        });
        return new Binding(bound, [.. aims]);
    }

    int ChannelOf(ClipTrack track, Transform part)
    {
        if (track.Kind != TrackKind.Value)
            return ChannelOf(track.Kind switch { TrackKind.Move => ChannelKind.Place, TrackKind.Scale => ChannelKind.Scale, _ => ChannelKind.Rotation }, part);
        return MemberAccess.Find(part.Object, track.Member) is { } member ? ChannelOf(ChannelKind.Value, part, member) : -1;
    }

    int ChannelOf(ChannelKind kind, Transform part, MemberAccess? member = null)
    {
        var known = channels.FindIndex(c => c.Kind == kind && ReferenceEquals(c.Part, part) && c.Member?.Name == member?.Name);
        if (known >= 0) return known;
        channels.Add(new Channel(kind, part, member));
        return channels.Count - 1;
    }

    /// <summary>By a path, or by the name alone however deep it lies.</summary>
    Transform? Find(string part) => part == "" ? root.Transform : root.Transform.Child(part) ?? FindBelow(root.Transform, part);

    static Transform? FindBelow(Transform from, string name)
    {
        foreach (var child in from.Children)
            if ((child.Name == name ? child : FindBelow(child, name)) is { } found) return found;
        return null;
    }

    sealed record Binding(int[] Channels, AimBinding[] Aims);

    /// <param name="Above">The rotations between the animated object and the part.</param>
    sealed record AimBinding(ClipTrack Track, int Rotation, int Place, int[] Above);
}
