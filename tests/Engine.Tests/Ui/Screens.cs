namespace Engine.Tests;

/// <summary>Creates and taps UI elements.</summary>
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

    /// <summary>Adds a child. The position is that of its center, relative to the center of the parent.</summary>
    public static T AddChild<T>(this Component parent, string name, float x, float y, float width, float height) where T : Component, new()
        => parent.Object.AddChild<T>(name, x, y, width, height);

    public static T AddChild<T>(this SceneObject parent, string name, float x, float y, float width, float height) where T : Component, new()
    {
        var rect = new SceneObject(name, parent).Rect;
        rect.AnchoredPosition = new Vector2(x, y);
        rect.Size = new Vector2(width, height);
        return rect.Object.Add<T>();
    }

    public static Sprite Sprite(int width, int height, Vector4 border = default, float density = 1)
        => new("sprite", new Texture("texture", width, height), null, border) { Density = density };

    /// <summary>Moves the mouse to the center of a component, clicks, and runs two frames.</summary>
    public static void Tap(this World world, Component target)
    {
        InputFeed.MovePointer(Vector2.Zero);
        world.Step();
        InputFeed.MovePointer(target.Object.Rect.GetScreenCenter());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        world.Step(2);
    }

    /// <summary>Presses the mouse button at the first point and moves the mouse to one more point in each frame. The button stays pressed.</summary>
    public static void Drag(this World world, params Vector2[] points)
    {
        InputFeed.MovePointer(points[0]);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        world.Step();
        foreach (var point in points[1..])
        {
            InputFeed.MovePointer(point);
            world.Step();
        }
    }

    public static void ReleaseMouse(this World world)
    {
        InputFeed.Set(Key.MouseLeft, isDown: false);
        world.Step();
    }
}
