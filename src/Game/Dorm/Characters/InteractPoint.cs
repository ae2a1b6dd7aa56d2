namespace Kelto.DormScene.Items;

/// <summary>Where somebody sits, lies or stands while she uses a piece of furniture, and what she does there.</summary>
public sealed class InteractPoint : Component
{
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
}
