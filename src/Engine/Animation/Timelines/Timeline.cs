namespace Engine;

/// <summary>Tracks with clips that run at set times, in parallel. A <see cref="Director"/> plays the timeline.</summary>
public sealed class Timeline
{
    [Authored] public List<TimelineTrack> Tracks { get; set; } = [];

    /// <summary>End of the last clip in seconds. Clips without an end do not count.</summary>
    public float Duration => Tracks.SelectMany(track => track.Clips).Select(clip => clip.End).Where(float.IsFinite).DefaultIfEmpty().Max();
}
