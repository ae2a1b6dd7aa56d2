namespace Kelto.DormScene;

/// <summary>Dialog to buy another room. If the player does not have enough crystals, it opens the crystal shop.</summary>
public sealed class BuyDormUIControl : UIControl<BuyDormUI>
{
    [Authored] public BuyDormUI buyDormUIView = null!;

    protected override BuyDormUI View => buyDormUIView;

    public void Cancel() => Rooms.ClosePopOutUI(this, null);

    public void Confirm()
    {
        Cancel();
        if (View.IsPriceTooHigh) DormUIControl.BuyCrystals();
        else Buy().Forget();
    }

    static async Task Buy()
    {
        if (await LoadUI.Cover(Rooms.BuyDorm) && Rooms.Exists()) Rooms.dormUI.RefreshAfterBuyDorm();
    }
}
