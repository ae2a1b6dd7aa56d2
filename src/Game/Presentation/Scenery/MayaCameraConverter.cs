namespace Kelto;

/// <summary>
/// Lets an animation control a camera through the scale of this object: X is the near distance, Y the far distance, and Z the field of view in degrees. Nothing
/// in the game uses it.
/// </summary>
public sealed class MayaCameraConverter : Component
{
    Camera? _camera;

    protected override void OnCreated() => _camera = Object.GetBelow<Camera>();

    protected override void OnLateUpdate()
    {
        if (_camera.Exists())
            (_camera.Near, _camera.Far, _camera.FieldOfView) = (Transform.LocalScale.X, Transform.LocalScale.Y, Transform.LocalScale.Z);
    }
}
