/*
 * Takes the player to the game's scenes and screens, mostly by loading a scene and then filling
 * and showing its UI in a callback. Open hands the scene name and the callbacks to the
 * GameManager, while the team screen, the unit list and the map go through BackToMain first. The
 * character tool is instead loaded on top of the current scene and reused while it exists.
 * Managers are fetched inside the callbacks, because their scene has to be loaded first.
 */
using Kelto.BattleScene;
using Kelto.DormScene;
using Kelto.MainScene;
using Kelto.ShopScene;
using Kelto.SpaScene;
using static Kelto.AddressableTools;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

/// <summary>The way to every place of the game.</summary>
public static class ButtonFunctionTools
{
    const string NotOpenYet = "此功能尚未開啟";
    const float SecondsBetweenMaps = 0.4f;

    static readonly TalkLineBase m_talkLine = new();
    /// <summary>
    /// Starts 0.4 seconds in the past, so that a first tap at time 0 gives 0 - (-0.4) = 0.4, which
    /// is not below the limit and passes.
    /// </summary>
    static float m_lastClick = -SecondsBetweenMaps;

    /// <summary>
    /// The time of the last tap must not outlive a restart. If the clock began again at 0, a stored
    /// 100 would give -100, and the map would stay shut until about 100.4.
    /// </summary>
    static ButtonFunctionTools() => Loop.Restarted += static () => m_lastClick = -SecondsBetweenMaps;

    static GameManager Root => GameManager.GetInstance()!;

    static MainManager Menus => MainManager.GetInstance()!;

    public static void OpenQuestUI(Action? i_done = null) => Open("QuestUIScene", i_done: () =>
    {
        var quests = QuestUIControl.GetInstance()!;
        quests.Init();
        quests.ShowUI(null);
        i_done?.Invoke();
    });

    public static void OpenNoviceMission() => Open("QuestUIScene", i_done: static () =>
    {
        var quests = QuestUIControl.GetInstance()!;
        quests.Init();
        quests.SetNoviceTab();
    });

    public static void OpenShopUI(Action? i_done = null) => OpenShopUI(1, i_done);

    public static void OpenShopUI(int i_shopType, Action? i_done)
    {
        // In the shop scene the manager is already there, so the shop opens at once, without
        // another load or InitializeAsync.
        if (Root.m_nowScene == "ShopScene") Show();
        else Open("ShopScene", async () =>
        {
            await MainShopSceneManager.GetInstance()!.InitializeAsync();
            Show();
        });

        void Show()
        {
            MainShopSceneManager.GetInstance()!.OpenShop(i_shopType);
            i_done?.Invoke();
        }
    }

    public static void OpenWorkshopUI(EventArgs? e = null, Action? i_done = null) => Open("WorkshopUIScene_V2", async () =>
    {
        var workshop = WorkshopUIControl.GetInstance()!;
        // Awaited, so that ShowUI and the caller's action run only once Init has finished.
        await workshop.Init();
        workshop.ShowUI(e);
        i_done?.Invoke();
    });

    public static void OpenIllustrationUI(Action? i_done = null) => Open("IllustrationUIScene", async () =>
    {
        var collection = IllustrationUIControl.GetInstance()!;
        await collection.Init();
        collection.ShowUI(null);
        i_done?.Invoke();
    });

    public static void OpenSpecialOfferUI(Action? i_done = null) => Open("SpecialOfferUIScene", async () =>
    {
        var offers = SpecialOfferUIControl.GetInstance()!;
        await offers.Init();
        offers.SetTab(SpecialOfferUI.Tab.Subscription);
        offers.ShowUI(null);
        i_done?.Invoke();
    });

    public static void OpenSpaScene(Action? i_done = null)
    {
        // The scene loads only when TrySaveTeam calls back, so changes on the team screen reach
        // the server first. Stopping the voices does not wait for that.
        TrySaveTeam(() => Open("SpaScene", () => SpaManager.GetInstance()!.AfterLoadScene(), i_done, i_loadCharacterList: true));
        AudioController.Instance?.StopAllVoice();
    }

