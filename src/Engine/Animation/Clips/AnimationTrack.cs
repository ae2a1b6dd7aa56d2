namespace Engine;

/// <summary>Plays clips on the object that is bound to the track, or on the director's own.</summary>
public sealed class AnimationTrack : TimelineTrack;
