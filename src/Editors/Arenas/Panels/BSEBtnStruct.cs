namespace RTE.BattleSceneEditor;

/// <summary>A button of the editor with its caption.</summary>
public struct BSEBtnStruct
{
    public SceneObject btnObject;
    public Text btnText;
    public Button btn;
}