    public static void OpenDormScene() => Open("DormScene", static () => DormManager.GetInstance()!.AfterLoadScene(), i_loadCharacterList: true);

    public static void OpenBattleScene(LoadUIType i_loadUIType)
        => Open("BattleScene", static () => BattleManager.GetInstance()!.InitSystem(), i_loadShortcutMenu: false, i_loadUIType: i_loadUIType);

    /// <summary>Ends the run and begins a new one at the title.</summary>
    public static void OpenLoginScene(Action? i_done = null) => Root.LoadLoginScene(i_done);

    public static void BackToMain(Action? i_done = null)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.MainButton, ButtonType_Right.None, ButtonType_Bottom2.None);
        if (Root.m_nowScene == "MainScene")
        {
            Menus.ReturnMainUI();
            i_done?.Invoke();
        }
        else Root.LoadMainScene(i_done, i_openMainUI: true, i_checkJustEnteredUIState: false, LoadUIType.Full);
    }

    public static void OpenTeamUI(Action? i_done = null)
    {
        // IsOpen itself tells the player if the scene does not exist, so no else branch is needed.
        // Menus is read inside the callback, when the main scene is there.
        if (IsOpen("TeamUIScene")) BackToMain(() =>
        {
            Menus.OpenUI(Menus.teamUIControl, null);
            i_done?.Invoke();
        });
    }

    public static void OpenCharacterListUI(CharacterListUIEventArgs args)
    {
        if (IsOpen("CharacterListUIScene")) BackToMain(() => Menus.OpenUI(Menus.characterListUIControl, args));
    }

    /// <summary>The list of units, each of which opens its page.</summary>
    public static void OpenArmoryUI() => OpenCharacterListUI(new CharacterListUIEventArgs(CallCharacterUI.Main)
    {
        OnClickAction = ArmoryCharacterList_OnClicked,
        OnLongPressAction = ArmoryCharacterList_OnClicked,
        ReturnBtnAction = ArmoryCharacterList_OnReturn,
        isShowBreakUpBtn = true,
        isTopToggleActive = true,
    });

    /// <summary>The way back from the map leads to the main screen. A second tap right after the first does nothing.</summary>
    public static void OpenMapUI()
    {
        // A tap that opened the map at 10.0 s blocks one at 10.3 s (0.3 < 0.4) but not one at 10.5
        // s. The time is checked first, so a blocked tap does not show the message of IsOpen
        // either.
        if (Clock.UnscaledTime - m_lastClick < SecondsBetweenMaps || !IsOpen("MapSelectUIScene")) return;
        m_lastClick = Clock.UnscaledTime;
        BackToMain(static () =>
        {
            Menus.OpenUI(MapUIControl.GetInstance(), null);
            PlayMapBtnVoice();
            Menus.ClearAllUIHistory();
        });
    }

    public static void OpenAnnouncementUI() => Menus.topMainUIControl.ForceOpenNormalNewsUI(null);

    public static void OpenMailUI() => ShortcutSceneManager.GetInstance()!.OpenMailUI();

    public static void OpenCharacterTool(long sbID, Action? i_returnAction = null) => OpenCharacterTool(sbID, [sbID], i_returnAction);

    /// <summary>Shows the page of one of the player's units over what is open, from which the player can leaf through others.</summary>
    public static void OpenCharacterTool(long sbID, List<long> i_sbList, Action? i_returnAction) => OpenCharacterTool(async tool =>
    {
        // Set at each opening, because an existing tool is reused and would otherwise still run
        // the return action of the previous caller.
        tool.m_onReturnToPrevScene = () =>
        {
            tool.HideUI(null);
            i_returnAction?.Invoke();
        };
        await tool.SetSbInfo_Sabrel(sbID, i_sbList, CharacterToolUI.Tab.Info);
    });

    /// <summary>The same for units that the player need not own.</summary>
    public static void OpenCharacterTool_Highlight(List<int> i_sbList) => OpenCharacterTool(async tool =>
    {
        // The list needs at least one preset ID, because the page starts with the first; an empty
        // list throws here.
        await tool.SetSbInfo_SbPreset(i_sbList[0], i_sbList);
        tool.m_onReturnToPrevScene = () => tool.HideUI(null);
    });

    public static void ArmoryCharacterList_OnClicked(long i_sbId, Dictionary<long, CharacterSlot> i_sbDict)
        => OpenCharacterTool(i_sbId, [.. i_sbDict.Keys], static () => CharacterListUIControl.GetInstance()?.RefreshInfo());

    /// <summary>
    /// The list closes only in the callback of the request, not at the tap itself.
    /// </summary>
    public static void ArmoryCharacterList_OnReturn()
        => UserNetwork.GetInstance()!.SabrelNetwork.SendSabrelStatusChange(static () => Menus.ReturnPrevUI());

    /// <summary>Goes on once the server has taken over what was changed on the team screen; at once where that is not open.</summary>
    public static void TrySaveTeam(Action i_done)
    {
        // The scene name is tested first, because Menus may be null in other scenes and && then
        // skips it.
        if (Root.m_nowScene == "MainScene" && Menus.IsNowShowUI(Menus.teamUIControl)) UserNetwork.GetInstance()!.TeamNetwork.SendModifyTeam(i_done);
        else i_done();
    }

    /// <summary>The unit that the player has made secretary says something about the way ahead.</summary>
    public static void PlayMapBtnVoice()
    {
        var user = UserNetwork.GetInstance()!;
        if (user.SabrelNetwork.SabrelDict.GetValueOrDefault(user.Player.SecretaryID) is { } secretary)
            m_talkLine.LoadCharacterLinePlot(secretary.PresetID, TalkLineScene.Stage, TalkLineState.StageStart, TalkLineRelationShip.General);
        m_talkLine.PlayRandomVoice(null, bStopOthers: true, bCanbebreak: true);
    }

    public static void ConfirmRelogin()
        => SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), "確定要登出嗎？", static () => UserNetwork.Relogin());

    public static void OpenWebsite()
    {
        // The dialog and the browser use the same address, so the player confirms exactly what
        // will open.
        var address = Settings.GetText("GameCentre", "https://www.example.com/");
        SystemUI.GetInstance()?.OpenDialog2Button("外部連結開啟確認", $"即將前往【Pelwin遊戲中心】\n<{address}>\n是否確定要開啟外部連結？", () => Browser.Open(address));
    }

    /// <summary>
    /// An asynchronous callback belongs in i_doneAsync, which gives the loader a task to await.
    /// Passed as i_done, it would be async void, and nobody could wait for it or catch its
    /// exceptions.
    /// </summary>
    static void Open(string sceneName, Func<Task>? i_doneAsync = null, Action? i_done = null,
        bool i_loadShortcutMenu = true, bool i_loadCharacterList = false, LoadUIType i_loadUIType = LoadUIType.Full)
        => Root.LoadScene(sceneName, i_loadShortcutMenu, i_loadCharacterList, i_loadUIType, i_doneAsync, i_done);

    static void OpenCharacterTool(Func<CharacterToolUIControl, Task> prepare)
    {
        // An existing tool is used at once, and the caller does not wait for it. Otherwise the
        // scene is added to the current one, with Show as its callback.
        if (CharacterToolUIControl.GetInstance() is not null) Show().Forget();
        else Root.LoadSceneAdditive("CharacterToolUIScene", Show);

        async Task Show()
        {
            var tool = CharacterToolUIControl.GetInstance()!;
            // The page is filled before it is shown, so that a reused tool does not appear with
            // the unit opened before.
            await prepare(tool);
            tool.ShowUI(null);
        }
    }

    /// <summary>Tells the player if there is no such place yet.</summary>
    public static bool IsOpen(string sceneName)
    {
        // Call this only when the player asks for a place, because a missing scene also puts a
        // message on the screen.
        var isOpen = Scenes.Exists(sceneName);
        if (!isOpen) TellNotOpenYet();
        return isOpen;
    }

    public static void TellNotOpenYet() => Root.OpenSystemRemindUI(NotOpenYet);
}
