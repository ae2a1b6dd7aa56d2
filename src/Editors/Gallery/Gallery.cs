namespace Kelto.Editors;

/// <summary>Shows every widget, text, movement and mask in one place, to be tried alone.</summary>
public sealed class Gallery : Component
{
    [Authored] public PurchaseSample dialog = null!;
    [Authored] public MoreItemDetailUI bag = null!;

    public void OpenDialog() => dialog.Open();

    public void OpenBag() => bag.OpenDetailUI("行囊");

    protected override void OnStarted() => bag.Init();
}
