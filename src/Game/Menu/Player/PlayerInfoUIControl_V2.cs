namespace Kelto.MainScene;

/// <summary>Lets the player change the player name, the introduction and the secretary.</summary>
public sealed class PlayerInfoUIControl_V2 : UIControl<PlayerInfoUI_V2>
{
    [Authored] public PlayerUI m_playerUI = null!;
    [Authored] public PlayerInfoUI_V2 m_uiView = null!;

    readonly LatestLoad icon = new();

    protected override PlayerInfoUI_V2 View => m_uiView;

    static MainManager Menus => MainManager.GetInstance()!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        var name = SystemTools.GetPlayerName(true);
        SetSecretaryIcon().Forget();
        m_playerUI.SetPlayerName(name);
        m_playerUI.SetButtonAction(() => ShowUI(null));

        m_uiView.SetPlayerId($"ID: {User.Player.PlayerCode}");
        m_uiView.m_playerNameInputField.SetInputFieldText(name);
        m_uiView.m_playerNameInputField.RegisterOnEndEditAction(OnEndEditPlayerName);
        m_uiView.m_introductionInputField.SetInputFieldText(User.Player.SelfIntroduction ?? "");
        m_uiView.m_introductionInputField.RegisterOnEndEditAction(OnEndEditIntroduction);
        UnsavedChanges.Register(this, () => m_uiView.m_introductionInputField.Value != (User.Player.SelfIntroduction ?? ""),
            async () => await User.PlayerNetwork.UpdateSelfIntroduction(m_uiView.m_introductionInputField.Value) is not null);
        UnsavedChanges.Register(this, () => m_uiView.IsVisible() && m_uiView.m_playerNameInputField.Value != SystemTools.GetPlayerName(true),
            static () => Task.FromResult(true), CanLeave);
        m_uiView.SetCloseButton(() => HideUI(null));
        m_uiView.SetEditSecretaryButton(EditSecretary);
        User.UserNetworkEvent.ChangeSecretary.Register(_ => SetSecretaryIcon());
        m_uiView.Hide(false);
    }

    public override void ShowUI(EventArgs? e)
    {
        m_uiView.m_playerNameInputField.SetInputFieldText(SystemTools.GetPlayerName(true));
        base.ShowUI(e);
    }

    public void RefreshLevel()
        => m_playerUI.SetLevel(User.Player.Level, ExpTypePreset.Instance.GetShare((int)ExpType.PlayerExp, User.Player.Level, User.Player.Exp));

    /// <summary>Opens the list of units, in which the player selects another secretary.</summary>
    public void EditSecretary()
    {
        if (!ButtonFunctionTools.IsOpen("CharacterListUIScene")) return;
        Menus.LetSecretarySpeak(false);
        HideUI(null);
        Menus.characterListUIControl?.ShowUI(new CharacterListUIEventArgs(CallCharacterUI.Secretary)
        {
            OnClickAction = (id, _) => OnClick(id),
            OnLongPressAction = (id, _) => OnLongPress(id),
            ReturnBtnAction = CloseUnitList,
            UnselectableReason = static id => id == User.Player.SecretaryID ? "現在的秘書" : null,
        });
    }

    public void OnClick(long sabrelID)
    {
        if (sabrelID == User.Player.SecretaryID) CloseUnitList();
        else LoadUI.Cover(() => User.PlayerNetwork.ChangeSecretary(sabrelID, _ => CloseUnitList())).Forget();
    }

    public void OnLongPress(long sabrelID)
        => ButtonFunctionTools.OpenCharacterTool(sabrelID, static () => Menus.characterListUIControl?.RefreshInfo());

    public Task SetSecretaryIcon() => icon.Run(SystemTools.GetSecretaryIcon(), m_playerUI.SetSecretaryIcon);

    public void OnEndEditPlayerName(string i_newName)
    {
        if (i_newName == SystemTools.GetPlayerName(false))
        {
            ResetName();
            return;
        }
        AudioController.Instance?.PlayButtonClickSE();
        SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Message), GetRenameQuestion(i_newName),
            () => SystemTools.ModifyPlayerName(i_newName, ShowName, ResetName), ResetName);

        void ShowName(string name)
        {
            m_playerUI.SetPlayerName(name);
            m_uiView.m_playerNameInputField.SetInputFieldText(name);
        }
    }

    /// <summary>Saves the introduction. The screen is not covered meanwhile: the tap that ends the editing may also press a button.</summary>
    public void OnEndEditIntroduction(string i_newIntroduction) => User.PlayerNetwork.UpdateSelfIntroduction(i_newIntroduction).Forget();

    static string GetRenameQuestion(string name) => $"確定要改名為【{name}】嗎？";

    void ResetName() => m_uiView.m_playerNameInputField.SetInputFieldText(SystemTools.GetPlayerName(true));

    /// <summary>
    /// Returns true if the player may leave this screen. Returns false while a dialog asks whether to save a new player name. Without such a dialog, a name
    /// that was typed but not saved is discarded.
    /// </summary>
    async Task<bool> CanLeave()
    {
        // The dialog that asks about a new player name opens one frame after the player has stopped typing. Wait for it.
        await MainThread.NextFrame();
        if (Dialogs.dialogUI is { Reopen: not null } dialog && dialog.contentText.Value == GetRenameQuestion(m_uiView.m_playerNameInputField.Value)) return false;
        ResetName();
        return true;
    }

    static void CloseUnitList()
    {
        Menus.characterListUIControl?.HideUI(null);
        Menus.LetSecretarySpeak(true);
    }
}
