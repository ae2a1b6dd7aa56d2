namespace Engine;

/// <summary>Collects the poses of a clip while its text is read.</summary>
sealed class ClipDraft(float length, bool loops)
{
    readonly SortedDictionary<float, List<PartPose>> poses = [];
    float lastTime;

    public List<ClipEvent> Events { get; } = [];

    public List<ClipMarker> Markers { get; } = [];

    /// <summary>Adds a marker at the time of the last pose.</summary>
    public void AddMarker(string name) => Markers.Add(new ClipMarker(lastTime, name));

    public void AddPose(float time, IEnumerable<PartPose> pose)
    {
        lastTime = time;
        AddToPose(pose);
    }

    /// <summary>Adds the movements of further objects to the pose that was added last.</summary>
    public void AddToPose(IEnumerable<PartPose> pose)
    {
        if (!poses.TryGetValue(lastTime, out var entries)) poses[lastTime] = entries = [];
        PartPose.Merge(entries, pose);
    }

    public AnimationClip Build(string name)
    {
        var tracks = poses.SelectMany(entry => entry.Value, (entry, part) => (Time: entry.Key, Part: part))
            .GroupBy(key => (key.Part.Part, key.Part.Kind, key.Part.Reference))
            .Select(track => new ClipTrack(track.Key.Part, track.Key.Kind, track.Key.Reference, BuildCurve([.. track])));
        return new AnimationClip(name, length, loops, [.. tracks], [.. Events.OrderBy(clipEvent => clipEvent.Time)], [.. Markers.OrderBy(marker => marker.Time)]);
    }

    /// <summary>A looping clip returns to its first value, unless the text defines one for its end.</summary>
    Curve BuildCurve((float Time, PartPose Part)[] keys)
    {
        var all = keys.Select(key => (key.Time, key.Part.Track, key.Part.Ease)).ToList();
        if (loops && all[^1].Time < length) all.Add((length, all[0].Track, null));
        return new Curve(all, loops);
    }
}
