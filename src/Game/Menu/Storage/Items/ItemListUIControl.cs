namespace Kelto.MainScene;

/// <summary>The list of the player's items.</summary>
public sealed class ItemListUIControl : StorageUIControl
{
    [Authored] public ItemListUI ItemListView = null!;

    public ItemListUI GetItemListView => ItemListView;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject) => ItemListView.InitializeAsync(UICanvas, this);

    public override void ShowUI(EventArgs? e)
    {
        uiEvent = e as ItemListUIEventArgs ?? uiEvent;
        if (uiEvent is not ItemListUIEventArgs args) return;
        ItemListView.SetUp(args);
        base.ShowUI(args);
    }

    public override void EnableInteractable(bool enable) => ItemListView.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => ItemListView.EnableBlocksRaycasts(enable);

    protected override void OnCreated()
    {
        if (MainManager.GetInstance() is not { } menus) return;
        menus.itemListUIControl = this;
        InitializeAsync(null, null).Forget();
    }
}
