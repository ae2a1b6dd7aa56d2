namespace Kelto.MainScene;

/// <summary>One row in the list of furniture items.</summary>
public sealed class FurnitureRow : Component
{
    /// <summary>Template for the furniture items.</summary>
    [Authored] public IllustrationFIconBtnUI fIconBtnPrefab = null!;

    Rows<IllustrationFIconBtnUI>? buttons;

    public void SetupUI(IEnumerable<FurniturePreset> items, Action<IllustrationFIconBtnUI, FurniturePreset> show)
    {
        buttons ??= new(fIconBtnPrefab);
        buttons.Clear();
        foreach (var item in items) show(buttons.Add(), item);
    }
}
