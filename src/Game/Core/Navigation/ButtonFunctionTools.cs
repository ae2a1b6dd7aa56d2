using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>
/// Opens every scene and screen of the game. All methods are declared here, so that every folder can call them.
/// The folder of each screen implements its method, in a file such as <c>Shop/ShopDestination.cs</c>.
/// </summary>
public static partial class ButtonFunctionTools
{
    const string NotOpenYet = "此功能尚未開啟";

    /// <summary>Returns whether the game has this scene. If not, a message tells the player that the function is not open yet.</summary>
    public static bool IsOpen(string sceneName)
    {
        var isOpen = Scenes.Exists(sceneName);
        if (!isOpen) ShowNotOpenYet();
        return isOpen;
    }

    /// <summary>Ends the current session and opens the title screen.</summary>
    public static void OpenLoginScene(Action? i_done = null) => new Destination("LoginScene") { HasShortcutMenu = false, EndsSession = true }.Open(i_done);

    public static void ShowNotOpenYet() => GameManager.GetInstance()!.OpenSystemRemindUI(NotOpenYet);

    // ---- Scenes. The action i_done runs when the scene is ready.

    /// <summary>Opens the main screen. From another screen of the main menus, this is the shortest way back.</summary>
    public static partial void BackToMain(Action? i_done = null);

    /// <summary>Opens the scene of the main menus. If it is already open, nothing happens, and <paramref name="i_done"/> does not run.</summary>
    /// <param name="i_checkJustEnteredUIState">Also shows what a player sees after the login: daily reward, news and notices.</param>
    public static partial void OpenMainScene(Action? i_done, bool i_checkJustEnteredUIState, LoadUIType i_loadUIType);

    /// <summary>Starts the battle that <see cref="GameManager.battleData"/> describes.</summary>
    public static partial void OpenBattleScene(LoadUIType i_loadUIType);

    public static partial void OpenDormScene(Action? i_done = null);

    public static partial void OpenSpaScene(Action? i_done = null);

    public static partial void OpenShopUI(Action? i_done = null);

    /// <summary>Opens one page of the shop.</summary>
    public static partial void OpenShopUI(int i_shopType, Action? i_done);

    /// <summary>
    /// Opens the workshop, where the player pays for random units and accessories. <see cref="MainScene.ForgingEventArgs"/> can select the offer that is
    /// displayed first.
    /// </summary>
    public static partial void OpenWorkshopUI(EventArgs? e = null, Action? i_done = null);

    public static partial void OpenQuestUI(Action? i_done = null);

    /// <summary>Opens the quests at the page for new players.</summary>
    public static partial void OpenNoviceMission();

    public static partial void OpenSpecialOfferUI(Action? i_done = null);

    /// <summary>Opens the collection of units and stories.</summary>
    public static partial void OpenIllustrationUI(Action? i_done = null);

    // ---- Methods that open the map and its pages

    /// <summary>Opens the map. The return button of the map leads to the main screen. A second tap directly after the first is ignored.</summary>
    public static partial void OpenMapUI();

    /// <summary>Opens the map at a stage; 0 means the stage that the player entered last. The main menus must be open.</summary>
    public static partial void ShowMap(int stageID);

    /// <summary>Goes one step back on the map, as its return button does: from a stage to the list of stages, to the regions, and to the previous screen.</summary>
    public static partial void LeaveMap();

    /// <summary>Opens the page of a stage directly. Its return button leads to the map.</summary>
    public static partial void OpenStage(StagePreset stage);

    // ---- Methods that open units and teams

    /// <summary>Opens the list of the player's units. A tap on a unit opens its page.</summary>
    public static partial void OpenArmoryUI();

    /// <summary>Opens the page of one of the player's units over the current screen.</summary>
    /// <param name="i_returnAction">Runs when the player closes the page.</param>
    public static partial void OpenCharacterTool(long sbID, Action? i_returnAction = null);

    /// <summary>Opens the page of one of the player's units over the current screen. The player can swipe to the pages of other units.</summary>
    /// <param name="i_sbList">IDs of the units to which the player can swipe.</param>
    /// <param name="i_returnAction">Runs when the player closes the page.</param>
    public static partial void OpenCharacterTool(long sbID, List<long> i_sbList, Action? i_returnAction);

    /// <summary>Opens the pages of units that the player may not own, by their preset IDs. The first one is shown.</summary>
    public static partial void OpenCharacterTool_Highlight(List<int> i_sbList);

    public static partial void OpenTeamUI(Action? i_done = null);

    /// <summary>
    /// Sends changed teams to the server, then runs the action. If no team has changed, the action runs at once. If the request fails, it does not run.
    /// </summary>
    public static partial void TrySaveTeam(Action i_done);

    // ---- Windows over the current scene

    public static partial void OpenAnnouncementUI();

    public static partial void OpenMailUI();

    /// <summary>Asks whether the player wants to log out.</summary>
    public static partial void ConfirmRelogin();

    /// <summary>Asks whether the player wants to open the website in a browser.</summary>
    public static partial void OpenWebsite();
}
