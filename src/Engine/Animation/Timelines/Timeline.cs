namespace Engine;

/// <summary>Things that happen side by side at set times. A <see cref="Director"/> plays it.</summary>
public sealed class Timeline
{
    [Authored] public List<TimelineTrack> Tracks { get; set; } = [];

    /// <summary>In seconds, up to the end of the last clip that has one.</summary>
    public float Duration => Tracks.SelectMany(track => track.Clips).Select(clip => clip.End).Where(float.IsFinite).DefaultIfEmpty().Max();
}
