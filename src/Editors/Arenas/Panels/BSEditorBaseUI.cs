namespace RTE.BattleSceneEditor;

/// <summary>Base class for views of the arena editor. A view is shown or hidden as a whole. Nothing in the game uses it.</summary>
public class BSEditorBaseUI : Component
{
    public BSEditorBaseUI? prevUI;
    public RectTransform rootUI = null!;

    public virtual void Initialize(SceneObject rootObj)
    {
        rootUI = rootObj.Rect;
        Hide();
    }

    public virtual void Show() => rootUI.Object.ActiveSelf = true;

    public virtual void Hide() => rootUI.Object.ActiveSelf = false;
}
