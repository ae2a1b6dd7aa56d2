namespace Kelto.Editors;

/// <summary>Says how large the screen is for the interface, and can keep everything within the usual proportions.</summary>
public sealed class ScreenSample : Component
{
    [Authored] public Text label = null!;

    public void ShowMask(bool isOn)
    {
        var screen = Canvas.Above(Transform)!.Get<ScreenSizeAdjustController>()!;
        screen.safeAreas[0].Fill();
        screen.Enabled = screen.autoScreenMask!.Object.ActiveSelf = isOn;
    }

    protected override void OnUpdate()
    {
        var (screen, safe) = (ScreenSizeAdjustController.ScreenResolution, ScreenSizeAdjustController.SafeAreaResolution);
        label.Value = $"版面 {screen.X:0} × {screen.Y:0}，安全區 {safe.X:0} × {safe.Y:0}";
    }
}
