using Kelto.Editors;
using RTE;

namespace Kelto.Tests;

/// <summary>The free camera of the tools, and the outlines of colliders.</summary>
public class ToolViewTests
{
    [Fact]
    public void CameraOrbitsAndMovesToSelectedObject()
    {
        using var world = new World();
        var camera = new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var ball = new SceneObject("Ball").Add<SphereCollider>();
        ball.Transform.Position = new Vector3(2, 0, 0);
        RTECamera.Initialize(camera);

        // Orbit around the center: the distance stays the same, and the camera still looks at the center.
        Press(Key.LeftAlt);
        Press(Key.MouseLeft);
        InputFeed.MovePointer(new Vector2(700, 500));
        Step();
        Assert.Equal(10, camera.Transform.Position.Length(), 3);
        Assert.True((camera.Transform.Position.Normalized() + camera.Transform.Forward).Length() < 0.001f);
        Assert.True(camera.Transform.Position.X != 0);
        Release(Key.MouseLeft);
        Release(Key.LeftAlt);

        // A middle click on the ball moves it to the center of the screen.
        var seen = camera.WorldToScreen(ball.Transform.Position);
        InputFeed.MovePointer(new Vector2(seen.X, seen.Y));
        Step();
        Press(Key.MouseMiddle);
        Release(Key.MouseMiddle);
        for (var i = 0; i < 60; i++) Step();
        seen = camera.WorldToScreen(ball.Transform.Position);
        Assert.True(Vector2.Distance(new Vector2(seen.X, seen.Y), Screen.Size / 2) < 40);

        // The wheel must still move the camera when it has reached the object.
        RTECamera.Focus([ball.Object]);
        for (var i = 0; i < 60; i++) Step();
        var before = camera.Transform.Position;
        InputFeed.Scroll(new Vector2(0, 5));
        Step();
        Assert.Equal(0.4f, Vector3.Distance(before, camera.Transform.Position), 3);

        // The whole object must be visible, even with a narrow field of view.
        camera.FieldOfView = 20;
        var tip = new SceneObject("Tip", ball.Object).Transform;
        tip.LocalPosition = Vector3.UnitY * 4;
        RTECamera.Focus([ball.Object]);
        for (var i = 0; i < 60; i++) Step();
        Assert.InRange(camera.WorldToScreen(tip.Position).Y, 0, Screen.Height);

        // Moving the pointer to the right always turns the camera to the right, whatever direction it looks in.
        for (var angle = 0; angle < 360; angle += 7)
        {
            camera.Transform.LocalAngles = new Vector3(20, angle, 0);
            Press(Key.MouseRight);
            InputFeed.MovePointer(Input.Pointer + Vector2.UnitX * 40);
            Step();
            Assert.Equal(12, Angles.Difference(angle, camera.Transform.WorldAngles.Y), 0.1f);
            Release(Key.MouseRight);
        }

        void Step()
        {
            world.Step();
            RTECamera.Update();
        }

        void Press(Key key)
        {
            InputFeed.Set(key, isDown: true);
            Step();
        }

        void Release(Key key)
        {
            InputFeed.Set(key, isDown: false);
            Step();
        }
    }

    /// <summary>A box has 12 edges, and a sphere has 4 circles of 36 lines. Without a collider, the component switches itself off.</summary>
    [Fact]
    public void OutlinesShowCurrentColliders()
    {
        using var world = new World();
        foreach (var name in (string[])["EditorCamera", "Another"]) new SceneObject(name).Add<Camera>();
        var sceneObject = new SceneObject("Thing");
        sceneObject.Transform.Position = new Vector3(0, 0, 5);
        sceneObject.Add<SphereCollider>();
        var box = sceneObject.Add<BoxCollider>();
        var drawer = sceneObject.Add<WireframeDrawer>();
        drawer.ColliderWireframeMaterial = new Material(Shader.BuiltIn("Particle"));
        Assert.Equal(12, Lines());
        box.Destroy();
        world.Step();
        Assert.Equal(4 * 36, Lines());
        sceneObject.Get<SphereCollider>()!.Destroy();
        world.Step();
        Assert.Equal(0, Lines());
        Assert.False(drawer.DrawColliderOn);

        int Lines()
        {
            world.Step();
            return TemporaryShapes.LineCount;
        }
    }
}
