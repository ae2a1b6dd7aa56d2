namespace Kelto.DormScene;

// How she minds the others: her eyes go to whoever is near, and she greets whom she has not met for a while.
public sealed partial class DormCharacter
{
    const float Forgets = 100;

    /// <summary>So near, and so far to the side, she notices others; and so far she turns her head.</summary>
    const float Notices = 3, Sees = 100, TurnsHead = 55, LiftsHead = 20;

    const float HeadPace = 5;

    /// <summary>From her neck to over her hair.</summary>
    const float Headroom = 0.6f;

    /// <summary>Each temperament has its own.</summary>
    const string Greeting = "StandShow03";

    readonly Dictionary<DormCharacter, float> meetings = [];
    Glide gaze;
    Transform? watched;
    float watchesUntil;
    (DormCharacter? By, float AnswersAt) greeting;

    /// <summary>Who has greeted her and waits for an answer.</summary>
    public DormCharacter? GreetedBy => greeting.By.OrNull();

    /// <summary>Whether they have not met for a while.</summary>
    public bool IsNewTo(DormCharacter other) => Clock.Time - meetings.GetValueOrDefault(other, float.MinValue) > Forgets;

    /// <summary>Follows something with her eyes for so many seconds, as far as her neck allows; null is a look straight ahead.</summary>
    public void LookAt(Transform? target, float seconds) => (watched, watchesUntil) = (target, Clock.Time + seconds);

    /// <summary>Whether she has to answer, or somebody new comes by.</summary>
    public bool WantsToGreet()
    {
        if (GreetedBy is not null) return Clock.Time > greeting.AnswersAt;
        if (FindNear(1.5f, other => other.CurrentAIStateID == DormAIStateID.Move && IsNewTo(other)) is not { } comes) return false;
        greeting = (comes, 0);
        return true;
    }

    /// <summary>Tells the other that she was greeted. She answers as soon as she has noticed, unless this was an answer.</summary>
    /// <returns>How long it takes.</returns>
    public float Greet(DormCharacter other)
    {
        var isAnswer = !IsNewTo(other);
        greeting = default;
        meetings[other] = other.meetings[this] = Clock.Time;
        other.LookAt(CharacterHead, 3);
        if (!isAnswer) other.greeting = (this, Clock.Time + 1);
        return Greet(other.CharacterHead);
    }

    /// <summary>Greets whoever looks out of there: the player behind the camera.</summary>
    /// <returns>How long it takes.</returns>
    public float Greet(Transform eyes)
    {
        LookAt(eyes, 3);
        PlayAnimation(Greeting, playForce: true);
        return Model.Animator!.LengthOf(Greeting);
    }

    protected override void OnLateUpdate()
    {
        if (Clock.Time > watchesUntil) LookAt(Chance.Between(0, 3) == 0 ? null : FindNear(Notices, static _ => true)?.CharacterHead, Chance.Between(2f, 6f));
        var goal = Vector4.Zero;
        if (watched != null && watched.Object.ActiveInHierarchy && CharacterNeck.Up.Y > 0.6f)
        {
            var (yaw, pitch) = Bearing(watched.Position);
            if (MathF.Abs(yaw) < Sees) goal = new Vector4(Math.Clamp(yaw, -TurnsHead, TurnsHead), Math.Clamp(pitch, -LiftsHead, LiftsHead), 0, 0);
        }
        gaze.Step(goal, HeadPace, Clock.Delta);
        // The animation has just posed it anew.
        CharacterHead.Rotation = Angles.About(Vector3.UnitY, gaze.Value.X) * Angles.About(Transform.Right, gaze.Value.Y) * CharacterHead.Rotation;
        UponHeadUI.Position = CharacterHead.Position + Vector3.UnitY * Headroom;
    }

    /// <summary>How far to the right and how far down from straight ahead, in degrees.</summary>
    (float Yaw, float Pitch) Bearing(Vector3 point)
    {
        var way = Vector3.Transform(point - CharacterHead.Position, Quaternion.Conjugate(Transform.Rotation));
        return (MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, -MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * 180 / MathF.PI);
    }

    DormCharacter? FindNear(float distance, Predicate<DormCharacter> fits)
        => Core.GetSystem<InteractSystem>()!.GetOthers(this).FindAll(other => Vector3.Distance(other.Transform.Position, Transform.Position) < distance && fits(other))
            .MinBy(other => Vector3.DistanceSquared(other.Transform.Position, Transform.Position));
}
