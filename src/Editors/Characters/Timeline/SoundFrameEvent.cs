namespace RTE;

/// <summary>That of a key for a sound.</summary>
public class SoundFrameEvent;
