namespace Kelto.Editors;

/// <summary>Shows the size of the screen and of its safe area in drawing units. It can also limit the interface to the usual aspect ratio.</summary>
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
