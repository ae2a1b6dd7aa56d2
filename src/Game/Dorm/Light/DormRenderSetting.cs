namespace Kelto.DormScene;

/// <summary>
/// Lighting of the room by day and by night. When the dormitory opens, it matches the local time of the player. At night, distant objects are dark and light
/// sources glow.
/// </summary>
public sealed class DormRenderSetting : MonoInstance<DormRenderSetting>
{
    const int FirstHour = 6, LastHour = 18;

    [Authored] public SceneObject day = null!, night = null!;
    [Authored] public Atmosphere nightAir = null!;

    /// <summary>Distances from the camera where the darkness begins (X) and is complete (Y) at night, in a room with closed walls, in world units.</summary>
    [Authored] public Vector2 inDoorEdges;

    /// <summary>
    /// Distances from the camera where the darkness begins (X) and is complete (Y) at night, in a room that is open to the garden, in world units.
    /// </summary>
    [Authored] public Vector2 outDoorEdges;

    /// <summary>
    /// Distance between the camera and the room for which <see cref="inDoorEdges"/> and <see cref="outDoorEdges"/> are meant, in world units. If the camera is
    /// farther away, those distances are scaled up.
    /// </summary>
    [Authored] public float viewDistance = 1;

    /// <summary>Bloom by day: strength (X), and the brightness (0 to 1) from which objects glow (Y).</summary>
    [Authored] public Vector2 dayBloom;

    /// <summary>Bloom at night: strength (X), and the brightness (0 to 1) from which objects glow (Y).</summary>
    [Authored] public Vector2 nightBloom;

    Vector2 edges;

    public bool nightSwitch { get; private set; }

    /// <summary>True for a room with closed walls, false for one that is open to the garden.</summary>
    public bool isInDoor { get; private set; } = true;

    public void ChangeTime(bool setNight)
    {
        (nightSwitch, day.ActiveSelf, night.ActiveSelf) = (setNight, !setNight, setNight);
        SetEmitBloom(setNight);
        foreach (var element in Scenes.FindAll<TimeOfDay>()) element.Show(setNight);
    }

    public void SetEmitBloom(bool night)
    {
        if (Camera.Main?.Get<Grading>() is not { } finish) return;
        var bloom = night ? nightBloom : dayBloom;
        (finish.Bloom, finish.BloomFrom) = (bloom.X, bloom.Y);
    }

    public void SetIndoorNight() => isInDoor = true;

    public void SetOutdoorNight() => isInDoor = false;

    protected override void OnStarted() => ChangeTime(DateTime.Now.Hour is < FirstHour or > LastHour);

    /// <summary>If the camera is farther away, the darkness at night also begins farther away. This way, the room always has the same brightness.</summary>
    protected override void OnLateUpdate()
    {
        var newEdges = (isInDoor ? inDoorEdges : outDoorEdges) * MathF.Max(1, Camera.Main!.Transform.Position.Length() / viewDistance);
        if (!nightSwitch || newEdges == edges) return;
        edges = newEdges;
        nightAir.Fog = nightAir.Fog with { X = edges.X, Y = edges.Y };
        nightAir.Apply();
    }
}
