namespace RTE.CharacterEditor;

/// <summary>How what belongs to a character is named, and where it lies.</summary>
public static class CharacterEditorConstData
{
    public const string SABREL_TEXT = "Sabrel";
    public const string ENEMY_TEXT = "Enemy";

    public const string FACE_MATERIAL_PATTERN = "face";
    public const string BODY_MATERIAL_PATTERN = "DF";
    public const string TRANSPARENT_MATERIAL_PATTERN = "TR";
    public const string SKINPREFAB_PATTERN = "Skin";
    public const string BASEASSETMENU_PATTERN = "Base";
    public const string ROUTEASSETMENU_PATTERN = "Route";
    public const string DORM_PATTERN = "Dorm";

    public const string SABREL_FOLDER_PATTERN = "01";
    public const string MONSTER_FOLDER_PATTERN = "02";
    public const string BOSS_FOLDER_PATTERN = "03";

    public const string EDITOR_UI_PATH = "RTE/Editor/UI";
    public const string EDITOR_UI_PREFAB_PATH = "RTE/CharacterEditor/Editor/Prefab";
    public const string EDITOR_UI_NOICON = "RTE/Editor/UI/004/UI_RTE_004_02.png";
    public const string EDITOR_BATTLE_ANIMATOR_PATH = "RTE/CharacterEditor/Editor/Animator/Battle";
    public const string EDITOR_DORM_ANIMATOR_PATH = "RTE/CharacterEditor/Editor/Animator/Dorm";
    public const string EDITOR_TEMP_BATTLEANIMATOR_PATH = "RTE/CharacterEditor/Editor/Animator/TempBattleAnimatorController.controller";
    public const string EDITOR_TEMP_DORMANIMATOR_PATH = "RTE/CharacterEditor/Editor/Animator/TempDormAnimatorController.controller";

    public const string GAME_UI_PATH = "aa/UI";
    public const string CHARACTER_DATA_PATH = "aa/Characters";
    public const string COMPLETE_ASSETMENU_PATH = "aa/Characters/AssetMenu";
    public const string WEAPON_DATA_PATH = "aa/Weapon";
    public const string BATTLESCENE_PATH = "aa/BattleField/AssetMenu/04";
}
