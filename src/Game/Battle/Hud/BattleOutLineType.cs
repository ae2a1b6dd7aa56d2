namespace Kelto.BattleScene;

/// <summary>Reasons why a unit has an outline. If a unit has several reasons, the last one in this list decides the colour of the outline.</summary>
public enum BattleOutLineType
{
    none, Turn, Ult, Cheer, ClickTarget, ExtraClickTarget, ClickFallArea, Intercept,
}
