namespace RTE.CharacterEditor;

/// <summary>Effect of the mouse in the arena of <see cref="PreviewAction"/>.</summary>
public enum PreviewActionMode { None, Clear, SetOneHighObject, SetTwoHighObject, SetEnemy, Click, Play }
