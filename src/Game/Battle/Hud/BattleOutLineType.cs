namespace Kelto.BattleScene;

/// <summary>The reason for which a unit has an outline. If there are several reasons, the last one in this list decides the colour.</summary>
public enum BattleOutLineType
{
    none, Turn, Ult, Cheer, ClickTarget, ExtraClickTarget, ClickFallArea, Intercept,
}
