namespace Kelto.MainScene;

/// <summary>The menu with which the player goes from place to place.</summary>
[Unbuilt]
public sealed class ShortcutSceneManager : GameSceneManager<ShortcutSceneManager>
{
    public enum ButtonType_Bottom
    {
        None, MainButton, MapButton, TeamButton, WeaponsButton, SpaButton, WorkshopButton, StoreButton,
    }

    public enum ButtonType_Right
    {
        None, QuestButton, MailButton, SystemMenuButton,
    }

    public enum ButtonType_Bottom2
    {
        None, SpecialOffer,
    }

    /// <summary>Marks where the player is.</summary>
    public void SetButtonState(ButtonType_Bottom a_buttonType_Bottom, ButtonType_Right a_buttonType_Right, ButtonType_Bottom2 a_buttonType_Bottom2)
    {
    }

    public void OpenMailUI()
    {
    }
}
