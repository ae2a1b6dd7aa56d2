namespace Kelto.Editors;

/// <summary>Shows every widget, text, movement and mask in one place, to be tried alone.</summary>
public sealed class Gallery : Component
{
    [Authored] public PurchaseSample dialog = null!;

    public void OpenDialog() => dialog.Open();
}
