namespace Kelto.DormScene;

/// <summary>How the view of the rooms can be moved. It stands on the camera, and knows what narrow screens need.</summary>
public sealed class DormCameraData : Component
{
    const float Narrow = 1.33f, Wide = 1.78f;

    /// <summary>The farthest view, the nearest, and the farthest while the room is furnished, in degrees.</summary>
    [Authored] public float maxFov = 38, minFov = 20, deployFov = 43;

    /// <summary>The larger, the farther the view can go sideways before it comes nearer.</summary>
    [Authored] public float maxFovOffset = 20;

    /// <summary>How far the nearest view can go to either side, and between which heights.</summary>
    [Authored] public float maxX = 5.5f, maxY = 7, minY;

    /// <summary>The height of the first place.</summary>
    [Authored] public float oriY = 4;

    /// <summary>Units in a second, for whoever is carried to the edge of the screen; degrees for a notch of the wheel.</summary>
    [Authored] public float moveSpeed = 0.5f, zoomSpeed = 2;

    /// <summary>Three places from which the room is seen at home, then three for furnishing it.</summary>
    [Authored] public SceneObject[] camPos = [];

    /// <summary>The room turns before the view, instead of the view before the room.</summary>
    [Authored] public bool RotateMode;

    /// <summary>How somebody is seen from near by: from how far, from how many degrees above her eyes, from how far to her left, and how wide.</summary>
    [Authored] public float focusOnDistance = 6, focusOnAngle = 5, focusOnAside, focusOnFOV = 10;

    /// <summary>By how many degrees the view of her turns toward the middle of the room for each unit that she stands aside of it.</summary>
    [Authored] public float focusOnTurn;

    /// <summary>What a screen of 4:3 has in place of the same above; those between are in between.</summary>
    [Authored] public float narrowMaxFov = 56, narrowMinFov = 32, narrowDeployFov = 56, narrowMaxX = 6.2f, narrowFocusOnFOV = 13;
    [Authored] public Vector3 narrowPlace = new(0, 2, -4.9f);

    /// <summary>0 on a screen of 4:3, 1 on one of 16:9 or wider.</summary>
    public float AdaptRatio { get; private set; }

    /// <summary>Takes note of the shape of the screen.</summary>
    public void Init() => AdaptRatio = (Math.Clamp(Screen.Size.X / Screen.Size.Y, Narrow, Wide) - Narrow) / (Wide - Narrow);

    public float Adapt(float target, float AdaptTo) => float.Lerp(AdaptTo, target, AdaptRatio);

    public Vector3 Adapt(Vector3 target, Vector3 AdaptTo) => Vector3.Lerp(AdaptTo, target, AdaptRatio);
}
