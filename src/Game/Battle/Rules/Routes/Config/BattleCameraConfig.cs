namespace Kelto;

/// <summary>How the camera of battles is turned by hand, and how far hits shake it.</summary>
public sealed class BattleCameraConfig
{
    public float manualRotateSpeed = 1, manualZoomSpeed = 2, manualMoveSpeed = 1;

    /// <summary>How steeply it can look down, in degrees.</summary>
    public float minAngle = 25, maxAngle = 75;

    /// <summary>Sideways, upward, in seconds, and the most that hits add up to.</summary>
    public float LRshake = 0.1f, UDshake = 0.3f, shakeTime = 0.05f, shakeScale = 1;

    /// <summary>The same for critical hits.</summary>
    public float CriLRshake = 0.1f, CriUDshake = 0.3f, CrishakeTime = 0.05f, CrishakeScale = 1;
}
