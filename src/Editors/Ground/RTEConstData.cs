namespace RTE;

/// <summary>Where the tools find what they all use.</summary>
public static class RTEConstData
{
    public const string EDITOR_CHARACTEREDITOR = "CharacterEditorScene";
    public const string EDITOR_SHADER_PATH = "RTE/Editor/Shader";
    public const string EDITOR_MATERIAL_PATH = "RTE/Editor/Material";
    public const string EDITOR_WIREFRAME_MATERIAL = "RTE/Editor/Material/Line.mat";
}
