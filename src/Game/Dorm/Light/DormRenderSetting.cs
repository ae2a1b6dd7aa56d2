namespace Kelto.DormScene;

/// <summary>
/// The light of the rooms by day and by night. It begins as it is where the player is. At night what is far from the viewer lies in the dark, and what
/// shines is seen to shine.
/// </summary>
public sealed class DormRenderSetting : MonoInstance<DormRenderSetting>
{
    const int FirstHour = 6, LastHour = 18;

    [Authored] public SceneObject day = null!, night = null!;
    [Authored] public Atmosphere nightAir = null!;

    /// <summary>From which distance to which it grows dark at night, in closed rooms and in those that are open to the garden.</summary>
    [Authored] public Vector2 inDoorEdges, outDoorEdges;

    /// <summary>From how far the room is seen for which that is told.</summary>
    [Authored] public float viewDistance = 1;

    /// <summary>How strongly bright things bloom, and from which brightness on.</summary>
    [Authored] public Vector2 dayBloom, nightBloom;

    Vector2 edges;

    public bool nightSwitch { get; private set; }

    /// <summary>Whether the walls are closed.</summary>
    public bool isInDoor { get; private set; } = true;

    public void ChangeTime(bool setNight)
    {
        (nightSwitch, day.ActiveSelf, night.ActiveSelf) = (setNight, !setNight, setNight);
        SetEmitBloom(setNight);
        foreach (var thing in Scenes.FindAll<TimeOfDay>()) thing.Show(setNight);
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

    /// <summary>Whoever steps back still sees as much; whoever comes near sees the room as bright as before.</summary>
    protected override void OnLateUpdate()
    {
        var wanted = (isInDoor ? inDoorEdges : outDoorEdges) * MathF.Max(1, Camera.Main!.Transform.Position.Length() / viewDistance);
        if (!nightSwitch || wanted == edges) return;
        edges = wanted;
        nightAir.Fog = nightAir.Fog with { X = edges.X, Y = edges.Y };
        nightAir.Apply();
    }
}
