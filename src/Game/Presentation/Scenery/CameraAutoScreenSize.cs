namespace Kelto;

/// <summary>Widens the view of a camera on a narrow screen, so that the whole width of the scene stays visible. Nothing in the game uses it.</summary>
public sealed class CameraAutoScreenSize : Component
{
    protected override void OnCreated()
    {
        if (!SystemTools.IsNarrow()) return;
        var cam = Get<Camera>()!;
        var widthFactor = SystemTools.ReferenceSize.X / SystemTools.ReferenceSize.Y * Screen.Size.Y / Screen.Size.X;
        if (cam.IsOrthographic) cam.OrthographicSize *= widthFactor;
        else cam.FieldOfView *= widthFactor;
    }
}
