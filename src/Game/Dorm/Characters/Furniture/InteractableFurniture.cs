namespace Kelto.DormScene.Items;

/// <summary>A piece of furniture that can be used: who sits where, and what they do there by themselves and together.</summary>
public sealed class InteractableFurniture : Component
{
    public const int INTERACT_POINT_MAX = 5;

    /// <summary>How often those who could do something together do so.</summary>
    const float Together = 65;

    /// <summary>What the others do depends on who came first.</summary>
    [Authored] public bool isRelatedToFirstIn;

    /// <summary>Those who use it now, whoever came first at the beginning.</summary>
    readonly List<InteractPoint> arrived = [];

    /// <summary>Whoever came first has had enough of it, so the next one does not begin it again at once.</summary>
    bool resetOtherAnim;

    Animator? animator;
    string animStateName = "";
    Transform? FurnitureHip;
    DormCharacter? curCharacter;

    public List<InteractPoint> InteractPointList { get; private set; } = [];

    /// <summary>What all do together now; -1 for nothing.</summary>
    public int CurrentInteractID { get; private set; } = -1;

    public bool isAllInOccupy => InteractPointList.TrueForAll(static point => point.inOccupy);

    /// <summary>Keeps the nearest free place that suits somebody. Null where there is none that she could step up to.</summary>
    public InteractPoint? RegisterInteractPoint(DormCharacter character, Func<InteractPoint, bool> suits)
        => InteractPointList.Where(point => !point.inOccupy && suits(point)).OrderBy(point => Vector3.DistanceSquared(point.Transform.Position, character.Transform.Position))
            .FirstOrDefault(point => OccupyInteractPoint(character, point));

    /// <summary>The place right under somebody who is put down there; -1 where it is taken, or there is none.</summary>
    public int GetNonOccupiedInteractPoint(Vector3 worldPos)
        => InteractPointList.MinBy(point => Vector3.DistanceSquared(point.Transform.Position, worldPos)) is { inOccupy: false } nearest ? nearest.pointIndex : -1;

    /// <summary>Keeps a place for her. False where somebody else has it, or no step to it is free.</summary>
    public bool OccupyInteractPoint(DormCharacter character, InteractPoint point)
    {
        if (point.User is { } user && user != character || !ChooseTriggerPoint(point, character)) return false;
        point.User = character;
        return true;
    }

    /// <summary>Chooses the step that is nearest to her among those that are free. False where there is none.</summary>
    public bool ChooseTriggerPoint(InteractPoint point, DormCharacter character)
    {
        var room = Core.GetSystem<InteractSystem>()!;
        var free = point.triggerPoints.FindAll(step => room.IsFreeFor(character, step.Transform.Position));
        if (free.Count == 0) return false;
        point.curTriggerPoint = free.MinBy(step => Vector3.DistanceSquared(step.Transform.Position, character.Transform.Position));
        return true;
    }

    /// <summary>She is there. Everybody thinks anew of what to do.</summary>
    public void ArriveInteractPoint(DormCharacter character)
    {
        arrived.Add(PointOf(character)!);
        (CurrentInteractID, resetOtherAnim) = (-1, false);
    }

    /// <summary>Gives back whatever place she had, whether she had reached it or not.</summary>
    public void LeaveInteractPoint(DormCharacter character)
    {
        if (PointOf(character) is not { } point) return;
        (point.User, point.curTriggerPoint) = (null, null);
        if (!arrived.Remove(point)) return;
        (CurrentInteractID, curCharacter) = (-1, null);
        PlayAnimation("Idle");
    }

    /// <summary>Chooses what she does next, rather something that nobody else in the room is at. What all do together is chosen by whoever came first, for everybody.</summary>
    /// <param name="firstTime">She has just come, or somebody else has come or left.</param>
    public void PlayAnimationRequest(DormCharacter character, bool firstTime)
    {
        if (PointOf(character) is not { } point || !arrived.Contains(point)) return;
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
        if ((isFirst || !resetOtherAnim) && Chance.Between(0f, 100f) <= Together && Draw(FindShared(), point.interactAnimWeight) is { } together)
        {
            foreach (var other in arrived) other.User?.PlayAnimation(other.interactAnim[together]);
            CurrentInteractID = together;
            return;
        }
        (resetOtherAnim, CurrentInteractID) = (isFirst && CurrentInteractID >= 0, -1);
        var others = Core.GetSystem<InteractSystem>()!.GetOthers(character);
        var choices = Enumerable.Range(0, point.personalAnim.Count).ToList();
        var own = choices.FindAll(choice => !others.Exists(other => other.Movement == point.personalAnim[choice]));
        if ((Draw(own, point.personalAnimWeight) ?? Draw(choices, point.personalAnimWeight)) is { } alone) character.PlayAnimation(point.personalAnim[alone]);
    }

    protected override void OnCreated()
    {
        InteractPointList = Object.GetAllBelow<InteractPoint>();
        for (var i = 0; i < InteractPointList.Count; i++) InteractPointList[i].pointIndex = i;
        animator = Object.GetBelow<Animator>();
        FurnitureHip = Transform.Child("Root/loc_character") ?? Transform.Child("Root/All/Hips");
        animator?.Play("Idle", Chance.Between(0f, 1f));
    }

    /// <summary>Whoever sits on what swings, swings with it.</summary>
    protected override void OnUpdate()
    {
        if (FurnitureHip is not null && curCharacter != null) curCharacter.SetTransform(FurnitureHip.Position, FurnitureHip.Forward);
    }

    /// <summary>What exactly those who are there can do together.</summary>
    List<int> FindShared()
    {
        if (arrived.Count < 2) return [];
        return [.. Enumerable.Range(0, arrived[0].interactAnim.Count).Where(shared => IsForThose(shared) && MayBegin(shared))];

        bool IsForThose(int shared) => InteractPointList.TrueForAll(point => point.TakesPart(shared) == arrived.Contains(point));
        bool MayBegin(int shared) => !isRelatedToFirstIn || arrived[0].interactAnimPriority.ElementAtOrDefault(shared) == 0;
    }

    /// <summary>One of them, each as often as it weighs; null where nothing has any weight.</summary>
    static int? Draw(IEnumerable<int> choices, List<int> weights)
    {
        int[] lots = [.. choices.SelectMany(choice => Enumerable.Repeat(choice, choice < weights.Count ? Math.Max(weights[choice], 0) : 1))];
        return lots.Length == 0 ? null : lots[Chance.Between(0, lots.Length)];
    }

    InteractPoint? PointOf(DormCharacter character) => InteractPointList.Find(point => point.User == character);

    void PlayAnimation(string triggerName)
    {
        if (animator is null || triggerName == animStateName) return;
        animator.ResetTrigger(animStateName);
        animator.SetTrigger(animStateName = triggerName);
    }
}
