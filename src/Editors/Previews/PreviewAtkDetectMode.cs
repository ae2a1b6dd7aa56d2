namespace RTE.CharacterEditor;

/// <summary>What the mouse chooses in the arena.</summary>
public enum PreviewAtkDetectMode { None, StartPosition, Target, EndPosition }
