/*
 * Holds the camera values authored for one arena and overwrites some of them when the component
 * starts. The limits of the depression angle, the sensitivities of manual control and the shake
 * values then come from the battle camera configuration, so authoring them per arena has no
 * lasting effect. The other fields keep what the arena sets. Code that reads an overwritten field
 * before OnStarted still gets the arena's value.
 */
namespace Kelto;

/// <summary>Camera settings of an arena: start position, limits and speeds. Angles are in degrees, lengths in world units.</summary>
public sealed class CameraData : Component
{
    [Authored] public Vector3 CameraParentStartPosition;
    [Authored] public Vector3 CameraStartRotation = new(40, -170, 0);
    /// <summary>
    /// OnStarted replaces both limits of this angle, although its summary mentions only manual
    /// control and shake.
    /// </summary>
    [Authored] public float DepressionAngleMin = 25;
    [Authored] public float DepressionAngleMax = 75;
    [Authored] public float LengthMin = 1;
    [Authored] public float LengthMax = 15;
    [Authored] public float LengthDefault = 12;
    [Authored] public float LengthLock = 5;
    [Authored] public float BossLengthMin = 5;
    [Authored] public float BossLengthMax = 25;
    [Authored] public bool IsAutoMovement = true;
    /// <summary>
    /// While the camera follows an attack, BattleCameraSystem multiplies this by 3.3, so the
    /// default of 3 gives 9.9.
    /// </summary>
    [Authored] public float AutoMovementSpeed = 3;
    [Authored] public float ScreenEdgeBuffer = 3;
    [Authored] public float ARCMovementSpeed = 3;
    [Authored] public float ARCEdgeBuffer = 10;
    [Authored] public float ARCDepressionAngle = 40;
    [Authored] public float FOVMin = 40;
    [Authored] public float FOVMax = 60;
    [Authored] public float AIFollowDistance = 9;
    [Authored] public float AIFollowDepressionAngle = 40;
    [Authored] public float PCMoveSpeed = 5;
    [Authored] public float PCRotateSpeed = 45;
    [Authored] public float PCZoomSpeed = 45;
    [Authored] public float ManualRotateSensitivity = 1;
    [Authored] public float ManualZoomSensitivity = 2;
    [Authored] public float ManualMoveSensitivity = 1;
    /// <summary>
    /// The first four shake values are for normal hits, the four with Cri for critical ones.
    /// </summary>
    [Authored] public float LRshake = 0.1f;
    [Authored] public float UDshake = 0.3f;
    [Authored] public float ShakeScale = 1;
    [Authored] public float ShakeTime = 0.05f;
    [Authored] public float CriLRShake = 0.1f;
    [Authored] public float CriUDShake = 0.3f;
    [Authored] public float CriShakeScale = 1;
    [Authored] public float CriShakeTime = 0.05f;

    /// <summary>Replaces the values for manual control and camera shake with the game's settings, which are the same for all arenas.</summary>
    protected override void OnStarted()
    {
        // The configuration must be loaded before this component starts, and its values are
        // copied, so later changes to it do not arrive here.
        var config = ConfigTools.BattleRouteConfig.BattleCameraConfig;
        ManualRotateSensitivity = config.manualRotateSpeed;
        ManualZoomSensitivity = config.manualZoomSpeed;
        ManualMoveSensitivity = config.manualMoveSpeed;
        (DepressionAngleMin, DepressionAngleMax) = (config.minAngle, config.maxAngle);
        (LRshake, UDshake, ShakeTime, ShakeScale) = (config.LRshake, config.UDshake, config.shakeTime, config.shakeScale);
        (CriLRShake, CriUDShake, CriShakeTime, CriShakeScale) = (config.CriLRshake, config.CriUDshake, config.CrishakeTime, config.CrishakeScale);
    }
}
