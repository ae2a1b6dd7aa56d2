namespace Kelto.MainScene;

/// <summary>Controls the quest screen, which has its own scene.</summary>
public sealed class QuestUIControl : UIControl<QuestUI>
{
    [Authored] public QuestUI questUI = null!;

    protected override QuestUI View => questUI;

    public static QuestUIControl? GetInstance() => Only<QuestUIControl>.Instance;

    public void Init() => Initialize(null, null);

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        questUI.titleReturnButton.Clicked = static () => ButtonFunctionTools.BackToMain();
    }

    /// <summary>Opens the quest screen with the tab for new players.</summary>
    public void SetNoviceTab()
    {
        questUI.m_bNovice = true;
        questUI.Show(false);
    }
}
