namespace Engine;

/// <summary>Plays clips on the object that is bound to the track. Without a binding, they play on the director's object.</summary>
public sealed class AnimationTrack : TimelineTrack;
