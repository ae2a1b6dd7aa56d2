namespace Kelto;

public static class Layer
{
    /// <summary>Moves an object and all its children to a layer.</summary>
    public static void Set(SceneObject gameObject, int layer) => gameObject.SetLayer(layer);
}
