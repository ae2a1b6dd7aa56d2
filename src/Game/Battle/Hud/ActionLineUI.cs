namespace Kelto.BattleScene;

/// <summary>The order of the turns, and who acts on whom.</summary>
[Unbuilt]
public sealed class ActionLineUI : BattlePanel;
