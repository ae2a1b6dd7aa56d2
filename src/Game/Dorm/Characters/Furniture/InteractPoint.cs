namespace Kelto.DormScene.Items;

/// <summary>Seat or position at which a character uses furniture, with the animations that it plays there.</summary>
public sealed class InteractPoint : Component
{
    public const string NoAnimation = "Null";

    /// <summary>Positions on the floor from which a character starts to use the furniture.</summary>
    [Authored] public List<TriggerPoint> triggerPoints = [];

    /// <summary>Animations that a character plays alone, and their weights. An animation with weight 2 is played twice as often as one with weight 1.</summary>
    [Authored] public List<string> personalAnim = [];

    [Authored(Optional = true)] public List<int> personalAnimWeight = [];

    /// <summary>
    /// Animations that all characters at this furniture play together. All points of the furniture have equally long lists. "Null" means that this point does
    /// not take part.
    /// </summary>
    [Authored(Optional = true)] public List<string> interactAnim = [];

    [Authored(Optional = true)] public List<int> interactAnimWeight = [];

    /// <summary>
    /// A number for each animation in <see cref="interactAnim"/>. If <see cref="InteractableFurniture.isRelatedToFirstIn"/> is true, an animation can only
    /// start if its number is 0 at the point of the character that arrived first.
    /// </summary>
    [Authored(Optional = true)] public List<int> interactAnimPriority = [];

    [Authored] public SceneObject? lookAtPoint;

    [Authored] public float lookAtRadius = 1;

    DormCharacter? user;

    /// <summary>Character that uses this point or is walking to it; null if it is free.</summary>
    public DormCharacter? User { get => user.OrNull(); set => user = value; }

    public bool inOccupy => User is not null;

    /// <summary>
    /// True if a character can get up from here: furniture does not block all positions next to this point. Other characters do not count, because they will
    /// move.
    /// </summary>
    public bool CanLeave => triggerPoints.Exists(static step => Core.GetSystem<PathFindingSystem>()!.IsFree(step.Transform.Position));

    /// <summary>Index of this point in <see cref="InteractableFurniture.InteractPointList"/>.</summary>
    public int pointIndex { get; set; }

    /// <summary>Position on the floor from which the current user has started, or to which it will get up.</summary>
    public TriggerPoint? curTriggerPoint { get; set; }

    public Vector3 curTriggerPosition => curTriggerPoint!.Transform.Position;

    /// <summary>True if characters lie here. They get in and out over the edge.</summary>
    public bool IsBed => personalAnim is [var first, ..] && first.StartsWith("Lie");

    /// <summary>Direction in which the character looks. On a seat that faces sideways, it turns slightly toward the player.</summary>
    public Vector3 Facing
    {
        get
        {
            const float turnFraction = 0.5f;
            var forward = Transform.Forward;
            return personalAnim[0].StartsWith("Sit") && MathF.Abs(forward.Z) < turnFraction ? (forward with { Z = -turnFraction }).Normalized() : forward;
        }
    }

    /// <summary>Returns true if the character at this point takes part in an animation that several characters play together.</summary>
    /// <param name="shared">Index of the animation in <see cref="interactAnim"/>.</param>
    public bool IsPartOf(int shared) => interactAnim.ElementAtOrDefault(shared) is { } part && part != NoAnimation;
}
