namespace Kelto.BattleScene;

/// <summary>Lets those who are fond of the player fight better.</summary>
public static class Favor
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
