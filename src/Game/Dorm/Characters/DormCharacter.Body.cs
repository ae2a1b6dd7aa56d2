using Kelto.DormScene.Items;

namespace Kelto.DormScene;

// What her states move of her.
public sealed partial class DormCharacter
{
    const float TurnDegreesPerSecond = 240;

    (Vector3 From, Vector3 To, Quaternion Before, Quaternion After, float Seconds, float Gone) way;

    /// <summary>What she was last led into.</summary>
    public string Movement { get; private set; } = "Idle";

    public CharacterModel Model { get; private set; } = null!;

    public Transform CharacterHip => Bone("Root/Hips");

    public Transform CharacterNeck => Bone("Root/Hips/Waist/Chest/Neck");

    public Transform CharacterHead => Bone("Root/Hips/Waist/Chest/Neck/Head");

    /// <summary>Over her head, for bubbles and signs, also when she lies.</summary>
    public Transform UponHeadUI { get; private set; } = null!;

    /// <summary>How high her neck is above her feet.</summary>
    public float CharacterNeckToFoot => CharacterNeck.Position.Y - Transform.Position.Y;

    /// <summary>Whether she is still on her way to where <see cref="SetTransform"/> has put her.</summary>
    public bool IsSettling => way.Gone < way.Seconds;

    /// <summary>Whether she wears her bathrobe for what she is at, in a tub or in bed.</summary>
    public bool IsInRobe => FindSetting<InRobe>() is not null;

    /// <summary>Leads her into a movement, unless she is in it. Those that do not loop lead back to "Idle" by themselves.</summary>
    public void PlayAnimation(string trigger, bool playForce = false)
    {
        if (trigger == "" || trigger == Movement && !playForce) return;
        Model.Animator!.ResetTrigger(Movement);
        Model.Animator.SetTrigger(Movement = trigger);
    }

    /// <summary>She has been at it for a while, instead of just beginning.</summary>
    public void BeInPose() => Model.Animator!.Play(Movement, Chance.Between(0f, 1f));

    public bool IsPlayingAnimation(string name) => Model.IsPlayingAnimation(name);

    /// <summary>How many movements of a kind she knows.</summary>
    public int FindSeriesAnimStateCount(string kind) => Model.Animator!.Controller!.Clips.Count(clip => clip.Name.Contains(kind));

    /// <summary>How long she stays at what she does on the furniture, and whether she gets up afterwards.</summary>
    public float GetCurrentAnimStateSetting(out bool leaves)
    {
        var setting = FindSetting<InteractTimeSetting>();
        leaves = setting?.leaveAfterAnim ?? false;
        return Model.Animator!.GetLength(Movement) * (setting is null ? 1 : Chance.Between(setting.interactCountMin, setting.interactCountMax + 1));
    }

    T? FindSetting<T>() where T : StateBehaviour => Model.Animator!.Controller!.Layers[0].Find(Movement)?.Behaviours.OfType<T>().FirstOrDefault();

    /// <summary>Puts her somewhere. With seconds, she steps or slips there.</summary>
    public void SetTransform(Vector3 position, Vector3 forward, float seconds = 0)
    {
        way = (Transform.Position, position, Transform.Rotation, Angles.Looking(forward with { Y = 0 }), seconds, 0);
        if (seconds > 0) return;
        (Transform.Position, Transform.Rotation) = (way.To, way.After);
        FollowHead();
    }

    /// <summary>Turns her on the spot, with the steps that it takes.</summary>
    public void TurnTo(Vector3 direction)
    {
        var degrees = Angles.Measure(Transform.Forward, direction with { Y = 0 });
        if (degrees < 15) return;
        SetTransform(Transform.Position, direction, MathF.Max(0.3f, degrees / TurnDegreesPerSecond));
        PlayAnimation(Vector3.Cross(Transform.Forward, direction).Y > 0 ? "Turn02" : "Turn01", playForce: true);
    }

    /// <summary>Goes on for a frame, and turns on the way to where she goes.</summary>
    public void SimpleMove(Vector3 direction)
    {
        var turn = Angles.Measure(Transform.Forward, direction);
        if (turn > 0.1f)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Looking(direction), MathF.Min(1, TurnDegreesPerSecond * Clock.Delta / turn));
        Transform.Position += direction * AIData.MOVE_SPEED * Clock.Delta;
    }

    /// <summary>Makes room where furniture has been put on her.</summary>
    public void StepAside()
    {
        if (!Core.GetSystem<PathFindingSystem>()!.IsFree(Transform.Position))
            SetTransform(Core.GetSystem<InteractSystem>()!.GetNearestPosition(this, Transform.Position), Transform.Forward, 0.4f);
    }

    protected override void OnDisabled()
    {
        if (IsSettling) (Transform.Position, Transform.Rotation, way.Seconds) = (way.To, way.After, 0);
    }

    void GoOnSettling()
    {
        if (!IsSettling) return;
        way.Gone = MathF.Min(way.Gone + Clock.Delta, way.Seconds);
        var share = Ease.InOutQuad.At(way.Gone / way.Seconds);
        (Transform.Position, Transform.Rotation) = (Vector3.Lerp(way.From, way.To, share), Quaternion.Slerp(way.Before, way.After, share));
    }

    Transform Bone(string path) => Object.Child(path)!.Transform;
}
