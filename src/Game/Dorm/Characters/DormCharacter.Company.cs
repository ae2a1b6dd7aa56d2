namespace Kelto.DormScene;

// Reactions to other characters: it looks at those nearby, and greets those that it has not met for a while.
public sealed partial class DormCharacter
{
    const float GreetingInterval = 100;

    /// <summary>Maximum distance at which the character looks at other characters, in world units.</summary>
    const float LookDistance = 3;

    /// <summary>Distance from the neck to a point above the hair, in world units.</summary>
    const float BubbleHeight = 0.6f;

    /// <summary>Name of the greeting animation for a standing character. Each personality has its own version.</summary>
    const string Greeting = "StandShow03";

    /// <summary>Name of the greeting animation for a sitting character.</summary>
    const string GreetingFromSeat = "SitHello";

    /// <summary>Positions at which up to four characters stand around another one for a talk: X sideways and Y forward, in world units.</summary>
    static readonly Vector2[] chatPositions = [new(0.81f, 0.59f), new(-0.81f, 0.59f), new(0.62f, 1.5f), new(-0.62f, 1.5f)];

    readonly Dictionary<DormCharacter, float> meetings = [];
    Gaze? gaze;
    Transform? lookTarget;
    float lookEnd;
    (DormCharacter? By, float AnswersAt) greeting;
    (DormCharacter? Host, int Place) chat;

    /// <summary>Another character that has greeted this character and waits for an answer; null if there is none.</summary>
    public DormCharacter? GreetedBy => greeting.By.OrNull();

    /// <summary>The other character with which this character is talking, or to which it is walking for a talk; null if there is none.</summary>
    public DormCharacter? Host => chat.Host.OrNull();

    IEnumerable<DormCharacter> Guests => Core.GetSystem<InteractSystem>()!.GetOthers(this).Where(other => other.Host == this);

    public bool HasGuests => Guests.Any();

    /// <summary>Returns true if the two characters have not met in the last <see cref="GreetingInterval"/> seconds.</summary>
    public bool CanGreet(DormCharacter other) => Clock.Time - meetings.GetValueOrDefault(other, float.MinValue) > GreetingInterval;

    /// <summary>Looks at an object as far as the neck allows.</summary>
    /// <param name="target">Object to look at; null to look straight ahead.</param>
    /// <param name="seconds">Time for which the character looks there, in seconds.</param>
    public void LookAt(Transform? target, float seconds) => (lookTarget, lookEnd) = (target, Clock.Time + seconds);

    /// <summary>Turns toward the other character in a conversation. A sitting character only turns its head.</summary>
    public void Face(DormCharacter other, float seconds)
    {
        if (CurrentAIStateID == DormAIStateID.Idle && !IsMoving) TurnTo(GetVisibleDirection(other));
        LookAt(other.CharacterHead, seconds);
    }

    /// <summary>Plays a gesture during a conversation, if the character is standing without another animation.</summary>
    /// <param name="movement">"Tell" or "Laugh".</param>
    public void PlayGesture(string movement)
    {
        if (IsPlayingAnimation("Idle") && !IsMoving) PlayAnimation(movement, playForce: true);
    }

    /// <summary>Returns true if the character must answer a greeting, or if a character walks by that it has not met for a while.</summary>
    public bool WantsToGreet()
    {
        if (GreetedBy is not null) return Clock.Time > greeting.AnswersAt;
        if (FindNear(1.5f, other => other.CurrentAIStateID == DormAIStateID.Move && CanGreet(other)) is not { } approaching) return false;
        greeting = (approaching, 0);
        return true;
    }

    /// <summary>Reserves the nearest free position around another character for a talk, until <see cref="LeaveChat"/>. Returns null if there is none.</summary>
    public Vector3? GetChatPosition(DormCharacter host)
    {
        var room = Core.GetSystem<InteractSystem>()!;
        var takenPlaces = host.Guests.Select(static guest => guest.chat.Place).ToList();
        var freePlaces = chatPositions.Index().Where(place => !takenPlaces.Contains(place.Index))
            .Select(place => (place.Index, Spot: host.Transform.Position + host.Transform.Right * place.Item.X + host.Transform.Forward * place.Item.Y))
            .Where(place => IsGood(place.Spot)).ToList();
        if (freePlaces.Count == 0) return null;
        var (index, spot) = freePlaces.MinBy(place => Vector3.DistanceSquared(place.Spot, Transform.Position));
        chat = (host, index);
        return spot;

        bool IsGood(Vector3 spot) => room.IsFreeFor(this, spot) && !room.WouldHide(this, spot) && !room.HidesFurniture(spot) && InteractSystem.IsClearlyVisible(spot);
    }

    public void LeaveChat() => chat = default;

    /// <summary>
    /// Returns the direction in which the body turns when this character looks at another one. The body never turns its back to the player: if the other
    /// character is behind this one, only the head turns that far.
    /// </summary>
    public Vector3 GetVisibleDirection(DormCharacter other)
    {
        var direction = other.Transform.Position - Transform.Position;
        return new Vector3(direction.X, 0, MathF.Min(direction.Z, -0.2f));
    }

    /// <summary>Greets another character. The other character then answers, unless this greeting is itself an answer.</summary>
    /// <returns>Duration of the greeting, in seconds.</returns>
    public float Greet(DormCharacter other)
    {
        var isAnswer = !CanGreet(other);
        greeting = default;
        meetings[other] = other.meetings[this] = Clock.Time;
        other.LookAt(CharacterHead, 3);
        if (!isAnswer) other.greeting = (this, Clock.Time + 1);
        return Greet(other.CharacterHead);
    }

    /// <summary>Greets the player or another character.</summary>
    /// <param name="eyes">Object at which the character looks: the camera to greet the player, or the head of another character.</param>
    /// <returns>Duration of the greeting, in seconds.</returns>
    public float Greet(Transform eyes)
    {
        var greeting = Movement.StartsWith("Sit") ? GreetingFromSeat : Greeting;
        LookAt(eyes, 3);
        PlayAnimation(greeting, playForce: true);
        return Model.Animator!.GetLength(greeting);
    }

    protected override void OnLateUpdate()
    {
        if (Clock.Time > lookEnd)
            LookAt(Chance.Between(0, 3) > 0 ? Camera.Main!.Transform : FindNear(LookDistance, static _ => true)?.CharacterHead, Chance.Between(2f, 6f));
        var isTargetVisible = lookTarget.Exists() && lookTarget.Object.ActiveInHierarchy && CharacterNeck.Up.Y > 0.6f;
        gaze ??= new Gaze(Transform, CharacterHead);
        if (isTargetVisible && CurrentAIStateID != DormAIStateID.Present) gaze.FollowFacingPlayer(lookTarget!.Position);
        else gaze.Follow(isTargetVisible ? lookTarget!.Position : null);
        FollowHead();
    }

    void FollowHead() => UponHeadUI.Position = CharacterHead.Position + Vector3.UnitY * BubbleHeight;

    DormCharacter? FindNear(float distance, Predicate<DormCharacter> condition)
        => Core.GetSystem<InteractSystem>()!.GetOthers(this).FindAll(other => Vector3.Distance(other.Transform.Position, Transform.Position) < distance && condition(other))
            .MinBy(other => Vector3.DistanceSquared(other.Transform.Position, Transform.Position));
}
