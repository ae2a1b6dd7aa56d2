namespace Kelto.BattleScene;

/// <summary>Why somebody is outlined.</summary>
public enum BattleOutLineType
{
    none, Ult, Cheer, ClickTarget, ExtraClickTarget, ClickFallArea, Intercept,
}
