namespace RTE.CharacterEditor;

/// <summary>What the author does with the mouse in the attack preview, for example place a block, place an enemy, or select a target.</summary>
public enum PreviewActionMode { None, Clear, SetOneHighObject, SetTwoHighObject, SetEnemy, Click, Play }
