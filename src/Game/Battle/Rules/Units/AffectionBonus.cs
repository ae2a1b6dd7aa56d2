namespace Kelto.BattleScene;

/// <summary>Raises the attributes of companions with high affection for the player. Nothing in the game uses it.</summary>
public static class AffectionBonus
{
    public static void SetFavorabilityState(this CharacterAttr attr, float favorability)
    {
        var fraction = FavorabilitySystem.FavorabilityBattleAddition(favorability);
        attr.Atk += fraction * attr.Atk;
        attr.Def += fraction * attr.Def;
        attr.MaxHp += (int)(fraction * attr.MaxHp);
        attr.Agi += (int)(fraction * attr.Agi);
    }
}
