namespace Kelto.BattleScene;

/// <summary>Plays what an action has brought about, in the manner of somebody's weapon.</summary>
[Unbuilt]
public abstract class IMovement;
