namespace Engine;

/// <summary>Collects the poses of a clip while its text is read.</summary>
sealed class ClipDraft(float length, bool loops)
{
    readonly SortedDictionary<float, List<PartPose>> poses = [];
    float now;

    public List<ClipEvent> Events { get; } = [];

    public List<ClipMarker> Markers { get; } = [];

    /// <summary>Adds a marker at the time of the last pose.</summary>
    public void AddMarker(string name) => Markers.Add(new ClipMarker(now, name));

    public void AddPose(float time, IEnumerable<PartPose> pose)
    {
        now = time;
        AddToPose(pose);
    }

    /// <summary>Adds entries to the pose that was added last.</summary>
    public void AddToPose(IEnumerable<PartPose> pose)
    {
        if (!poses.TryGetValue(now, out var moment)) poses[now] = moment = [];
        PartPose.Put(moment, pose);
    }

    public AnimationClip Build(string name)
    {
        var tracks = poses.SelectMany(moment => moment.Value, (moment, part) => (Time: moment.Key, Part: part))
            .GroupBy(key => (key.Part.Part, key.Part.Kind, key.Part.Reference))
            .Select(track => new ClipTrack(track.Key.Part, track.Key.Kind, track.Key.Reference, BuildCurve([.. track])));
        return new AnimationClip(name, length, loops, [.. tracks], [.. Events.OrderBy(called => called.Time)], [.. Markers.OrderBy(mark => mark.Time)]);
    }

    /// <summary>A looping clip returns to its first value, unless the text defines one for its end.</summary>
    Curve BuildCurve((float Time, PartPose Part)[] keys)
    {
        var all = keys.Select(key => (key.Time, key.Part.Track, key.Part.Ease)).ToList();
        if (loops && all[^1].Time < length) all.Add((length, all[0].Track, null));
        return new Curve(all, loops);
    }
}
