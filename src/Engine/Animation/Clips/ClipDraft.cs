namespace Engine;

/// <summary>A clip while it is being read: poses at times.</summary>
sealed class ClipDraft(float length, bool loops)
{
    readonly SortedDictionary<float, List<PartPose>> moments = [];
    float now;

    public List<ClipEvent> Events { get; } = [];

    public List<ClipMark> Marks { get; } = [];

    /// <summary>The time that was gone to last.</summary>
    public void Mark(string name) => Marks.Add(new ClipMark(now, name));

    public void GoTo(float time, IEnumerable<PartPose> pose)
    {
        now = time;
        Put(pose);
    }

    /// <summary>Adds to the pose of the time that was gone to last.</summary>
    public void Put(IEnumerable<PartPose> pose)
    {
        if (!moments.TryGetValue(now, out var moment)) moments[now] = moment = [];
        PartPose.Put(moment, pose);
    }

    public AnimationClip Build(string name)
    {
        var tracks = moments.SelectMany(moment => moment.Value, (moment, part) => (Time: moment.Key, Part: part))
            .GroupBy(key => (key.Part.Part, key.Part.Kind, key.Part.About))
            .Select(track => new ClipTrack(track.Key.Part, track.Key.Kind, track.Key.About, Follow([.. track])));
        return new AnimationClip(name, length, loops, [.. tracks], [.. Events.OrderBy(called => called.Time)], [.. Marks.OrderBy(mark => mark.Time)]);
    }

    /// <summary>What loops comes back to where it began, unless its end is written too.</summary>
    Curve Follow((float Time, PartPose Part)[] keys)
    {
        var all = keys.Select(key => (key.Time, key.Part.Track, key.Part.Ease)).ToList();
        if (loops && all[^1].Time < length) all.Add((length, all[0].Track, null));
        return new Curve(all, loops);
    }
}
