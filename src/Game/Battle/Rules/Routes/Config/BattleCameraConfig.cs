namespace Kelto;

/// <summary>Settings for the manual control of the battle camera, and for its shaking after hits.</summary>
public sealed class BattleCameraConfig
{
    public float manualRotateSpeed = 1, manualZoomSpeed = 2, manualMoveSpeed = 1;

    /// <summary>Minimum and maximum angle at which the camera looks down, in degrees.</summary>
    public float minAngle = 25, maxAngle = 75;

    /// <summary>
    /// Camera shake after a hit: horizontal strength, vertical strength, duration of one swing in seconds, and the factor by which each further hit during the
    /// shake makes it stronger.
    /// </summary>
    public float LRshake = 0.1f, UDshake = 0.3f, shakeTime = 0.05f, shakeScale = 1;

    /// <summary>
    /// Camera shake after a critical hit: horizontal strength, vertical strength, duration of one swing in seconds, and the factor by which each further hit
    /// makes the shake stronger.
    /// </summary>
    public float CriLRshake = 0.1f, CriUDshake = 0.3f, CrishakeTime = 0.05f, CrishakeScale = 1;
}
