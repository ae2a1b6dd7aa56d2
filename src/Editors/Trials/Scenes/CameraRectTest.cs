namespace Kelto.Editors;

/// <summary>Does nothing. It marks a camera whose picture is being tried out.</summary>
public sealed class CameraRectTest : Component;
