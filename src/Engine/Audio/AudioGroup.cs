namespace Engine;

/// <summary>Sounds that share a volume.</summary>
public enum AudioGroup { Effects, Music, Voices }
