namespace Kelto.BattleScene;

/// <summary>Why somebody is outlined.</summary>
public enum BattleOutLineType
{
    none, Turn, Ult, Cheer, ClickTarget, ExtraClickTarget, ClickFallArea, Intercept,
}
