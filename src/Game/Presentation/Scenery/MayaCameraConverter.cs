namespace Kelto;

/// <summary>Lets a movement set a camera: the size of its object is where its view begins and ends, and how wide it is.</summary>
public sealed class MayaCameraConverter : Component
{
    Camera? _camera;

    protected override void OnCreated() => _camera = Object.GetBelow<Camera>();

    protected override void OnLateUpdate()
    {
        if (_camera != null)
            (_camera.Near, _camera.Far, _camera.FieldOfView) = (Transform.LocalScale.X, Transform.LocalScale.Y, Transform.LocalScale.Z);
    }
}
