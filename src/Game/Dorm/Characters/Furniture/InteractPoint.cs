namespace Kelto.DormScene.Items;

/// <summary>Where somebody sits, lies or stands while she uses a piece of furniture, and what she does there.</summary>
public sealed class InteractPoint : Component
{
    public const string NoPart = "Null";

    /// <summary>Where she steps up and off.</summary>
    [Authored] public List<TriggerPoint> triggerPoints = [];

    /// <summary>What she does by herself, and how often beside the rest.</summary>
    [Authored] public List<string> personalAnim = [];

    [Authored(Optional = true)] public List<int> personalAnimWeight = [];

    /// <summary>What all do together: every point of a piece has as many, "Null" where it takes no part.</summary>
    [Authored(Optional = true)] public List<string> interactAnim = [];

    [Authored(Optional = true)] public List<int> interactAnimWeight = [];

    /// <summary>0 marks what whoever comes first may begin.</summary>
    [Authored(Optional = true)] public List<int> interactAnimPriority = [];

    [Authored] public SceneObject? lookAtPoint;

    [Authored] public float lookAtRadius = 1;

    DormCharacter? user;

    /// <summary>Who sits there, or is on her way. Nobody else wants it meanwhile.</summary>
    public DormCharacter? User { get => user.OrNull(); set => user = value; }

    public bool inOccupy => User is not null;

    /// <summary>Whether furniture leaves a way off. Somebody who stands there goes on again.</summary>
    public bool HasWayOff => triggerPoints.Exists(static step => Core.GetSystem<PathFindingSystem>()!.IsFree(step.Transform.Position));

    /// <summary>Its place in the list of its piece.</summary>
    public int pointIndex { get; set; }

    /// <summary>Where this user steps up and off.</summary>
    public TriggerPoint? curTriggerPoint { get; set; }

    public Vector3 curTriggerPosition => curTriggerPoint!.Transform.Position;

    /// <summary>One lies there, and gets in and out over the edge.</summary>
    public bool IsBed => personalAnim is [var first, ..] && first.StartsWith("Lie");

    /// <summary>How she looks there. On a seat that stands across the room she turns a little to the player, who would else see no more than her hair.</summary>
    public Vector3 Facing
    {
        get
        {
            const float openly = 0.5f;
            var ahead = Transform.Forward;
            return personalAnim[0].StartsWith("Sit") && MathF.Abs(ahead.Z) < openly ? (ahead with { Z = -openly }).Normalized() : ahead;
        }
    }

    /// <summary>Whether there is something to do for her in what all do together.</summary>
    public bool TakesPart(int shared) => interactAnim.ElementAtOrDefault(shared) is { } part && part != NoPart;
}
