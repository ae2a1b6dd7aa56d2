namespace Kelto.Editors;

/// <summary>Shows every widget, text, movement and mask in one place, to be tried alone.</summary>
public sealed class Gallery : Component
{
    [Authored] public List<Toggle> tab = [];
    [Authored] public List<SceneObject> page = [];
    [Authored] public PurchaseSample dialog = null!;

    public void ShowPage()
    {
        for (var i = 0; i < page.Count; i++) page[i].ActiveSelf = tab[i].IsOn;
    }

    public void OpenDialog() => dialog.Open();

    protected override void OnStarted() => tab[0].IsOn = true;
}
