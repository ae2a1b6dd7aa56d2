namespace Kelto;

/// <summary>Rotates its object around the vertical axis.</summary>
public sealed class Rotate : Component
{
    const float DegreesPerSecond = 100;

    protected override void OnUpdate() => Transform.WorldAngles += new Vector3(0, DegreesPerSecond * Clock.Delta, 0);
}
