namespace Kelto.BattleScene;

/// <summary>The sign at the start of a battle, and the darkness between its waves.</summary>
[Unbuilt]
public sealed class StartUI : BattlePanel;
