namespace Kelto;

/// <summary>Tutorial pages. The value is the ID of the row in <see cref="TutorialInfoPreset"/>.</summary>
public enum TutorialPresetType
{
    Null, Battle_Basic1, Battle_Basic1_Tip, Battle_Basic2, Battle_Basic3, Battle_Ult1, Battle_Ult2, Battle_Ult2_Tip,
    MainScene, Battle_Elements1, Battle_Elements2, Battle_Elements2_Tip, Battle_HeightObject1, Battle_HeightObject2,
    Battle_HeightObject2_Tip, Battle_FreeSb1, Battle_FreeSb2, Battle_WeaponType1, Battle_WeaponType2,
    Battle_WeaponType2_Tip, Battle_BattleInfo1, Battle_BattleInfo2, Battle_BattleInfo2_Tip, Battle_CounterAttack1,
    Battle_CounterAttack1_Tip, Battle_CounterAttacked1, Battle_CounterAttacked2, Spa1_OpenStage, Spa1_Tip, Spa2_Fatigue,
    Spa3_FirstTimeSpa, Spa3_Tip, Spa4_SelectSb, Spa4_Tip, Spa5_FindItemUI, Spa5_Tip, Spa6_UsingItemUI, Spa6_Tip, Spa7,
    Spa7_1, Spa8, CharacterInfo1, CharacterInfo2, Accessory1, Accessory2, Workshop1, Workshop2, Strengthen1,
    Strengthen2, SoulFusion1, SoulFusion2, QuickBattle1, QuickBattle2, Formation1, Formation2, Spa8_Team,
    Wound1, Wound2,
}
