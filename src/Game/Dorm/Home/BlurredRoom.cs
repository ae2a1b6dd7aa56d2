namespace Kelto.DormScene;

/// <summary>Blurs the room behind a screen while the screen is open.</summary>
public sealed class BlurredRoom : Component
{
    static Grading? RoomGrading => Camera.Main?.Get<Grading>();

    protected override void OnEnabled() => RoomGrading?.IsSoft = true;

    protected override void OnDisabled() => RoomGrading?.IsSoft = false;
}
