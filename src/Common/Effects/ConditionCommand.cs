namespace Kelto;

/// <summary>What a condition checks. The tables contain these names, so keep their spelling.</summary>
public enum ConditionCommand
{
    Null, FriendSurronding_Number, FriendSurranding_AnySabrel, FriendSurranding_Sabrel_ID, FriendSurranding_Elements,
    FriendSurranding_WeaponType, FriendSurronding_CharacterType, FriendSurronding_HP, Attribute_NowHP, Attribute_MaxHP,
    Attribute_ATK, Attribute_DEF, Attribute_AGI, Attribute_DEX, Attribute_CRI, Attribute_BLC, Attribute_UNYONG,
    WeaponType, CharacterType, EnemyLevel, FiveElements, UtilityID, Height,
}
