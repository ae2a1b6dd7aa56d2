/*
 * Gives the buttons of the view their actions and passes changes of visibility and red dots on to
 * it. Initialize runs the base set-up, then registers the tutorial blockers, then assigns the
 * actions by button type. The button for the next stage is separate: it has no type, and
 * SetNextStage sets its texts and action each time the stage changes.
 */
using static Kelto.MainScene.FunctionButtonsUI_V2;

namespace Kelto.MainScene;

/// <summary>
/// Connects the buttons of the main screen with the screens and scenes that they open. A button is blocked until the tutorial has unlocked its function.
/// </summary>
public sealed class FunctionButtonsUIControl_V2 : UIControl<FunctionButtonsUI_V2>
{
    [Authored] public FunctionButtonsUI_V2 m_uiView = null!;

    protected override FunctionButtonsUI_V2 View => m_uiView;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        // Must come first: the view looks buttons up in a dictionary that its own Initialize
        // fills, and SetButtonAction throws while that is empty.
        base.Initialize(rootUIObject, rootUITopObject);
        Tutorial_InitBlocker();
        m_uiView.SetButtonAction(FunctionButtonType.AnnouncementButton, ButtonFunctionTools.OpenAnnouncementUI);
        m_uiView.SetButtonAction(FunctionButtonType.MailButton, ButtonFunctionTools.OpenMailUI);
        m_uiView.SetButtonAction(FunctionButtonType.QuestButton, static () => ButtonFunctionTools.OpenQuestUI());
        m_uiView.SetButtonAction(FunctionButtonType.StoreButton, static () => ButtonFunctionTools.OpenShopUI());
        // OpenWorkshopUI can also be given arguments that select a draw; the lambda fixes the call
        // without any.
        m_uiView.SetButtonAction(FunctionButtonType.WorkshopButton, static () => ButtonFunctionTools.OpenWorkshopUI());
        m_uiView.SetButtonAction(FunctionButtonType.SpaButton, static () => ButtonFunctionTools.OpenSpaScene());
        m_uiView.SetButtonAction(FunctionButtonType.ArmoryButton, ButtonFunctionTools.OpenArmoryUI);
        m_uiView.SetButtonAction(FunctionButtonType.TeamButton, static () => ButtonFunctionTools.OpenTeamUI());
        m_uiView.SetButtonAction(FunctionButtonType.MapButton, ButtonFunctionTools.OpenMapUI);
        m_uiView.SetButtonAction(FunctionButtonType.SpecialOffer, static () => ButtonFunctionTools.OpenSpecialOfferUI());
        m_uiView.SetButtonAction(FunctionButtonType.NoviceMission, ButtonFunctionTools.OpenNoviceMission);
        // The manager is looked up at the time of the tap, not now. If there is none, the tap does
        // nothing.
        m_uiView.SetButtonAction(FunctionButtonType.SystemMenu, static () => ShortcutSceneManager.GetInstance()?.ToggleSystemMenu());
    }

    public void SetButtonActive(FunctionButtonType i_type, bool i_active) => m_uiView.SetButtonActive(i_type, i_active);

    public void SetRedDotActive(FunctionButtonType i_type, bool i_active) => m_uiView.SetRedDotActive(i_type, i_active);

    /// <summary>Shows a button that opens this stage directly from the main screen. If the stage is null, the button is hidden.</summary>
    public void SetNextStage(StagePreset? i_stage)
    {
        m_uiView.m_nextButton.Object.ActiveSelf = i_stage is not null;
        // The old texts and action stay on the hidden button; the next call with a stage replaces
        // them before they can be used.
        if (i_stage is null) return;
        (m_uiView.m_nextStage.Value, m_uiView.m_nextMap.Value) = (i_stage.name, MapPreset.Instance.Find(i_stage.mapID)?.name ?? "");
        // Captures this stage, so the action has to be replaced together with the texts, or the
        // button would open a different stage from the one it names.
        m_uiView.m_nextButton.Clicked = () => ButtonFunctionTools.OpenStage(i_stage);
    }

    // Buttons in the template of the main screen call this method and the next one by their names.
    public void OpenDormScene() => ButtonFunctionTools.OpenDormScene();

    public void OpenIllustrationUI() => ButtonFunctionTools.OpenIllustrationUI();

    /// <summary>
    /// Registers blockers for five functions; other buttons, such as those for mails and quests,
    /// get none here.
    /// </summary>
    void Tutorial_InitBlocker()
    {
        // Null without a tutorial manager. Block then does nothing, and the buttons stay usable.
        var access = TutorialControlManager.Instance?.AccessControl;
        Block(TutorialAccessType.Team, m_uiView.m_teamButton);
        Block(TutorialAccessType.SpecialOffer, m_uiView.m_specialOfferButton);
        Block(TutorialAccessType.Shop, m_uiView.m_storeButton);
        Block(TutorialAccessType.WorkshopFunctionButton, m_uiView.m_workshopButton);
        Block(TutorialAccessType.SpaFunctionButton, m_uiView.m_spaButton);

        // The main image is passed on its own, so it is filtered out of the list of the other
        // graphics. Inactive graphics are included, because they may be shown later while the
        // button is still blocked.
        void Block(TutorialAccessType type, ShortcutButton button)
            => access?.InitBlocker(type, button.button.Object, button.image, button.Object.GetAllBelow<Graphic>(withInactive: true).FindAll(graphic => graphic != button.image));
    }
}
