namespace Kelto.Editors;

/// <summary>Shows samples of all widgets, texts, animations and masks in one scene, so that they can be tested without the game.</summary>
public sealed class Gallery : Component
{
    [Authored] public PurchaseSample dialog = null!;
    [Authored] public MoreItemDetailUI bag = null!;

    public void OpenDialog() => dialog.Open();

    public void OpenBag() => bag.OpenDetailUI("行囊");

    protected override void OnStarted() => bag.Init();
}
