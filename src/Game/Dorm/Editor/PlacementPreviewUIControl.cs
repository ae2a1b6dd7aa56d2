namespace Kelto.DormScene;

/// <summary>Lets the player try an article of the furniture shop in her room before she buys it: a piece in hand, or another floor, wall or view.</summary>
public sealed class PlacementPreviewUIControl : UIControl<PlacementPreviewUI>
{
    [Authored] public PlacementPreviewUI placementPreviewUIView = null!;

    /// <summary>How the room stood before.</summary>
    readonly DormData before = new();

    public FurnitureShopPreset currentShopPreset { get; private set; } = null!;

    public FurniturePreset Furniture => FurniturePreset.Instance.Find(currentShopPreset.contentID)!;

    /// <summary>Whether it is a piece that can be moved, and not a part of the room.</summary>
    public bool CurItemCanModify => Furniture.Part is null;

    protected override PlacementPreviewUI View => placementPreviewUIView;

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        View.Hide(false);
    }

    /// <param name="e">What is tried, as <see cref="PlacementPreviewUIEventArgs"/>.</param>
    public override void ShowUI(EventArgs? e)
    {
        currentShopPreset = FurnitureShopPreset.Instance.Find(((PlacementPreviewUIEventArgs)e!).shopPresetID)!;
        Placement.SaveItemPlacement(before);
        DormManager.StepBack(true);
        Placement.LowerWalls(Furniture.Part == RoomPart.Background);
        base.ShowUI(e);
        LoadUI.Cover(Try).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible())
        {
            View.RestoreTime();
            Placement.LowerWalls(false);
            Placement.ChangeMode(PlacementMode.None);
            DormManager.StepBack(false);
        }
        base.HideUI(completeAction);
    }

    /// <summary>Asks whether the player wants to buy it.</summary>
    /// <param name="stays">Whether it stays where it is now; otherwise it goes into storage.</param>
    public void AskToBuy(bool stays) => Rooms.OpenPopOutUI(Rooms.buyFurnitureUI,
        new BuyFurnitureUIEventArgs(stays ? BuyCommodityMode.Placement : BuyCommodityMode.General, currentShopPreset, amount => Buy(stays, amount).Forget()));

    /// <summary>Back to the shop, with the room as it was.</summary>
    public async Task BackToShop()
    {
        await End();
        OpenShop();
    }

    async Task Try()
    {
        if (!CurItemCanModify)
        {
            await Placement.ChangeBG(Furniture.ID);
            return;
        }
        Placement.ChangeMode(PlacementMode.View);
        // Nothing else is to be taken in hand.
        if (!await Placement.ChangePrefab(Furniture.ID)) Placement.ChangeMode(PlacementMode.None);
    }

    /// <summary>Returns to the previous screen, with the room as it was before. A tried wall may have moved furniture into storage, so the whole room is restored.</summary>
    public async Task End()
    {
        if (!CurItemCanModify) await LoadUI.Cover(() => Rooms.FurnishLike(before));
        Rooms.ReturnToPrevUI();
    }

    async Task Buy(bool stays, int amount)
    {
        if (await LoadUI.Cover(() => User.DormNetwork.BuyFurniture(currentShopPreset.contentID, (byte)amount)) is null) return;
        if (!stays || CurItemCanModify && !Placement.ModifyComfirm())
        {
            await BackToShop();
            return;
        }
        // Whoever is furnishing saves when she is done; and whoever cannot save now furnishes until she can.
        var isSaved = prevUI == Rooms.setFurnitureUI || await LoadUI.Cover(Rooms.SaveDormPlacement);
        Rooms.ReturnToPrevUI();
        if (isSaved) OpenShop();
        else Rooms.OpenUI(Rooms.setFurnitureUI, null);
    }

    static void OpenShop() => Rooms.OpenPopOutUI(Rooms.shopUI, null);
}
