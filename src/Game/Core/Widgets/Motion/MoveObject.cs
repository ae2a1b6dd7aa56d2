namespace Kelto;

/// <summary>Moves its object steadily toward a target, and tells in every frame that it is there.</summary>
public sealed class MoveObject : Component
{
    [Authored] public Vector3 TargetPosition { get; set; }

    /// <summary>So near it has arrived.</summary>
    [Authored] public float desireDistance = 1;

    /// <summary>In a second.</summary>
    [Authored] public float moveSpeed = 30;

    [Authored] public Action? OnArrived;

    public void Initialize(Vector3 targetPos, Action? onArrived)
    {
        if (onArrived is not null) (TargetPosition, OnArrived) = (targetPos, onArrived);
    }

    protected override void OnUpdate()
    {
        var way = TargetPosition - Transform.Position;
        if (way.Length() > desireDistance) Transform.Position += way.Normalized() * MathF.Min(moveSpeed * Clock.Delta, way.Length());
        else OnArrived?.Invoke();
    }
}
