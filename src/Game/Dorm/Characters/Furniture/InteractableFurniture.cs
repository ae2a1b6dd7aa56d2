namespace Kelto.DormScene.Items;

/// <summary>Furniture that characters can use. It selects their animations, for one character alone or for several together.</summary>
public sealed class InteractableFurniture : Component
{
    public const int INTERACT_POINT_MAX = 5;

    /// <summary>
    /// Probability that the characters at the furniture play an animation together, in percent. It only matters if there is a shared animation for these
    /// characters.
    /// </summary>
    const float CommonProbability = 65;

    /// <summary>
    /// True if the first character at the furniture decides which animations several characters can play together. See
    /// <see cref="InteractPoint.interactAnimPriority"/>.
    /// </summary>
    [Authored] public bool isRelatedToFirstIn;

    /// <summary>Points whose characters have arrived, in the order of their arrival.</summary>
    readonly List<InteractPoint> arrived = [];

    /// <summary>
    /// Prevents characters from repeating a shared animation at once. It is true from the end of such an animation until the next character has started an
    /// animation of its own.
    /// </summary>
    bool resetOtherAnim;

    Animator? animator;
    string animStateName = "";
    Transform? FurnitureHip;
    DormCharacter? curCharacter;

    public List<InteractPoint> InteractPointList { get; private set; } = [];

    /// <summary>
    /// Index of the animation that several characters are playing together, in <see cref="InteractPoint.interactAnim"/>; -1 if there is none.
    /// </summary>
    public int CurrentInteractID { get; private set; } = -1;

    public bool isAllInOccupy => InteractPointList.TrueForAll(static point => point.inOccupy);

    /// <summary>Reserves the nearest free point that meets the condition. Returns null if the character cannot reach such a point.</summary>
    public InteractPoint? RegisterInteractPoint(DormCharacter character, Func<InteractPoint, bool> condition)
        => InteractPointList.Where(point => !point.inOccupy && condition(point)).OrderBy(point => Vector3.DistanceSquared(point.Transform.Position, character.Transform.Position))
            .FirstOrDefault(point => OccupyInteractPoint(character, point));

    /// <summary>Returns the index of the seat nearest to a position; -1 if that seat is occupied, or if the furniture has no seat.</summary>
    public int GetNonOccupiedInteractPoint(Vector3 worldPos)
        => InteractPointList.MinBy(point => Vector3.DistanceSquared(point.Transform.Position, worldPos)) is { inOccupy: false } nearest ? nearest.pointIndex : -1;

    /// <summary>Reserves a point. Returns false if it belongs to another character, or if no position next to it is free.</summary>
    public bool OccupyInteractPoint(DormCharacter character, InteractPoint point)
    {
        if (point.User is { } user && user != character || !ChooseTriggerPoint(point, character)) return false;
        point.User = character;
        return true;
    }

    /// <summary>
    /// Selects the nearest free position in front of a seat, from which the character starts to use the seat. Returns false if there is none.
    /// </summary>
    public bool ChooseTriggerPoint(InteractPoint point, DormCharacter character)
    {
        var room = Core.GetSystem<InteractSystem>()!;
        var freePoints = point.triggerPoints.FindAll(step => room.IsFreeFor(character, step.Transform.Position));
        if (freePoints.Count == 0) return false;
        point.curTriggerPoint = freePoints.MinBy(step => Vector3.DistanceSquared(step.Transform.Position, character.Transform.Position));
        return true;
    }

    /// <summary>Tells the furniture that a character has arrived. All characters there then select a new animation.</summary>
    public void ArriveInteractPoint(DormCharacter character)
    {
        arrived.Add(FindPoint(character)!);
        (CurrentInteractID, resetOtherAnim) = (-1, false);
    }

    /// <summary>Releases the point of a character, even if the character had not reached it yet.</summary>
    public void LeaveInteractPoint(DormCharacter character)
    {
        if (FindPoint(character) is not { } point) return;
        (point.User, point.curTriggerPoint) = (null, null);
        if (!arrived.Remove(point)) return;
        (CurrentInteractID, curCharacter) = (-1, null);
        PlayAnimation("Idle");
    }

