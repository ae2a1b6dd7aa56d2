namespace Kelto.MainScene;

/// <summary>The list of the player's accessories.</summary>
public sealed class AccessoryListUIControl : StorageUIControl<AccessoryListUI, AccessoryListUIEventArgs>
{
    [Authored] public AccessoryListUI accessoryListView = null!;
    [Authored] public CheckBoxContainCharSlotUI exchangeAccessoryCheckUI = null!;

    protected override AccessoryListUI View => accessoryListView;

    public static AccessoryListUIControl? GetInstance() => MainManager.GetInstance()?.accessoryListUIControl.OrNull();

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        exchangeAccessoryCheckUI.Initialize(this);
        return accessoryListView.InitializeAsync(UICanvas, this);
    }

    /// <summary>Asks whether an accessory is to be taken from the unit that wears it.</summary>
    public void ShowExchangeAccessoryCheckBox(string title, string content, Sabrel sb, Action? okAction, Action? closeAction)
    {
        exchangeAccessoryCheckUI.SetupUI(title, content, sb);
        exchangeAccessoryCheckUI.SetupListener(okAction, closeAction);
        exchangeAccessoryCheckUI.Show(true);
    }

    protected override void SetUp(AccessoryListUIEventArgs args)
    {
        TutorialControlManager.Instance?.ActionControl.OnAccessoryUIOpen();
        accessoryListView.SetUp(args);
    }

    protected override void OnCreated()
    {
        if (MainManager.GetInstance() is not { } menus) return;
        menus.accessoryListUIControl = this;
        InitializeAsync(null, null).Forget();
    }
}
