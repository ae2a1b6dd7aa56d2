namespace Kelto.BattleScene;

/// <summary>The reason for which a unit has an outline.</summary>
public enum BattleOutLineType
{
    none, Turn, Ult, Cheer, ClickTarget, ExtraClickTarget, ClickFallArea, Intercept,
}
