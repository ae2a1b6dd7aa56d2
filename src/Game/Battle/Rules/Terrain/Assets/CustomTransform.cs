namespace Kelto.AssetMenu;

/// <summary>Position, rotation and scale of an object, relative to its parent.</summary>
public class CustomTransform
{
    public Vector3 position;
    public Vector3 rotationEuler;
    public Vector3 scale = Vector3.One;

    public void Place(SceneObject placed)
    {
        placed.Transform.LocalPosition = position;
        placed.Transform.LocalAngles = rotationEuler;
        placed.Transform.LocalScale = scale;
    }
}
