namespace Kelto.BattleScene;

/// <summary>The buttons of a battle.</summary>
[Unbuilt]
public sealed class FunctionUI : BattlePanel;
