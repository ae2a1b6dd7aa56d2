/*
 * Holds the buttons of the main screen and lets the controller address them by type instead of by
 * field. Initialize builds the dictionary that the three setters share, so it must run before
 * them. The button for the next stage is not in the dictionary; the controller uses its fields
 * directly.
 */
namespace Kelto.MainScene;

/// <summary>The buttons of the main screen that open other screens and scenes.</summary>
public sealed class FunctionButtonsUI_V2 : UIView<FunctionButtonsUIControl_V2>
{
    [Authored] public ShortcutButton m_storeButton = null!, m_workshopButton = null!, m_spaButton = null!, m_armoryButton = null!;
    [Authored] public ShortcutButton m_teamButton = null!, m_mapButton = null!, m_announcementButton = null!, m_mailButton = null!;
    [Authored] public ShortcutButton m_questButton = null!, m_specialOfferButton = null!, m_noviceMissionButton = null!, m_systemMenuButton = null!;

    /// <summary>Button that opens the first available stage that the player has not cleared yet.</summary>
    [Authored] public Button m_nextButton = null!;
    /// <summary>
    /// Names of the stage and its map, set by SetNextStage. The map name is empty if the map is not
    /// found.
    /// </summary>
    [Authored] public Text m_nextStage = null!, m_nextMap = null!;

    /// <summary>
    /// Empty until Initialize runs. The setters index it without a check, so a missing type throws
    /// a KeyNotFoundException.
    /// </summary>
    Dictionary<FunctionButtonType, ShortcutButton> m_buttonDict = [];

    /// <summary>
    /// A new value also needs an entry in the dictionary in Initialize, or its first use in a
    /// setter throws.
    /// </summary>
    public enum FunctionButtonType
    {
        StoreButton, WorkshopButton, SpaButton, ArmoryButton, TeamButton, MapButton, AnnouncementButton, MailButton, QuestButton, SpecialOffer, NoviceMission, SystemMenu,
    }

    public override void Initialize(SceneObject? setRootUI, FunctionButtonsUIControl_V2? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        // Built here because a field initializer cannot read the other fields of the object, and
        // the authored buttons are not yet assigned at that point.
        m_buttonDict = new()
        {
            [FunctionButtonType.StoreButton] = m_storeButton,
            [FunctionButtonType.WorkshopButton] = m_workshopButton,
            [FunctionButtonType.SpaButton] = m_spaButton,
            [FunctionButtonType.ArmoryButton] = m_armoryButton,
            [FunctionButtonType.TeamButton] = m_teamButton,
            [FunctionButtonType.MapButton] = m_mapButton,
            [FunctionButtonType.AnnouncementButton] = m_announcementButton,
            [FunctionButtonType.MailButton] = m_mailButton,
            [FunctionButtonType.QuestButton] = m_questButton,
            [FunctionButtonType.SpecialOffer] = m_specialOfferButton,
            [FunctionButtonType.NoviceMission] = m_noviceMissionButton,
            [FunctionButtonType.SystemMenu] = m_systemMenuButton,
        };
    }

    public void SetButtonAction(FunctionButtonType i_type, Action i_act) => m_buttonDict[i_type].SetButtonAction(i_act);

    public void SetButtonActive(FunctionButtonType i_type, bool i_active) => m_buttonDict[i_type].Object.ActiveSelf = i_active;

    public void SetRedDotActive(FunctionButtonType i_type, bool i_active) => m_buttonDict[i_type].SetRedDotActive(i_active);
}
