namespace Kelto.BattleScene;

/// <summary>Somebody's place on the line of turns.</summary>
[Unbuilt]
public sealed class ActionSquare : Component;
