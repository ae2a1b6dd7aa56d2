namespace Kelto;

/// <summary>Settings for the manual control of the battle camera, and for its shaking after hits.</summary>
public sealed class BattleCameraConfig
{
    public float manualRotateSpeed = 1, manualZoomSpeed = 2, manualMoveSpeed = 1;

    /// <summary>Minimum and maximum angle at which the camera looks down, in degrees.</summary>
    public float minAngle = 25, maxAngle = 75;

    /// <summary>Camera shake after a hit: horizontal distance, vertical distance, duration in seconds, and the limit for the sum of several hits.</summary>
    public float LRshake = 0.1f, UDshake = 0.3f, shakeTime = 0.05f, shakeScale = 1;

    /// <summary>Camera shake after a critical hit.</summary>
    public float CriLRshake = 0.1f, CriUDshake = 0.3f, CrishakeTime = 0.05f, CrishakeScale = 1;
}
