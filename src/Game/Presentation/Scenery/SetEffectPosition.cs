namespace Kelto;

/// <summary>Follows another object without being its child, and is destroyed together with it. Nothing in the game uses it.</summary>
public sealed class SetEffectPosition : Component
{
    [Authored] public SceneObject? Parent { get; set; }

    [Authored] public Vector3 Offset { get; set; }

    /// <summary>True to stay where the other object was at the start, false to follow it.</summary>
    [Authored] public bool IsStay { get; set; }

    protected override void OnStarted()
    {
        if (Parent.Exists()) Transform.Position = Parent.Transform.Position;
    }

    protected override void OnLateUpdate()
    {
        if (!Parent.Exists()) Object.Destroy();
        else if (!IsStay) Transform.Position = Parent.Transform.Position + Offset;
    }
}
