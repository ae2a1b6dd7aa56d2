namespace RTE;

/// <summary>That of a key for a weapon.</summary>
public class WeaponFrameEvent;
