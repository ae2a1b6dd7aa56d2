namespace Engine.Tests;

/// <summary>Short ways to build an interface by hand.</summary>
static class Screens
{
    public static Canvas Canvas(CanvasMode mode = CanvasMode.Overlay, Camera? camera = null)
    {
        var root = SceneObject.Unplaced("canvas", isRect: true);
        root.Add<CanvasScaler>();
        var canvas = root.Add<Canvas>();
        (canvas.Mode, canvas.Camera) = (mode, camera);
        Scenes.Active.Add(root);
        return canvas;
    }

    /// <summary>Places it by its centre, measured from the parent's.</summary>
    public static T Put<T>(this Component parent, string name, float x, float y, float width, float height) where T : Component, new()
    {
        var rect = new SceneObject(name, parent.Object).Rect;
        rect.AnchoredPosition = new Vector2(x, y);
        rect.Size = new Vector2(width, height);
        return rect.Object.Add<T>();
    }

    public static Sprite Sprite(int width, int height, Vector4 border = default, float density = 1)
        => new("sprite", new Texture("texture", width, height), null, border) { Density = density };
}
