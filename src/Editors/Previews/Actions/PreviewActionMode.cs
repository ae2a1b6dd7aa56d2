namespace RTE.CharacterEditor;

/// <summary>What the mouse does in the arena where attacks are tried.</summary>
public enum PreviewActionMode { None, Clear, SetOneHighObject, SetTwoHighObject, SetEnemy, Click, Play }
