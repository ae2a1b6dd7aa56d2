namespace RTE.BattleSceneEditor;

/// <summary>Button of the arena editor with its label. Nothing in the game uses it.</summary>
public struct BSEBtnStruct
{
    public SceneObject btnObject;
    public Text btnText;
    public Button btn;
}
