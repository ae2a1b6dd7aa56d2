namespace Kelto.Editors;

/// <summary>Marks a camera whose picture is being tested. The component itself does nothing.</summary>
public sealed class CameraRectTest : Component;
