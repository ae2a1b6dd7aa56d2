namespace Engine;

/// <summary>Plays clips on the object that is bound to the track. Without a binding, the clips play on the object of the <see cref="Director"/>.</summary>
public sealed class AnimationTrack : TimelineTrack;