    /// <summary>
    /// Selects the next animation of a character. Animations that no one else in the room is playing are preferred. If several characters can play an animation
    /// together, it starts the animations of all of them.
    /// </summary>
    /// <param name="firstTime">True if a character has just arrived or left.</param>
    public void PlayAnimationRequest(DormCharacter character, bool firstTime)
    {
        if (FindPoint(character) is not { } point || !arrived.Contains(point)) return;
        if (arrived.Count == InteractPointList.Count && animator is not null)
        {
            PlayAnimation(character.Personality);
            curCharacter = character;
        }
        if (CurrentInteractID >= 0 && (firstTime || point != arrived[0]))
        {
            if (firstTime) character.PlayAnimation(point.interactAnim[CurrentInteractID]);
            return;
        }

        var isFirst = point == arrived[0];
        if ((isFirst || !resetOtherAnim) && Chance.Between(0f, 100f) <= CommonProbability && PickRandom(FindCommonAnimations(), point.interactAnimWeight) is { } commonIndex)
        {
            foreach (var other in arrived) other.User?.PlayAnimation(other.interactAnim[commonIndex]);
            CurrentInteractID = commonIndex;
            return;
        }
        (resetOtherAnim, CurrentInteractID) = (isFirst && CurrentInteractID >= 0, -1);
        var others = Core.GetSystem<InteractSystem>()!.GetOthers(character);
        var choices = Enumerable.Range(0, point.personalAnim.Count).ToList();
        var unusedChoices = choices.FindAll(choice => !others.Exists(other => other.Movement == point.personalAnim[choice]));
        if ((PickRandom(unusedChoices, point.personalAnimWeight) ?? PickRandom(choices, point.personalAnimWeight)) is { } alone) character.PlayAnimation(point.personalAnim[alone]);
    }

    protected override void OnCreated()
    {
        InteractPointList = Object.GetAllBelow<InteractPoint>();
        for (var i = 0; i < InteractPointList.Count; i++) InteractPointList[i].pointIndex = i;
        animator = Object.GetBelow<Animator>();
        FurnitureHip = Transform.Child("Root/loc_character") ?? Transform.Child("Root/All/Hips");
        animator?.Play("Idle", Chance.Between(0f, 1f));
    }

    /// <summary>Moves the character together with furniture that swings.</summary>
    protected override void OnUpdate()
    {
        if (FurnitureHip is not null && curCharacter.Exists()) curCharacter.SetTransform(FurnitureHip.Position, FurnitureHip.Forward);
    }

    /// <summary>Returns the indexes of the animations that all characters at the furniture can play together.</summary>
    List<int> FindCommonAnimations()
    {
        if (arrived.Count < 2) return [];
        return [.. Enumerable.Range(0, arrived[0].interactAnim.Count).Where(shared => IsForThose(shared) && MayBegin(shared))];

        bool IsForThose(int shared) => InteractPointList.TrueForAll(point => point.IsPartOf(shared) == arrived.Contains(point));
        bool MayBegin(int shared) => !isRelatedToFirstIn || arrived[0].interactAnimPriority.ElementAtOrDefault(shared) == 0;
    }

    /// <summary>Returns a random element according to the weights; null if all weights are 0.</summary>
    static int? PickRandom(IEnumerable<int> choices, List<int> weights)
    {
        int[] weighted = [.. choices.SelectMany(choice => Enumerable.Repeat(choice, choice < weights.Count ? Math.Max(weights[choice], 0) : 1))];
        return weighted.Length == 0 ? null : weighted[Chance.Between(0, weighted.Length)];
    }

    InteractPoint? FindPoint(DormCharacter character) => InteractPointList.Find(point => point.User == character);

    void PlayAnimation(string triggerName)
    {
        if (animator is null || triggerName == animStateName) return;
        animator.ResetTrigger(animStateName);
        animator.SetTrigger(animStateName = triggerName);
    }
}
