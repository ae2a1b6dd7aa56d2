/*
 * Holds the arena editor's asset locations as compile-time constants: relative paths with forward
 * slashes, where the material and the two shaders carry a file extension and the other entries
 * none.
 */
namespace RTE.BattleSceneEditor;

/// <summary>Paths of the assets that the arena editor uses.</summary>
public static class BSEditorConstData
{
    public const string EDITOR_UI_PATH = "RTE/Editor/UI";
    public const string EDITOR_BSEDITOR_PATH = "RTE/BattleSceneEditor/Editor";
    public const string EDITOR_UI_PREFAB_PATH = "RTE/BattleSceneEditor/Editor/Prefab";
    public const string EDITOR_DEFAULT_MATERIAL_PATH = "RTE/BattleSceneEditor/Editor/DefaultMaterial.mat";
    public const string EDITOR_BLENDCOLOR_SHADER_PATH = "RTE/BattleSceneEditor/Editor/BSEditorBlendColor.shader";
    public const string EDITOR_LINE_SHADER_PATH = "RTE/BattleSceneEditor/Editor/LineShader.shader";
    public const string BATTLEFIELD_MODEL_PATH = "aa/BattleField";
    /// <summary>
    /// This entry and the next two repeat the text of BATTLEFIELD_MODEL_PATH, so a new folder name
    /// must be entered in each of them too.
    /// </summary>
    public const string CAMERAMANAGER_PATH = "aa/BattleField/04/CameraManager";
    public const string LIGHTGROUP_PATH = "aa/BattleField/04/LightGroup";
    public const string CAMERADATA_PATH = "aa/BattleField/04/CameraData";
    public const string CHARACTER_ASSETMENU_PATH = "aa/Characters/AssetMenu";
}
