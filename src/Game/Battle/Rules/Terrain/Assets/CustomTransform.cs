namespace Kelto.AssetMenu;

/// <summary>Where something stands in its group.</summary>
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
