namespace RTE;

/// <summary>That of a key for a face.</summary>
public class FaceFrameEvent;
