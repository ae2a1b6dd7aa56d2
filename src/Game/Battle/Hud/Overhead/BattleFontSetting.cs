namespace Kelto.BattleScene;

/// <summary>The figures of damage: usual ones, those of an element that overcomes the other, those of one that is overcome, and those of healing.</summary>
public sealed class BattleFontSetting : DataAsset
{
    public Sprite? FontNorElemNone, FontNorElemCounter, FontNorElemCountered, FontHeal;
}
