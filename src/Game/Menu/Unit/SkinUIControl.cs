namespace Kelto.MainScene;

/// <summary>Opens the wardrobe, in which the player selects a unit's skins for battles and for the dormitory.</summary>
public sealed class SkinUIControl : UIControl<SkinUI>
{
    [Authored] public SkinUI skinUI = null!;

    protected override SkinUI View => skinUI;

    public static SkinUIControl? GetInstance() => Only<SkinUIControl>.Instance;

    /// <param name="closed">Called when the player closes the wardrobe.</param>
    public void OpenUI(long SBID, Action? closed)
    {
        ShowUI(null);
        skinUI.Open(SBID, () =>
        {
            HideUI(null);
            closed?.Invoke();
        });
    }

    protected override void OnCreated()
    {
        Initialize(null, null);
        HideUI(null);
    }
}
