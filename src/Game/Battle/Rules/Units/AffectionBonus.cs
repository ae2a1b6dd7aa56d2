namespace Kelto.BattleScene;

/// <summary>Raises the attributes of companions with high affection for the player.</summary>
public static class AffectionBonus
{
    public static void SetFavorabilityState(this CharacterAttr attr, float favorability)
    {
        var share = FavorabilitySystem.FavorabilityBattleAddition(favorability);
        attr.Atk += share * attr.Atk;
        attr.Def += share * attr.Def;
        attr.MaxHp += (int)(share * attr.MaxHp);
        attr.Agi += (int)(share * attr.Agi);
    }
}
