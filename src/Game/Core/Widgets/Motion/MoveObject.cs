namespace Kelto;

/// <summary>Moves its object at a constant speed toward a target position. After the arrival, <see cref="OnArrived"/> is called in every frame.</summary>
public sealed class MoveObject : Component
{
    [Authored] public Vector3 TargetPosition { get; set; }

    /// <summary>The object has arrived when its distance to the target is not greater than this value, in scene units.</summary>
    [Authored] public float desireDistance = 1;

    /// <summary>Speed, in scene units per second.</summary>
    [Authored] public float moveSpeed = 30;

    [Authored] public Action? OnArrived;

    public void Initialize(Vector3 targetPos, Action? onArrived)
    {
        if (onArrived is not null) (TargetPosition, OnArrived) = (targetPos, onArrived);
    }

    protected override void OnUpdate()
    {
        var distance = TargetPosition - Transform.Position;
        if (distance.Length() > desireDistance) Transform.Position += distance.Normalized() * MathF.Min(moveSpeed * Clock.Delta, distance.Length());
        else OnArrived?.Invoke();
    }
}
