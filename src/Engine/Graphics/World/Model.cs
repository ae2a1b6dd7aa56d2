namespace Engine;

/// <summary>Puts a copy of a model below its object, so that scenes and templates can name models, and sets it going.</summary>
public sealed class Model : Component
{
    [Authored] public SceneObject? Of { get; set; }

    [Authored(Optional = true)] public AnimatorController? Controller { get; set; }

    /// <summary>The state in which it begins, and how far on, from 0 to 1.</summary>
    [Authored] public string State { get; set; } = "";

    [Authored] public float From { get; set; }

    [Authored] public float Speed { get; set; } = 1;

    /// <summary>Where on the model above it hangs, as a weapon in a hand.</summary>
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
