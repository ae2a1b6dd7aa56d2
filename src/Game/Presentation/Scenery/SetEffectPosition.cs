namespace Kelto;

/// <summary>Follows something that it does not belong to, and goes with it.</summary>
public sealed class SetEffectPosition : Component
{
    [Authored] public SceneObject? Parent { get; set; }

    [Authored] public Vector3 Offset { get; set; }

    /// <summary>It stays where it began.</summary>
    [Authored] public bool IsStay { get; set; }

    protected override void OnStarted()
    {
        if (Parent != null) Transform.Position = Parent.Transform.Position;
    }

    protected override void OnLateUpdate()
    {
        if (Parent == null) Object.Destroy();
        else if (!IsStay) Transform.Position = Parent.Transform.Position + Offset;
    }
}
