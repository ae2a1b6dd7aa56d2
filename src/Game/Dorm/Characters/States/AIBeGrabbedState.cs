using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>
/// The player is holding the character. It hangs from an umbrella, follows the pointer and swings. The cell below it shows where it would land.
/// </summary>
public sealed class AIBeGrabbedState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>Height of the feet above the floor, in world units.</summary>
    const float grabHeight = 1;

    /// <summary>Distance from the feet up to the hand that holds the umbrella, in world units.</summary>
    const float GripHeight = 1.9f;

    /// <summary>Minimum distance from the walls, so that the umbrella does not cut into them, in world units.</summary>
    const float WallDistance = 0.55f;

    /// <summary>Speed factor for the movement toward the pointer. With a higher value, the character follows the pointer more closely.</summary>
    const float FollowSpeed = 25;

    /// <summary>Rotation of the hanging character at a speed of one world unit per second, in degrees.</summary>
    const float DegreesPerSpeed = 9;

    /// <summary>Maximum rotation of the hanging character, in degrees.</summary>
    const float MaxRotation = 28;

    /// <summary>Force that pulls the character back to its vertical position. The higher, the faster it swings.</summary>
    const float SwingForce = 70;

    /// <summary>Damping of the swing. With a higher value, the character stops swinging sooner.</summary>
    const float SwingDamping = 7;

    Vector2 startOffset;
    Vector3 characterFallPos;
    DampedValue glidingPosition;
    float swing, swingSpeed;

    static Camera Eye => Camera.Main!;

    /// <summary>Current or last position of the pointer, in pixels.</summary>
    static Vector2 Pointer => Core.GetSystem<DormInputSystem>()!.clickPosition;

    public override bool DoBeforeEntering()
    {
        characterFallPos = dormCharacter.Transform.Position;
        var pixel = Eye.WorldToScreen(characterFallPos);
        startOffset = new Vector2(pixel.X, pixel.Y) - Pointer;
        glidingPosition = new DampedValue { Value = new Vector4(characterFallPos, 0) };
        (swing, swingSpeed) = (0, 0);
        // Save the seat, so that the character can return to it. A character that was still walking to its seat does not return there.
        (aiData.returnFurniture, aiData.returnPointIndex) = dormCharacter.CurrentAIState is AIInteractState { IsUsing: true } ? interactSystem.FindSeat(dormCharacter) : (null, -1);
        dormCharacter.PlayAnimation("Pick");
        AudioController.Instance?.PlaySE("pick_up").Forget();
        return true;
    }

    public override void Update()
    {
        characterFallPos = interactSystem.FindFloorPoint(Eye.ScreenToRay(Pointer + startOffset));
        UpdateSwing(interactSystem.RelocatePosition(characterFallPos, WallDistance) with { Y = grabHeight });

        var below = interactSystem.GetSelectedFurniture(characterFallPos);
        (aiData.targetFurniture, aiData.targetPointIndex) = (below, below?.GetNonOccupiedInteractPoint(characterFallPos) ?? -1);
        var isSeat = interactSystem.CanSit(dormCharacter, aiData.targetFurniture, aiData.targetPointIndex);
        interactSystem.ShowGroundGrid(characterFallPos, isSeat ? below : null, isSeat || interactSystem.IsFreeFor(dormCharacter, GetStartPosition()));
    }

    public override void DoBeforeLeaving()
    {
        interactSystem.CloseAllGroundGrid();
        dormCharacter.SetTransform(dormCharacter.Transform.Position, dormCharacter.Transform.Forward);
    }

    /// <summary>Returns the position where the character would land if the player dropped it now.</summary>
    public override Vector3 GetStartPosition() => interactSystem.GetGridCenterWithWorldPos(characterFallPos);

    public override void OnRoomChanged()
    {
    }

    void UpdateSwing(Vector3 goal)
    {
        var oldX = glidingPosition.Value.X;
        glidingPosition.Advance(new Vector4(goal, 0), FollowSpeed, Clock.Delta);
        var speed = Clock.Delta > 0 ? (glidingPosition.Value.X - oldX) / Clock.Delta : 0;
        swingSpeed += ((Math.Clamp(speed * DegreesPerSpeed, -MaxRotation, MaxRotation) - swing) * SwingForce - swingSpeed * SwingDamping) * MathF.Min(Clock.Delta, 0.05f);
        swing += swingSpeed * MathF.Min(Clock.Delta, 0.05f);

        var feet = new Vector3(glidingPosition.Value.X, glidingPosition.Value.Y, glidingPosition.Value.Z);
        dormCharacter.SetTransform(feet, Tools.GetDirectionHorizon(feet, Eye.Transform.Position));
        dormCharacter.Transform.TurnAround(feet + Vector3.UnitY * GripHeight, Vector3.UnitZ, -swing);
    }
}
