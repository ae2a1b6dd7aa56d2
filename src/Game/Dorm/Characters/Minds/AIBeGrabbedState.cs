using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>
/// The player is holding the character. It hangs from an umbrella, follows the pointer and swings. The cell below it shows where it would land.
/// </summary>
public sealed class AIBeGrabbedState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>Height of the feet above the floor, in world units.</summary>
    const float grabHeight = 1;

    /// <summary>Height of the hand at the umbrella above the feet, in world units.</summary>
    const float Grip = 1.9f;

    /// <summary>Minimum distance from the walls, so that the umbrella does not cut into them, in world units.</summary>
    const float FromWalls = 0.55f;

    /// <summary>Speed with which the character follows the pointer.</summary>
    const float Pace = 25;

    /// <summary>Rotation for a speed of one world unit per second, in degrees.</summary>
    const float Lean = 9;

    /// <summary>Maximum rotation, in degrees.</summary>
    const float MostLean = 28;

    /// <summary>Force that pulls the character back to its vertical position. The higher, the faster it swings.</summary>
    const float SwingForce = 70;

    /// <summary>Damping of the swing.</summary>
    const float SwingLoss = 7;

    Vector2 startOffset;
    Vector3 characterFallPos;
    Glide place;
    float swing, swingSpeed;

    static Camera Eye => Camera.Main!;

    /// <summary>Current or last position of the pointer, in pixels.</summary>
    static Vector2 Finger => Core.GetSystem<DormInputSystem>()!.clickPosition;

    public override bool DoBeforeEntering()
    {
        characterFallPos = dormCharacter.Transform.Position;
        var seen = Eye.WorldToScreen(characterFallPos);
        startOffset = new Vector2(seen.X, seen.Y) - Finger;
        place = new Glide { Value = new Vector4(characterFallPos, 0) };
        (swing, swingSpeed) = (0, 0);
        // A character that was still walking to a seat does not return to that seat.
        (aiData.returnFurniture, aiData.returnPointIndex) = dormCharacter.CurrentAIState is AIInteractState { IsOn: true } ? interactSystem.FindSeatOf(dormCharacter) : (null, -1);
        dormCharacter.PlayAnimation("Pick");
        AudioController.Instance?.PlaySE("pick_up").Forget();
        return true;
    }

    public override void Update()
    {
        characterFallPos = interactSystem.FindFloor(Eye.ScreenToRay(Finger + startOffset));
        Hang(interactSystem.RelocatePosition(characterFallPos, FromWalls) with { Y = grabHeight });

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

    /// <summary>Returns the position where the character would land.</summary>
    public override Vector3 GetStartPosition() => interactSystem.GetGridCenterWithWorldPos(characterFallPos);

    public override void FollowRoom()
    {
    }

    void Hang(Vector3 goal)
    {
        var before = place.Value.X;
        place.Step(new Vector4(goal, 0), Pace, Clock.Delta);
        var speed = Clock.Delta > 0 ? (place.Value.X - before) / Clock.Delta : 0;
        swingSpeed += ((Math.Clamp(speed * Lean, -MostLean, MostLean) - swing) * SwingForce - swingSpeed * SwingLoss) * MathF.Min(Clock.Delta, 0.05f);
        swing += swingSpeed * MathF.Min(Clock.Delta, 0.05f);

        var feet = new Vector3(place.Value.X, place.Value.Y, place.Value.Z);
        dormCharacter.SetTransform(feet, Tools.GetDirectionHorizon(feet, Eye.Transform.Position));
        dormCharacter.Transform.TurnAround(feet + Vector3.UnitY * Grip, Vector3.UnitZ, -swing);
    }
}
