namespace Kelto;

/// <summary>Lets a camera see as much from side to side on a narrow screen as on a usual one.</summary>
public sealed class CameraAutoScreenSize : Component
{
    protected override void OnCreated()
    {
        if (!SystemTools.IsNarrow()) return;
        var cam = Get<Camera>()!;
        var wider = SystemTools.ReferenceSize.X / SystemTools.ReferenceSize.Y * Screen.Size.Y / Screen.Size.X;
        if (cam.IsOrthographic) cam.OrthographicSize *= wider;
        else cam.FieldOfView *= wider;
    }
}
