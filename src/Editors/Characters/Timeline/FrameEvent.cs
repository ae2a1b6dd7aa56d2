namespace RTE;

/// <summary>What a key does at its moment.</summary>
public class FrameEvent;
