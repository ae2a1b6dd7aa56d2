namespace Kelto.DormScene;

/// <summary>Shows the purchased furniture, with buttons for the room, the furniture editor, the shop and another purchase.</summary>
public sealed class ReceiveCommodityUI : UIView<ReceiveCommodityUIControl>
{
    [Authored] public FurnitureIcon icon = null!;
    [Authored] public Text nameText = null!, quantityText = null!;
    [Authored] public Button backToRoomButton = null!, buyAgainButton = null!, backToShopButton = null!;
    [Authored] public PublicButton setFButton = null!;

    public override void Initialize(SceneObject? setRootUI, ReceiveCommodityUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        backToShopButton.Clicked = BackToShop;
        backToRoomButton.Clicked = () => Leave(Rooms.ReturnToBaseUI, static () => Rooms.setFurnitureUI.BackToBaseUI(save: false));
        setFButton.SetBtnListener(() => Leave(Rooms.baseUI.OpenSetFurnitureUI, static () => { }));
    }

    public void SetupUI(ReceiveCommodityUIEventArgs args)
    {
        if (args.shopItem is { } shopItem)
        {
            icon.Show(shopItem.Furniture!);
            (nameText.Value, quantityText.Value) = ($"【{shopItem.name}】", $"{args.quantity}");
        }
        else
        {
            icon.Show(args.theme!.LoadThemeIcon(1));
            (nameText.Value, quantityText.Value) = ($"【{args.theme!.name}】共 {args.quantity} 件傢俱", "");
        }
        buyAgainButton.Object.ActiveSelf = args.shopItem is not null && User.DormNetwork.GetMaxQuantity(args.shopItem) > 0;
        buyAgainButton.Clicked = () =>
        {
            BackToShop();
            Rooms.shopUI.OpenBuyConfirmUI(args.shopItem!);
        };
    }

    void BackToShop() => Rooms.ClosePopOutUI(uiControl, null);

    /// <summary>Closes the shop and continues on the screen from which it was opened.</summary>
    /// <param name="fromHome">Runs if the player came from the main screen of the dormitory.</param>
    /// <param name="fromEditor">Runs if the player came from the furniture editor.</param>
    void Leave(Action fromHome, Action fromEditor)
    {
        BackToShop();
        Rooms.ClosePopOutUI(Rooms.shopUI, null);
        (Rooms.nowShowUI == Rooms.baseUI ? fromHome : fromEditor)();
    }
}
