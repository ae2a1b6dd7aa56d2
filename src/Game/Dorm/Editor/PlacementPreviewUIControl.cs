namespace Kelto.DormScene;

/// <summary>Purchase preview: shows a furniture item from the shop in the player's room. It can also be another floor, wall or view.</summary>
public sealed class PlacementPreviewUIControl : UIControl<PlacementPreviewUI>
{
    [Authored] public PlacementPreviewUI placementPreviewUIView = null!;

    /// <summary>Furniture layout before the preview.</summary>
    readonly DormData originalLayout = new();

    public FurnitureShopPreset currentShopPreset { get; private set; } = null!;

    public FurniturePreset Furniture => FurniturePreset.Instance.Find(currentShopPreset.contentID)!;

    /// <summary>True for furniture that can be moved, false for a part of the room such as a floor.</summary>
    public bool CurItemCanModify => Furniture.Part is null;

    protected override PlacementPreviewUI View => placementPreviewUIView;

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        View.Hide(false);
    }

    /// <summary>Shows the furniture of a shop item in the room.</summary>
    /// <param name="e"><see cref="PlacementPreviewUIEventArgs"/> with the shop item.</param>
    public override void ShowUI(EventArgs? e)
    {
        currentShopPreset = FurnitureShopPreset.Instance.Find(((PlacementPreviewUIEventArgs)e!).shopPresetID)!;
        Placement.SaveItemPlacement(originalLayout);
        DormManager.SwitchEditorView(true);
        Placement.LowerWalls(Furniture.Part == RoomPart.Background);
        base.ShowUI(e);
        LoadUI.Cover(ShowPreview).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            View.RestoreTime();
            Placement.LowerWalls(false);
            Placement.ChangeMode(PlacementMode.None);
            DormManager.SwitchEditorView(false);
        }
        base.HideUI(completeAction);
    }

    /// <summary>Opens the purchase dialog.</summary>
    /// <param name="keepsInRoom">True if the furniture stays in the room after the purchase. False if it goes to storage.</param>
    public void AskToBuy(bool keepsInRoom) => Rooms.OpenPopOutUI(Rooms.buyFurnitureUI,
        new BuyFurnitureUIEventArgs(keepsInRoom ? BuyCommodityMode.Placement : BuyCommodityMode.General, currentShopPreset, amount => Buy(keepsInRoom, amount).Forget()));

    /// <summary>Restores the layout and returns to the shop.</summary>
    public async Task BackToShop()
    {
        await RestoreAndReturn();
        OpenShop();
    }

    async Task ShowPreview()
    {
        if (!CurItemCanModify)
        {
            await Placement.ChangeBG(Furniture.ID);
            return;
        }
        Placement.ChangeMode(PlacementMode.View);
        // The furniture could not be loaded. End the editing mode, so that the player cannot pick up other furniture.
        if (!await Placement.ChangePrefab(Furniture.ID)) Placement.ChangeMode(PlacementMode.None);
    }

    /// <summary>
    /// Restores the layout and returns to the previous screen. A previewed wall may have moved furniture into storage, so the whole room is restored.
    /// </summary>
    public async Task RestoreAndReturn()
    {
        if (!CurItemCanModify) await LoadUI.Cover(() => Rooms.ApplyLayout(originalLayout));
        Rooms.ReturnToPrevUI();
    }

    async Task Buy(bool keepsInRoom, int amount)
    {
        if (await LoadUI.Cover(() => User.DormNetwork.BuyFurniture(currentShopPreset.contentID, (byte)amount)) is null) return;
        if (!keepsInRoom || CurItemCanModify && !Placement.ModifyComfirm())
        {
            await BackToShop();
            return;
        }
        // Save the layout, unless the preview was opened from the furniture editor, which saves later. If saving fails, the editor opens so that the player can
        // try again.
        var isSaved = prevUI == Rooms.setFurnitureUI || await LoadUI.Cover(Rooms.SaveDormPlacement);
        Rooms.ReturnToPrevUI();
        if (isSaved) OpenShop();
        else Rooms.OpenUI(Rooms.setFurnitureUI, null);
    }

    static void OpenShop() => Rooms.OpenPopOutUI(Rooms.shopUI, null);
}
