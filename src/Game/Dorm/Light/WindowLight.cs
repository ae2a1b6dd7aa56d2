namespace Kelto.DormScene;

/// <summary>Shows the light of a window as a patch on the floor and a beam in the air. The higher the window, the farther the patch is from the wall.</summary>
public sealed class WindowLight : Component
{
    /// <summary>Distance between the wall and the patch of light on the floor, for a window at floor height, in world units.</summary>
    const float MinDistance = 0.5f;

    /// <summary>
    /// Additional distance between the wall and the patch of light on the floor for each world unit that the window is higher, in world units.
    /// </summary>
    const float DistancePerHeight = 1.5f;

    /// <summary>Height of the patch of light above the floor, in world units. It must be above the carpets.</summary>
    const float PatchHeight = 0.045f;

    /// <summary>Maximum height of a window that shows light, in world units. Higher windows belong to furniture previews, which have no floor.</summary>
    const float MaxWindowHeight = 5;

    /// <summary>Opacity of the beam of light in the air, as a fraction of the opacity of the patch of light on the floor.</summary>
    const float BeamOpacity = 0.65f;

    [Authored] public SpriteRenderer patch = null!, beam = null!;
    [Authored] public Color day, night;

    protected override void OnLateUpdate()
    {
        var (window, inward) = (Transform.Position, Transform.Forward with { Y = 0 });
        var room = DormRenderSetting.GetInstance();
        patch.Object.ActiveSelf = beam.Object.ActiveSelf = room.Exists() && MathF.Abs(window.Y) < MaxWindowHeight;
        if (!room.Exists()) return;
        patch.Color = room.nightSwitch ? night : day;
        beam.Color = patch.Color with { A = patch.Color.A * BeamOpacity };
        var distance = MinDistance + DistancePerHeight * window.Y;
        patch.Transform.Position = window with { Y = PatchHeight } + inward * distance;
        patch.Transform.Rotation = GetRotation(90);
        beam.Transform.Position = Vector3.Lerp(window, patch.Transform.Position, 0.5f);
        beam.Transform.Rotation = GetRotation(float.RadiansToDegrees(MathF.Atan2(distance, window.Y)));

        Quaternion GetRotation(float degrees) => Angles.LookRotation(-inward) * Angles.ToRotation(new Vector3(degrees, 0, 0));
    }
}
