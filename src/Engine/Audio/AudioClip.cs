namespace Engine;

/// <summary>A sound or a piece of music.</summary>
[Unbuilt]
public sealed class AudioClip : EngineObject;
