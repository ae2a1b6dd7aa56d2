namespace Kelto.MainScene;

/// <summary>Some pieces of furniture side by side.</summary>
public sealed class FurnitureRow : Component
{
    /// <summary>Stands where the pieces go.</summary>
    [Authored] public IllustrationFIconBtnUI fIconBtnPrefab = null!;

    Rows<IllustrationFIconBtnUI>? buttons;

    public void SetupUI(IEnumerable<FurniturePreset> pieces, Action<IllustrationFIconBtnUI, FurniturePreset> show)
    {
        buttons ??= new(fIconBtnPrefab);
        buttons.Clear();
        foreach (var piece in pieces) show(buttons.Add(), piece);
    }
}
