namespace Kelto.BattleScene;

/// <summary>
/// Sprites with the digits of damage numbers. There is a sprite for normal damage, one for healing, and one each for an attacker whose element beats the
/// target's element or is beaten by it.
/// </summary>
public sealed class BattleFontSetting : DataAsset
{
    public Sprite? FontNorElemNone, FontNorElemCounter, FontNorElemCountered, FontHeal;
}
