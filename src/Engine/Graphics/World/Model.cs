namespace Engine;

/// <summary>Creates a copy of a model as a child of its object, and starts its animation. Scenes and templates show models in this way.</summary>
public sealed class Model : Component
{
    [Authored] public SceneObject? Of { get; set; }

    [Authored(Optional = true)] public AnimatorController? Controller { get; set; }

    /// <summary>Animation state at the start; empty for the default state of the controller.</summary>
    [Authored] public string State { get; set; } = "";

    [Authored] public float From { get; set; }

    [Authored] public float Speed { get; set; } = 1;

    /// <summary>Name of the joint of the parent model to which this model is attached, such as a hand for a weapon. Empty for none.</summary>
    [Authored] public string Joint { get; set; } = "";

    protected override void OnCreated()
    {
        if (Of.OrNull()?.Copy(Object).GetBelow<Animator>() is not { } animator || Controller is null) return;
        (animator.Controller, animator.Speed) = (Controller, Speed);
        if (State != "") animator.Play(State, From);
    }

    protected override void OnStarted()
    {
        if (Joint != "" && Find(Transform.Parent, Joint) is { } joint) Transform.SetParent(joint, keepWorld: false);
    }

    static Transform? Find(Transform? below, string name)
    {
        foreach (var child in below?.Children ?? [])
            if ((child.Name == name ? child : Find(child, name)) is { } found) return found;
        return null;
    }
}
