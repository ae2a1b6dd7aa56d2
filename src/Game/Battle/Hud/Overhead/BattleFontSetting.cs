namespace Kelto.BattleScene;

/// <summary>Sprites with the digits of damage numbers: normal, with an element advantage, with an element disadvantage, and for healing.</summary>
public sealed class BattleFontSetting : DataAsset
{
    public Sprite? FontNorElemNone, FontNorElemCounter, FontNorElemCountered, FontHeal;
}
