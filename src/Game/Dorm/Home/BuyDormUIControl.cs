namespace Kelto.DormScene;

/// <summary>Sells one more room, or leads to the crystals that it takes.</summary>
public sealed class BuyDormUIControl : UIControl<BuyDormUI>
{
    [Authored] public BuyDormUI buyDormUIView = null!;

    protected override BuyDormUI View => buyDormUIView;

    public void Cancel() => Rooms.ClosePopOutUI(this, null);

    public void Confirm()
    {
        Cancel();
        if (View.IsShort) DormUIControl.BuyCrystals();
        else Buy().Forget();
    }

    static async Task Buy()
    {
        if (await LoadUI.Cover(Rooms.BuyDorm) && Rooms != null) Rooms.dormUI.RefreshAfterBuyDorm();
    }
}
