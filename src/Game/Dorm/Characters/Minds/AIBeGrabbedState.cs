using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>Is carried through the room: she hangs from an umbrella, trails behind the finger and swings. Whatever is right below her is where she would be put down.</summary>
public sealed class AIBeGrabbedState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>How high above the floor her feet are, and her hand above her feet.</summary>
    const float grabHeight = 1, Grip = 1.9f;

    /// <summary>So far from the walls nothing of her umbrella is in them.</summary>
    const float FromWalls = 0.55f;

    /// <summary>She follows as fast as that, and swings by so many degrees for each unit in a second; how strongly she is drawn back, and what is left of it.</summary>
    const float Pace = 25, Lean = 9, MostLean = 28, SwingForce = 70, SwingLoss = 7;

    Vector2 startOffset;
    Vector3 characterFallPos;
    Glide place;
    float swing, swingSpeed;

    static Camera Eye => Camera.Main!;

    /// <summary>Where the finger is, or was last.</summary>
    static Vector2 Finger => Core.GetSystem<DormInputSystem>()!.clickPosition;

    public override bool DoBeforeEntering()
    {
        characterFallPos = dormCharacter.Transform.Position;
        var seen = Eye.WorldToScreen(characterFallPos);
        startOffset = new Vector2(seen.X, seen.Y) - Finger;
        place = new Glide { Value = new Vector4(characterFallPos, 0) };
        (swing, swingSpeed) = (0, 0);
        // Whoever was only on her way to a seat has not reached it.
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

    /// <summary>Where she would be put down.</summary>
    public override Vector3 GetStartPosition() => interactSystem.GetGridCenterWithWorldPos(characterFallPos);

    /// <summary>She is in the air.</summary>
    public override void FollowRoom()
    {
    }

    void Hang(Vector3 goal)
    {
        var before = place.Value.X;
        place.Advance(new Vector4(goal, 0), Pace, Clock.Delta);
        var speed = Clock.Delta > 0 ? (place.Value.X - before) / Clock.Delta : 0;
        swingSpeed += ((Math.Clamp(speed * Lean, -MostLean, MostLean) - swing) * SwingForce - swingSpeed * SwingLoss) * MathF.Min(Clock.Delta, 0.05f);
        swing += swingSpeed * MathF.Min(Clock.Delta, 0.05f);

        var feet = new Vector3(place.Value.X, place.Value.Y, place.Value.Z);
        dormCharacter.SetTransform(feet, Tools.GetDirectionHorizon(feet, Eye.Transform.Position));
        dormCharacter.Transform.TurnAround(feet + Vector3.UnitY * Grip, Vector3.UnitZ, -swing);
    }
}
