namespace Kelto.MainScene;

/// <summary>The list of the player's accessories.</summary>
public sealed class AccessoryListUIControl : StorageUIControl
{
    static AccessoryListUIControl? _instance;

    [Authored] public AccessoryListUI accessoryListView = null!;
    [Authored] public CheckBoxContainCharSlotUI exchangeAccessoryCheckUI = null!;

    AccessoryListUIEventArgs? m_args;

    public static AccessoryListUIControl? GetInstance() => _instance = _instance.OrNull() ?? Scenes.Find<AccessoryListUIControl>();

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        exchangeAccessoryCheckUI.Initialize(this);
        return accessoryListView.InitializeAsync(UICanvas, this);
    }

    /// <summary>Without anything new, it is as it was opened last.</summary>
    public override void ShowUI(EventArgs? e)
    {
        m_args = e as AccessoryListUIEventArgs ?? m_args;
        if (m_args is null) return;
        TutorialControlManager.Instance?.ActionControl.OnAccessoryUIOpen();
        accessoryListView.SetUp(m_args);
        uiEvent = m_args;
        base.ShowUI(m_args);
    }

    /// <summary>Shows it anew as it is open.</summary>
    public void RefreshInfo() => ShowUI(null);

    /// <summary>Asks whether an accessory is to be taken from the unit that wears it.</summary>
    public void ShowExchangeAccessoryCheckBox(string title, string content, Sabrel sb, Action? okAction, Action? closeAction)
    {
        exchangeAccessoryCheckUI.SetupUI(title, content, sb);
        exchangeAccessoryCheckUI.SetupListener(okAction, closeAction);
        exchangeAccessoryCheckUI.Show(true);
    }

    public override void EnableInteractable(bool enable) => accessoryListView.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => accessoryListView.EnableBlocksRaycasts(enable);

    protected override void OnCreated()
    {
        if (MainManager.GetInstance() is not { } menus) return;
        menus.accessoryListUIControl = this;
        InitializeAsync(null, null).Forget();
    }
}
