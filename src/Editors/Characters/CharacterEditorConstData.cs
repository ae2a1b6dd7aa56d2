namespace RTE.CharacterEditor;

/// <summary>Folders of the character content, and the kinds of characters. The kind is the second part of a key such as "C_01_00001_01".</summary>
public static class CharacterEditorConstData
{
    public const string SABREL_FOLDER_PATTERN = "01";
    public const string MONSTER_FOLDER_PATTERN = "02";
    public const string BOSS_FOLDER_PATTERN = "03";
    public const string DORM_FOLDER_PATTERN = "04";

    public const string CHARACTER_DATA_PATH = "aa/Characters";
    public const string COMPLETE_ASSETMENU_PATH = "aa/Characters/AssetMenu";
    public const string WEAPON_DATA_PATH = "aa/Weapon";
    public const string BATTLESCENE_PATH = "aa/BattleField/AssetMenu/04";
}
