/*
 * Connects the accessory list with the main menus. OnCreated registers this control with
 * MainManager, where GetInstance finds it, and starts the initialization; SetUp later passes the
 * options of an opening to the list.
 */
namespace Kelto.MainScene;

/// <summary>Opens the list of the player's accessories.</summary>
public sealed class AccessoryListUIControl : StorageUIControl<AccessoryListUI, AccessoryListUIEventArgs>
{
    [Authored] public AccessoryListUI accessoryListView = null!;
    [Authored] public CheckBoxContainCharSlotUI exchangeAccessoryCheckUI = null!;

    protected override AccessoryListUI View => accessoryListView;

    /// <summary>
    /// Null if there is no MainManager or no control has registered yet, so callers must handle
    /// null.
    /// </summary>
    public static AccessoryListUIControl? GetInstance() => MainManager.GetInstance()?.accessoryListUIControl.OrNull();

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        // Set up before the list, whose Hide also hides this box.
        exchangeAccessoryCheckUI.Initialize(this);
        return accessoryListView.InitializeAsync(UICanvas, this);
    }

    /// <summary>Asks the player whether to take an accessory from the unit that uses it.</summary>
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
        // Without MainManager, the control neither registers nor initializes itself.
        if (MainManager.GetInstance() is not { } menus) return;
        menus.accessoryListUIControl = this;
        InitializeAsync(null, null).Forget();
    }
}
