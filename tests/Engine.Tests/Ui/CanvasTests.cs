/*
 * Exercises how a canvas sizes itself to its view, which elements it lists for drawing, and how
 * several canvases are ordered among themselves. Each test opens its own World, builds a small
 * scene through Screens, changes it and reads the result back through Rect, Items or
 * Canvas.InDrawingOrder. Many reads follow a change directly, with no world.Step between, so they
 * also require those values to be up to date on demand. Where a step does come first, the test
 * depends on per-frame work.
 */
namespace Engine.Tests;

public class CanvasTests
{
    /// <summary>
    /// Match 0 scales by width: 1440 pixels over 1920 units is 0.75, so the height becomes 1080 /
    /// 0.75 = 1440. Match 1 scales by height, which leaves 2560 x 1080. With null the smaller of
    /// the two scales wins, so both of those views still hold at least 1920 x 1080 units.
    /// </summary>
    [Theory]
    [InlineData(true, 1920, 1080, 0f, 1920, 1080)]
    [InlineData(false, 1920, 1080, 0f, 1920, 1080)]
    [InlineData(true, 1440, 1080, 0f, 1920, 1440)]
    [InlineData(false, 2560, 1080, 1f, 2560, 1080)]
    [InlineData(true, 1440, 1080, null, 1920, 1440)]
    [InlineData(false, 2560, 1080, null, 2560, 1080)]
    public void CanvasFillsViewOfItsCamera(bool isOrthographic, int width, int height, float? match, float canvasWidth, float canvasHeight)
    {
        using var world = new World();
        Screen.Resize(width, height);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.IsOrthographic = isOrthographic;
        camera.Transform.LocalPosition = new Vector3(3, 4, 5);
        camera.Transform.LocalAngles = new Vector3(0, 30, 0);
        var canvas = Screens.Canvas(CanvasMode.Camera, camera);
        canvas.Get<CanvasScaler>()!.Match = match;
        AssertNear(new Vector2(canvasWidth, canvasHeight), canvas.Rect.Size);

        var corner = canvas.AddChild<Image>("corner", 0, 0, 10, 10);
        // Anchored to the top right, the corner's position is the canvas corner itself, which must
        // project to pixel (width, height) whatever the canvas size in units.
        corner.Rect.AnchorMin = corner.Rect.AnchorMax = Vector2.One;
        AssertNear(new Vector2(width, height), GetCornerPixel());
        camera.Transform.LocalPosition = Vector3.Zero;
        camera.FieldOfView = 20;
        // The camera has moved and its field of view has changed, so the canvas needs this step to
        // be placed in front of it again.
        world.Step();
        AssertNear(new Vector2(width, height), GetCornerPixel());

        canvas.Mode = CanvasMode.Overlay;
        // In overlay mode world units are pixels, so the position is compared without going
        // through the camera.
        AssertNear(new Vector2(width, height), new Vector2(corner.Rect.Position.X, corner.Rect.Position.Y));

        Vector2 GetCornerPixel()
        {
            var point = camera.WorldToScreen(corner.Rect.Position);
            return new Vector2(point.X, point.Y);
        }

        static void AssertNear(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.1f, $"{actual} is not {expected}.");
    }

    [Fact]
    public void VisibleElementsAreListedInDrawingOrder()
    {
        using var world = new World();
        var canvas = Screens.Canvas();
        var back = canvas.AddChild<Image>("back", 0, 0, 100, 100);
        var panel = canvas.AddChild<Group>("panel", 0, 0, 100, 100);
        // The image sits on the group's own object, so it is drawn before the group's children and
        // takes the group's alpha.
        var frame = panel.Add<Image>();
        var mask = panel.AddChild<RectMask>("mask", 0, 0, 100, 100);
        var row = mask.AddChild<Image>("row", 0, 0, 100, 100);
        var above = canvas.AddChild<Canvas>("above", 0, 0, 100, 100);
        var badge = above.AddChild<Image>("badge", 0, 0, 10, 10);
        Assert.Equal([back, frame, row], Graphics(canvas));
        // A nested canvas keeps its own list; badge must not appear in the outer one.
        Assert.Equal([badge], Graphics(above));
        Assert.Same(mask, canvas.Items.All[2].Mask);

        // An unchanged version over idle steps shows that the list is not rebuilt when nothing has
        // changed.
        var version = canvas.Items.Version;
        world.Step(3);
        Assert.Equal(version, canvas.Items.Version);

        panel.Alpha = 0.5f;
        // Under the panel, the nested canvas must take over the panel's alpha although its items
        // are listed separately. Moving back to the end puts it after the whole panel subtree,
        // with its alpha still 1.
        above.Transform.SetParent(panel.Transform);
        back.Transform.MoveToLast();
        Assert.Equal([frame, row, back], Graphics(canvas));
        Assert.Equal([0.5f, 0.5f, 1], canvas.Items.All.ToArray().Select(item => item.Tint.A));
        Assert.Equal(0.5f, above.Items.All[0].Tint.A);

        panel.Alpha = 0.25f;
        Assert.Equal(0.25f, above.Items.All[0].Tint.A);
        mask.Object.ActiveSelf = false;
        Assert.Equal([frame, back], Graphics(canvas));
        panel.Object.DestroyNow();
        Assert.Equal([back], Graphics(canvas));

        static IEnumerable<Graphic> Graphics(Canvas canvas) => canvas.Items.All.ToArray().Select(item => item.Graphic);
    }

    /// <summary>
    /// Drawing order is decided by camera order, then sorting layer, then canvas order, then
    /// distance with the farther one first; overlays come last. Thus low precedes the "UI" canvases
    /// despite its order of 9, and far precedes near although it was created later.
    /// </summary>
    [Fact]
    public void CanvasesAreSortedByCameraLayerAndOrder()
    {
        using var world = new World();
        SortingLayers.Define("Scene", "UI");
        var first = new SceneObject("first").Add<Camera>();
        var second = new SceneObject("second").Add<Camera>();
        second.Order = 1;
        var overlay = Screens.Canvas();
        var late = Screens.Canvas(CanvasMode.Camera, second);
        var high = Screens.Canvas(CanvasMode.Camera, first);
        (high.SortingLayer, high.Order) = ("UI", 1);
        var near = Screens.Canvas(CanvasMode.Camera, first);
        near.SortingLayer = "UI";
        var far = Screens.Canvas(CanvasMode.Camera, first);
        (far.SortingLayer, far.Distance) = ("UI", 200);
        var low = Screens.Canvas(CanvasMode.Camera, first);
        (low.SortingLayer, low.Order) = ("Scene", 9);
        world.Step();
        Assert.Equal([low, far, near, high, late, overlay], Canvas.InDrawingOrder);
    }
}
