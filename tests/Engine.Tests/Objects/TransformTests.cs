/*
 * Checks the geometry of transforms and rectangles with numbers that can be worked out by hand,
 * and the search for children by path. Without rotation, forward is +Z, and angles are in degrees.
 * Rotated results are compared with a small tolerance because of rounding.
 */
namespace Engine.Tests;

public class TransformTests
{
    static void AssertNear(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < 0.0005f, $"{actual} is not {expected}.");

    [Fact]
    public void PositiveYawTurnsRight()
    {
        using var world = new World();
        var t = new SceneObject("a").Transform;
        t.LocalAngles = new Vector3(0, 90, 0);
        AssertNear(Vector3.UnitX, t.Forward);
        t.LocalAngles = new Vector3(90, 0, 0);
        AssertNear(-Vector3.UnitY, t.Forward);
        t.Forward = new Vector3(-2, 0, 0);
        // The length of the direction doesn't matter, and the angle reads 270 rather than -90.
        AssertNear(new Vector3(0, 270, 0), t.LocalAngles);
        foreach (var angles in new Vector3[] { new(20, 300, 10), new(350, 45, 200), new(90, 30, 0) })
        {
            t.LocalAngles = angles;
            var forward = t.Forward;
            var up = t.Up;
            // Reading and writing back may change the numbers but not the orientation. At a pitch
            // of 90, yaw and roll turn around the same axis, so many angles fit. That is why the
            // directions are compared.
            t.LocalAngles = t.LocalAngles;
            AssertNear(forward, t.Forward);
            AssertNear(up, t.Up);
        }
    }

    [Fact]
    public void WorldPositionFollowsParent()
    {
        using var world = new World();
        var parent = new SceneObject("parent");
        parent.Transform.LocalPosition = new Vector3(1, 2, 3);
        parent.Transform.LocalAngles = new Vector3(0, 90, 0);
        parent.Transform.LocalScale = new Vector3(2);
        var t = new SceneObject("child").Transform;
        t.Position = new Vector3(5, 0, 0);

        t.SetParent(parent.Transform);
        AssertNear(new Vector3(5, 0, 0), t.Position);
        AssertNear(new Vector3(0.5f), t.LocalScale);
        var version = t.Version;
        parent.Transform.LocalPosition += Vector3.UnitY;
        Assert.NotEqual(version, t.Version);
        AssertNear(new Vector3(5, 1, 0), t.Position);

        t.SetParent(null, keepWorld: false);
        t.SetParent(parent.Transform, keepWorld: false);
        t.LocalPosition = Vector3.UnitZ;
        // The parent, now at (1, 3, 3), doubles the local +Z and turns it to +X, which gives (1 +
        // 2, 3, 3).
        AssertNear(new Vector3(3, 3, 3), t.Position);
        AssertNear(Vector3.UnitZ, t.ToLocal(t.ToWorld(Vector3.UnitZ)));
        Assert.Throws<ArgumentException>(() => parent.Transform.SetParent(t));
    }

    [Fact]
    public void RectangleFollowsItsAnchors()
    {
        using var world = new World();
        var root = SceneObject.Unplaced("canvas", isRect: true);
        root.Rect.SizeOffset = new Vector2(1000, 500);
        Scenes.Active.Add(root);
        var panel = new SceneObject("panel", root).Rect;
        panel.AnchorMin = new Vector2(1, 0);
        panel.AnchorMax = new Vector2(1, 1);
        panel.Pivot = new Vector2(1, 0.5f);
        panel.SizeOffset = new Vector2(200, -100);
        panel.AnchoredPosition = new Vector2(-10, 0);
        // The anchors lie on the right edge and span the full height, so the size is 0 + 200 by
        // 500 - 100. The pivot is on the right edge of the panel and lands at 500 - 10.
        Assert.Equal(new Vector2(200, 400), panel.Size);
        AssertNear(new Vector3(490, 0, 0), panel.Position);

        var inner = new SceneObject("inner", panel.Object).Rect;
        inner.Fill(10);
        Assert.Equal(new Vector2(180, 380), inner.Size);
        var (sizeVersion, version) = (inner.SizeVersion, inner.Version);
        root.Rect.SizeOffset = new Vector2(1200, 600);
        Assert.True(inner.SizeVersion > sizeVersion && inner.Version > version);
        Assert.Equal(new Vector2(180, 480), inner.Size);
        // The panel now reaches from 390 to 590, so its middle is at 490.
        AssertNear(new Vector3(490, 0, 0), inner.Position);

        inner.InsetMin = new Vector2(30, 20);
        // The size is 200 - 30 - 10 by 500 - 20 - 10, as the margin at the upper right stays.
        Assert.Equal(new Vector2(160, 470), inner.Size);
        Assert.Equal(new Vector2(-10, -10), inner.InsetMax);
    }

    [Fact]
    public void ChildIsFoundByPath()
    {
        using var world = new World();
        var root = new SceneObject("root");
        new SceneObject("A", root);
        var second = new SceneObject("A", root) { ActiveSelf = false };
        var deep = new SceneObject("B", second);
        // The first A has no B, so the search has to go on with the second one, although that is
        // inactive.
        Assert.Same(deep, root.Child("A/B"));
        Assert.Null(root.Child("B"));
        // A search from the scene finds nothing here because the second A is inactive.
        Assert.Null(Scenes.FindObject("root/A/B"));
        deep.Transform.SetParent(root.Transform);
        deep.Transform.MoveToFirst();
        Assert.Equal(0, deep.Transform.SiblingIndex);
        deep.Transform.SiblingIndex = 99;
        // With three children, 99 is limited to the last index.
        Assert.Equal(2, deep.Transform.SiblingIndex);
    }
}
