namespace RTE.CharacterEditor;

/// <summary>What the author sets with the mouse in the arena.</summary>
public enum PreviewAtkDetectMode { None, StartPosition, Target, EndPosition }
