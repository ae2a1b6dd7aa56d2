namespace Kelto.DormScene;

// How she minds the others: her eyes go to whoever is near, and she greets whom she has not met for a while.
public sealed partial class DormCharacter
{
    const float Forgets = 100;

    /// <summary>So near she notices others.</summary>
    const float Notices = 3;

    /// <summary>From her neck to over her hair.</summary>
    const float Headroom = 0.6f;

    /// <summary>Each temperament has its own.</summary>
    const string Greeting = "StandShow03", GreetingFromSeat = "SitHello";

    /// <summary>Four can stand round her for a talk, and make a ring of five with her, each a step from the next. So far to her side and before her that is.</summary>
    static readonly Vector2[] chatPositions = [new(0.81f, 0.59f), new(-0.81f, 0.59f), new(0.62f, 1.5f), new(-0.62f, 1.5f)];

    readonly Dictionary<DormCharacter, float> meetings = [];
    Gaze? gaze;
    Transform? watched;
    float watchesUntil;
    (DormCharacter? By, float AnswersAt) greeting;
    (DormCharacter? Host, int Place) visit;

    /// <summary>Who has greeted her and waits for an answer.</summary>
    public DormCharacter? GreetedBy => greeting.By.OrNull();

    /// <summary>Whose company she has sought, or is on her way to.</summary>
    public DormCharacter? Host => visit.Host.OrNull();

    IEnumerable<DormCharacter> Guests => Core.GetSystem<InteractSystem>()!.GetOthers(this).Where(other => other.Host == this);

    public bool HasGuests => Guests.Any();

    /// <summary>Whether they have not met for a while.</summary>
    public bool IsNewTo(DormCharacter other) => Clock.Time - meetings.GetValueOrDefault(other, float.MinValue) > Forgets;

    /// <summary>Follows something with her eyes for so many seconds, as far as her neck allows; null is a look straight ahead.</summary>
    public void LookAt(Transform? target, float seconds) => (watched, watchesUntil) = (target, Clock.Time + seconds);

    /// <summary>Turns to somebody with whom she talks: all of her if she stands, else her head alone.</summary>
    public void Face(DormCharacter other, float seconds)
    {
        if (CurrentAIStateID == DormAIStateID.Idle && !IsSettling) TurnTo(WayToSee(other));
        LookAt(other.CharacterHead, seconds);
    }

    /// <summary>Lets her hands go along with what is said, if she stands there at ease: "Tell" or "Laugh".</summary>
    public void Gesture(string movement)
    {
        if (IsPlayingAnimation("Idle") && !IsSettling) PlayAnimation(movement, playForce: true);
    }

    /// <summary>Whether she has to answer, or somebody new comes by.</summary>
    public bool WantsToGreet()
    {
        if (GreetedBy is not null) return Clock.Time > greeting.AnswersAt;
        if (FindNear(1.5f, other => other.CurrentAIStateID == DormAIStateID.Move && IsNewTo(other)) is not { } comes) return false;
        greeting = (comes, 0);
        return true;
    }

    /// <summary>Keeps a place round somebody for her, the nearest that is free, until <see cref="LeaveChat"/>; null where there is none.</summary>
    public Vector3? GetChatPosition(DormCharacter host)
    {
        var room = Core.GetSystem<InteractSystem>()!;
        var taken = host.Guests.Select(static guest => guest.visit.Place).ToList();
        var free = chatPositions.Index().Where(place => !taken.Contains(place.Index))
            .Select(place => (place.Index, Spot: host.Transform.Position + host.Transform.Right * place.Item.X + host.Transform.Forward * place.Item.Y))
            .Where(place => IsGood(place.Spot)).ToList();
        if (free.Count == 0) return null;
        var (index, spot) = free.MinBy(place => Vector3.DistanceSquared(place.Spot, Transform.Position));
        visit = (host, index);
        return spot;

        bool IsGood(Vector3 spot) => room.IsFreeFor(this, spot) && !room.IsInLine(this, spot) && !room.IsInTheWay(spot) && InteractSystem.IsSeen(spot);
    }

    public void LeaveChat() => visit = default;

    /// <summary>Where she turns to see somebody: aside at most, and her head does the rest, so that the player sees her face.</summary>
    public Vector3 WayToSee(DormCharacter other)
    {
        var way = other.Transform.Position - Transform.Position;
        return new Vector3(way.X, 0, MathF.Min(way.Z, -0.2f));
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
        var greeting = Movement.StartsWith("Sit") ? GreetingFromSeat : Greeting;
        LookAt(eyes, 3);
        PlayAnimation(greeting, playForce: true);
        return Model.Animator!.GetLength(greeting);
    }

    protected override void OnLateUpdate()
    {
        if (Clock.Time > watchesUntil)
            LookAt(Chance.Between(0, 3) > 0 ? Camera.Main!.Transform : FindNear(Notices, static _ => true)?.CharacterHead, Chance.Between(2f, 6f));
        var isSeen = watched != null && watched.Object.ActiveInHierarchy && CharacterNeck.Up.Y > 0.6f;
        gaze ??= new Gaze(Transform, CharacterHead);
        if (isSeen && CurrentAIStateID != DormAIStateID.Present) gaze.FollowFacingPlayer(watched!.Position);
        else gaze.Follow(isSeen ? watched!.Position : null);
        FollowHead();
    }

    void FollowHead() => UponHeadUI.Position = CharacterHead.Position + Vector3.UnitY * Headroom;

    DormCharacter? FindNear(float distance, Predicate<DormCharacter> fits)
        => Core.GetSystem<InteractSystem>()!.GetOthers(this).FindAll(other => Vector3.Distance(other.Transform.Position, Transform.Position) < distance && fits(other))
            .MinBy(other => Vector3.DistanceSquared(other.Transform.Position, Transform.Position));
}
