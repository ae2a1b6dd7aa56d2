/*
 * Connects the item list view to the main menu: on creation it registers itself with the menu
 * manager and starts the view's initialization without waiting for it, and later it passes each
 * opening's options on.
 */
namespace Kelto.MainScene;

/// <summary>Opens the list of the player's items.</summary>
public sealed class ItemListUIControl : StorageUIControl<ItemListUI, ItemListUIEventArgs>
{
    [Authored] public ItemListUI ItemListView = null!;

    protected override ItemListUI View => ItemListView;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject) => ItemListView.InitializeAsync(UICanvas, this);

    protected override void SetUp(ItemListUIEventArgs args) => ItemListView.SetUp(args);

    protected override void OnCreated()
    {
        // Without a menu manager, the view is not initialized here either.
        if (MainManager.GetInstance() is not { } menus) return;
        menus.itemListUIControl = this;
        InitializeAsync(null, null).Forget();
    }
}
