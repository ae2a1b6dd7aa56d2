namespace Kelto.BattleScene;

/// <summary>The bars over all heads.</summary>
[Unbuilt]
public sealed class HpUI : BattlePanel;
