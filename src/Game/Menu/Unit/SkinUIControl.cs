namespace Kelto.MainScene;

/// <summary>Lets a unit change her dress for the battle, and the one for everything else.</summary>
public sealed class SkinUIControl : UIControl<SkinUI>
{
    [Authored] public SkinUI skinUI = null!;

    protected override SkinUI View => skinUI;

    public static SkinUIControl? GetInstance() => Only<SkinUIControl>.Instance;

    /// <param name="closed">Runs when the player leaves the wardrobe.</param>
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
