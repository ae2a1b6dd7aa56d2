using Kelto.DormScene.Items;

namespace Kelto.DormScene;

// Position and animations of the character.
public sealed partial class DormCharacter
{
    const float TurnDegreesPerSecond = 240;

    (Vector3 From, Vector3 To, Quaternion Before, Quaternion After, float Seconds, float Gone) moving;

    /// <summary>Name of the last animation that was started.</summary>
    public string Movement { get; private set; } = "Idle";

    public CharacterModel Model { get; private set; } = null!;

    public Transform CharacterHip => Bone("Root/Hips");

    public Transform CharacterNeck => Bone("Root/Hips/Waist/Chest/Neck");

    public Transform CharacterHead => Bone("Root/Hips/Waist/Chest/Neck/Head");

    /// <summary>Position above the head for bubbles and icons. It is correct for a lying character, too.</summary>
    public Transform UponHeadUI { get; private set; } = null!;

    /// <summary>Height of the neck above the feet, in world units.</summary>
    public float CharacterNeckToFoot => CharacterNeck.Position.Y - Transform.Position.Y;

    /// <summary>True while the character is moving to the position that was set by <see cref="SetTransform"/>.</summary>
    public bool IsMoving => moving.Gone < moving.Seconds;

    /// <summary>True if the character wears its bathrobe for the current animation.</summary>
    public bool IsInRobe => GetSetting<InRobe>() is not null;

    /// <summary>Plays an animation. An animation that does not loop is followed by "Idle".</summary>
    /// <param name="playForce">True to restart the animation if it is already playing.</param>
    public void PlayAnimation(string trigger, bool playForce = false)
    {
        if (trigger == "" || trigger == Movement && !playForce) return;
        Model.Animator!.ResetTrigger(Movement);
        Model.Animator.SetTrigger(Movement = trigger);
    }

    /// <summary>Continues the current animation at a random time, so that it does not seem to have just started.</summary>
    public void StartInPose() => Model.Animator!.Play(Movement, Chance.Between(0f, 1f));

    public bool IsPlayingAnimation(string name) => Model.IsPlayingAnimation(name);

    /// <summary>Returns the number of animations whose names contain a text.</summary>
    public int FindSeriesAnimStateCount(string text) => Model.Animator!.Controller!.Clips.Count(clip => clip.Name.Contains(text));

    /// <summary>Returns how long the character repeats its current animation on furniture, in seconds.</summary>
    /// <param name="leaves">True if the character gets up afterwards.</param>
    public float GetCurrentAnimStateSetting(out bool leaves)
    {
        var setting = GetSetting<InteractTimeSetting>();
        leaves = setting?.leaveAfterAnim ?? false;
        return Model.Animator!.GetLength(Movement) * (setting is null ? 1 : Chance.Between(setting.interactCountMin, setting.interactCountMax + 1));
    }

    T? GetSetting<T>() where T : StateBehaviour => Model.Animator!.Controller!.Layers[0].Find(Movement)?.Behaviours.OfType<T>().FirstOrDefault();

    /// <summary>Moves the character to a position.</summary>
    /// <param name="forward">Direction in which the character looks at the end of the movement.</param>
    /// <param name="seconds">Duration of the movement, in seconds; 0 to move at once.</param>
    public void SetTransform(Vector3 position, Vector3 forward, float seconds = 0)
    {
        moving = (Transform.Position, position, Transform.Rotation, Angles.LookRotation(forward with { Y = 0 }), seconds, 0);
        if (seconds > 0) return;
        (Transform.Position, Transform.Rotation) = (moving.To, moving.After);
        FollowHead();
    }

    /// <summary>Turns the character on the spot, with an animation.</summary>
    public void TurnTo(Vector3 direction)
    {
        var degrees = Angles.AngleBetween(Transform.Forward, direction with { Y = 0 });
        if (degrees < 15) return;
        SetTransform(Transform.Position, direction, MathF.Max(0.3f, degrees / TurnDegreesPerSecond));
        PlayAnimation(Vector3.Cross(Transform.Forward, direction).Y > 0 ? "Turn02" : "Turn01", playForce: true);
    }

    /// <summary>Moves the character forward for one frame, and turns it into the direction of movement.</summary>
    public void SimpleMove(Vector3 direction)
    {
        var angle = Angles.AngleBetween(Transform.Forward, direction);
        if (angle > 0.1f)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.LookRotation(direction), MathF.Min(1, TurnDegreesPerSecond * Clock.Delta / angle));
        Transform.Position += direction * AIData.MOVE_SPEED * Clock.Delta;
    }

    /// <summary>Moves the character to a free position if there is furniture at its position.</summary>
    public void MoveToFreePosition()
    {
        if (!Core.GetSystem<PathFindingSystem>()!.IsFree(Transform.Position))
            SetTransform(Core.GetSystem<InteractSystem>()!.GetNearestPosition(this, Transform.Position), Transform.Forward, 0.4f);
    }

    protected override void OnDisabled()
    {
        if (IsMoving) (Transform.Position, Transform.Rotation, moving.Seconds) = (moving.To, moving.After, 0);
    }

    void UpdateMoving()
    {
        if (!IsMoving) return;
        moving.Gone = MathF.Min(moving.Gone + Clock.Delta, moving.Seconds);
        var progress = Ease.InOutQuad.At(moving.Gone / moving.Seconds);
        (Transform.Position, Transform.Rotation) = (Vector3.Lerp(moving.From, moving.To, progress), Quaternion.Slerp(moving.Before, moving.After, progress));
    }

    Transform Bone(string path) => Object.Child(path)!.Transform;
}
