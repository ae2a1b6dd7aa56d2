namespace Engine;

/// <summary>Groups of sounds with a common volume.</summary>
public enum AudioGroup { Effects, Music, Voices }
