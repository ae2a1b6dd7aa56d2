namespace Kelto.DormScene;

/// <summary>Settings of the dormitory camera, with different values for narrow screens. The component belongs to the camera object.</summary>
public sealed class DormCameraData : Component
{
    /// <summary>Aspect ratio (width / height) up to which the settings for narrow screens apply: 4:3.</summary>
    const float Narrow = 1.33f;

    /// <summary>Aspect ratio from which the settings for wide screens apply: 16:9. Between 4:3 and 16:9, the settings are interpolated.</summary>
    const float Wide = 1.78f;

    /// <summary>Field of view of the widest view, in degrees.</summary>
    [Authored] public float maxFov = 38;

    /// <summary>Field of view of the closest view, in degrees.</summary>
    [Authored] public float minFov = 20;

    /// <summary>Field of view of the widest view in the furniture editor, in degrees.</summary>
    [Authored] public float deployFov = 43;

    /// <summary>
    /// With a higher value, the player can drag the widest view farther to the side. It is in degrees, because it is added to the range of the field of view.
    /// </summary>
    [Authored] public float maxFovOffset = 20;

    /// <summary>Maximum sideways offset of the closest view, in world units.</summary>
    [Authored] public float maxX = 5.5f;

    /// <summary>Maximum and minimum height of the view when it is zoomed in completely, in world units. <see cref="oriY"/> is the initial height.</summary>
    [Authored] public float maxY = 7, minY;

    /// <summary>Initial height of the view, in world units.</summary>
    [Authored] public float oriY = 4;

    /// <summary>
    /// Speed at which the view scrolls while the player holds a character at the screen edge, in units of 4 world units per second: 0.5 means 2 world units per
    /// second.
    /// </summary>
    [Authored] public float moveSpeed = 0.5f;

    /// <summary>Change of the field of view for each step of the mouse wheel, in degrees.</summary>
    [Authored] public float zoomSpeed = 2;

    /// <summary>Camera positions: three for the normal view of the room, then three for the furniture editor.</summary>
    [Authored] public SceneObject[] camPos = [];

    /// <summary>True if dragging moves the camera along the axes of its current rotation. False to use the rotation of the selected camera position.</summary>
    [Authored] public bool RotateMode;

    /// <summary>Close view of a character: distance between the camera and the character, in world units.</summary>
    [Authored] public float focusOnDistance = 6;

    /// <summary>Close view of a character: angle at which the camera looks down, in degrees.</summary>
    [Authored] public float focusOnAngle = 5;

    /// <summary>Close view of a character: offset of the camera toward the character's left, in world units.</summary>
    [Authored] public float focusOnAside;

    /// <summary>Close view of a character: field of view, in degrees.</summary>
    [Authored] public float focusOnFOV = 10;

    /// <summary>Rotation of the close view toward the middle of the room, in degrees for each world unit between the character and the middle.</summary>
    [Authored] public float focusOnTurn;

    /// <summary>
    /// Values for a 4:3 screen. On a 16:9 screen, the settings with the same names without "narrow" apply. For aspect ratios in between, the values are
    /// interpolated.
    /// </summary>
    [Authored] public float narrowMaxFov = 56, narrowMinFov = 32, narrowDeployFov = 56, narrowMaxX = 6.2f, narrowFocusOnFOV = 13;
    [Authored] public Vector3 narrowPosition = new(0, 2, -4.9f);

    /// <summary>0 on a 4:3 screen, 1 on a 16:9 or wider screen.</summary>
    public float AdaptRatio { get; private set; }

    /// <summary>Calculates <see cref="AdaptRatio"/> from the current screen size.</summary>
    public void Init() => AdaptRatio = (Math.Clamp(Screen.Size.X / Screen.Size.Y, Narrow, Wide) - Narrow) / (Wide - Narrow);

    public float Adapt(float target, float AdaptTo) => float.Lerp(AdaptTo, target, AdaptRatio);

    public Vector3 Adapt(Vector3 target, Vector3 AdaptTo) => Vector3.Lerp(AdaptTo, target, AdaptRatio);
}
