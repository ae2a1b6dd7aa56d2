/*
 * Renders models, trails, projectors and temporary shapes through a camera and compares single
 * pixels. With the camera set up by the constructor, world position (x, y) appears at pixel (32 +
 * 10x, 24 + 10y); tests that look down from above move and turn it themselves. AddModel and
 * CreateSquare build the scenes. Many tests first store a pixel and later compare with it, because
 * lit colors depend on the shader. Material.Globals and Quality are static, so they apply to
 * everything drawn and not to one model.
 */
namespace Engine.Tests;

public sealed class WorldDrawingTests : IDisposable
{
    readonly RenderingWorld window = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();

    /// <summary>
    /// OrthographicSize is half of the visible height: 48 pixels × 0.1 = 4.8 units, half of which
    /// is 2.4.
    /// </summary>
    public WorldDrawingTests()
    {
        // One pixel is 0.1 world units.
        camera.Transform.Position = new Vector3(0, 0, -10);
        (camera.IsOrthographic, camera.OrthographicSize, camera.AllowsMultisampling) = (true, 2.4f, false);
    }

    public void Dispose() => window.Dispose();

    [Fact]
    public void HiddenUnitShowsColorOfItsSide()
    {
        Material.Globals.Set("_FriendBlockedColor", Color.Parse("#00FF00"));
        Material.Globals.Set("_EnemyBlockedColor", Color.Parse("#FF0000"));
        // The wall covers x from 22 to 42 and the unit behind it from 27 to 37. Pixel 32 therefore
        // sees both and pixel 40 only the wall.
        AddModel<MeshRenderer>("wall", "Toon", CreateSquare(1, 0));
        var unit = AddModel<MeshRenderer>("unit", "Figure", CreateSquare(0.5f, 0));
        unit.Transform.Position = new Vector3(0, 0, 3);
        window.RenderFrame();
        var wall = window.GetPixel(40, 24);
        // As long as _IsFriend is not set, a hidden unit leaves no trace.
        Assert.Equal(wall, window.GetPixel(32, 24));

        unit.Material!.Set("_IsFriend", 1);
        window.RenderFrame();
        // The color of the unit's side shines through the wall.
        Assert.Equal([$"{wall[..2]}FF{wall[4..]}", wall], [window.GetPixel(32, 24), window.GetPixel(40, 24)]);

        // Only the red channel rises to FF. Green and blue keep the wall's values, so the side's
        // color is added to the wall and does not replace it.
        unit.Material.Set("_IsFriend", 0);
        window.RenderFrame();
        Assert.Equal($"FF{wall[2..]}", window.GetPixel(32, 24));

        // A unit that is only partly inside an object does not count as hidden.
        foreach (var far in (float[])[-3, 0.3f])
        {
            // At z = -3 the unit stands in front of the wall. At 0.3 it is behind it, but too
            // close to count as hidden.
            unit.Transform.Position = new Vector3(0, 0, far);
            window.RenderFrame();
            Assert.NotEqual("FF", window.GetPixel(32, 24)[..2]);
        }
    }

    [Fact]
    public void BladeTrailIsCurvedAtLowFrameRate()
    {
        var blade = new SceneObject("blade").Add<TrailRenderer>();
        (blade.SharedMaterial, blade.Reach, blade.Lifetime, blade.IsEmitting) = (new Material(Shader.BuiltIn("Particle")), new Spread(1, 2), 1, true);
        // The blade turns by 90 degrees between two frames, and its band reaches from 1 to 2 units
        // from the hilt.
        blade.Transform.Forward = Vector3.UnitX;
        window.RenderFrame();
        blade.Transform.Forward = Vector3.UnitY;
        window.RenderFrame();
        // Halfway along the curve, 1.6 units from the hilt. A straight band would end at 1.4 units.
        Assert.Equal("FFFFFF", window.GetPixel(32 + 11, 24 + 11));
        // This pixel is about 0.6 units from the hilt, below the inner edge of the band at 1, so
        // it must stay empty.
        Assert.NotEqual("FFFFFF", window.GetPixel(32 + 4, 24 + 4));

        blade.IsEmitting = false;
        // The frames have to outlast the Lifetime of 1, so that the newest part of the trail is
        // gone too.
        for (var i = 0; i < 70; i++) window.RenderFrame();
        Assert.NotEqual("FFFFFF", window.GetPixel(32 + 11, 24 + 11));
    }

    /// <summary>
    /// The object moves along its own forward axis, so a band spread along that axis would have no
    /// width. As a ribbon it spreads across the path instead: 0.3 units to each side give y from 21
    /// to 27. Pixels 22 and 26 are inside and 30 is outside.
    /// </summary>
    [Fact]
    public void ThrownObjectLeavesRibbonFacingCamera()
    {
        var thrown = new SceneObject("thrown").Add<TrailRenderer>();
        (thrown.SharedMaterial, thrown.Reach, thrown.Lifetime) = (new Material(Shader.BuiltIn("Particle")), new Spread(-0.3f, 0.3f), 1);
        (thrown.IsRibbon, thrown.IsEmitting, thrown.Transform.Forward) = (true, true, Vector3.UnitX);
        window.RenderFrame();
        thrown.Transform.Position = new Vector3(2, 0, 0);
        window.RenderFrame();
        Assert.Equal(["FFFFFF", "FFFFFF"], [window.GetPixel(42, 22), window.GetPixel(42, 26)]);
        Assert.NotEqual("FFFFFF", window.GetPixel(42, 30));
    }

    /// <summary>
    /// The count of 1024 stands for more samples than the device offers. The camera must still draw
    /// with fewer instead of failing.
    /// </summary>
    [Fact]
    public void UnsupportedSampleCountIsReduced()
    {
        (camera.AllowsMultisampling, Quality.Samples) = (true, 1024);
        AddModel<MeshRenderer>("square", "Unlit", CreateSquare(1, 0));
        window.RenderFrame();
        Assert.Equal("FFFFFF", window.GetPixel(32, 24));
    }

    [Fact]
    public void BatchedMeshesStillMoveHideAndChange()
    {
        var room = new SceneObject("room");
        var (left, right) = (AddModel<MeshRenderer>("left", "Unlit", CreateSquare(0.3f, 0)), AddModel<MeshRenderer>("right", "Unlit", CreateSquare(0.3f, 0)));
        // AddModel gives each model its own material. Sharing one is what lets both squares go
        // into a single draw call.
        right.SharedMaterial = left.SharedMaterial;
        foreach (var square in new[] { left, right }) square.Transform.SetParent(room.Transform);
        new SceneObject("ensemble").Add<MeshBatch>().Of = room;
        (left.Transform.Position, right.Transform.Position) = (new Vector3(-1, 0, 0), new Vector3(1, 0, 0));
        Assert.Equal(("FFFFFF", "FFFFFF", 1), RenderAndRead());

        // At y = 5 the square is above the view, which ends at 2.4. The batch must follow the move
        // although it was created earlier.
        left.Transform.Position = new Vector3(-1, 5, 0);
        Assert.Equal(("000000", "FFFFFF", 1), RenderAndRead());

        left.Transform.Position = new Vector3(-1, 0, 0);
        // Material belongs to this renderer alone, unlike SharedMaterial, so right stays white.
        // The different material takes left out of the common draw call, which makes two.
        left.Material!.Set("_Color", Color.Parse("#FF0000"));
        Assert.Equal(("FF0000", "FFFFFF", 2), RenderAndRead());

        // With the common material back, both squares are drawn in one call again.
        left.SharedMaterial = right.SharedMaterial;
        Assert.Equal(("FFFFFF", "FFFFFF", 1), RenderAndRead());

        // The batch must drop the destroyed square and keep drawing the other.
        right.Object.DestroyNow();
        Assert.Equal(("FFFFFF", "000000", 1), RenderAndRead());

        (string Left, string Right, int Draws) RenderAndRead()
        {
            // The counter only grows, so the difference before and after the frame is the number
            // of calls in it.
            var before = Device.DrawCount;
            window.RenderFrame();
            return (window.GetPixel(22, 24), window.GetPixel(42, 24), Device.DrawCount - before);
        }
    }

    [Fact]
    public void SkinnedMeshFollowsJointsAndBakesItsPose()
    {
        var bone = new SceneObject("bone");
        bone.Transform.Position = new Vector3(1, 0, 0);
        // All vertices follow joint 1. Its inverse bind matrix moves the square to (-1, 0, 0)
        // relative to the joint, and the joint at (1, 0, 0) brings it back to the origin, pixel
        // 32.
        var figure = AddModel<SkinnedMeshRenderer>("figure", "Figure", CreateSquare(0.3f, 1, Matrix4x4.Identity, Matrix4x4.CreateTranslation(-1, 0, 0)));
        // The position in this array is the joint number in the vertices and the index of the
        // inverse bind matrix, so the order must match.
        figure.Bones = [new SceneObject("root").Transform, bone.Transform];
        window.RenderFrame();
        Assert.NotEqual("000000", window.GetPixel(32, 24));

        // Rotating the joint by 90 degrees moves the square from its left side to above it.
        bone.Transform.LocalAngles = new Vector3(0, 0, -90);
        window.RenderFrame();
        Assert.Equal("000000", window.GetPixel(32, 24));
        Assert.NotEqual("000000", window.GetPixel(42, 34));
        // The turn takes (-1, 0) to (0, 1) around the joint, so the square is now at (1, 1), pixel
        // (42, 34). Picking by ray must use this pose and not the resting mesh.
        Assert.NotNull(figure.FindDistance(new Ray(new Vector3(1, 1, -5), Vector3.UnitZ)));
        Assert.Null(figure.FindDistance(new Ray(new Vector3(0, 0, -5), Vector3.UnitZ)));

        // The joints hold the square at (1, 1, 0) in the world even when the figure moves. The
        // baked mesh is relative to the figure, so its center is (1, 1, 0) - (0, 1, 0) = (1, 0,
        // 0).
        figure.Transform.Position = new Vector3(0, 1, 0);
        Assert.True(Vector3.Distance(figure.BakePose()!.Bounds.Center, new Vector3(1, 0, 0)) < 1e-5f);
    }

    [Fact]
    public void SunCastsShadows()
    {
        camera.Transform.Position = new Vector3(0, 10, 0);
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        var ground = AddModel<MeshRenderer>("ground", "Toon", CreateSquare(2, 0));
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        var roof = AddModel<MeshRenderer>("roof", "Toon", CreateSquare(0.5f, 0));
        roof.Transform.LocalAngles = new Vector3(90, 0, 0);
        // The roof is 1 unit above the ground. Light along (1, -1, 0) shifts its shadow by 1 to x
        // = 0, which is pixel 32, while the roof itself covers only x from 17 to 27.
        roof.Transform.Position = new Vector3(-1, 1, 0);
        window.RenderFrame();
        var before = window.GetPixel(32, 24);

        // The sun shines from the upper left, so the shadow is one unit to the right of the object.
        var sun = new SceneObject("sun").Add<Light>();
        sun.Transform.Forward = new Vector3(1, -1, 0);
        sun.Add<Atmosphere>();
        window.RenderFrame();
        // Pixel (32, 10) is about 1.35 units from the center and outside the shadow, which ends at
        // 0.5. It serves as the lit ground for comparison.
        Assert.NotEqual(window.GetPixel(32, 10), window.GetPixel(32, 24));
        ground.ReceivesShadows = false;
        window.RenderFrame();
        Assert.Equal(window.GetPixel(32, 10), window.GetPixel(32, 24));
        (ground.ReceivesShadows, Quality.Shadows) = (true, ShadowQuality.None);
        // The ground receives shadows again, so only the quality setting can remove the shadow
        // now.
        window.RenderFrame();
        Assert.Equal(window.GetPixel(32, 10), window.GetPixel(32, 24));

        Material.Globals.Set("_Stage", 5);
        window.RenderFrame();
        Assert.NotEqual(before, window.GetPixel(32, 24));
        // The effect of the light and its atmosphere must end with the object, even though _Stage
        // keeps its value.
        sun.Object.DestroyNow();
        window.RenderFrame();
        Assert.Equal(before, window.GetPixel(32, 24));
    }

    [Fact]
    public void TextureQualityKeepsPositionOfPaintedGround()
    {
        camera.Transform.Position = new Vector3(0, 10, 0);
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        // The vertices of CreateSquare all have the same Uv, so the place of the painting cannot
        // come from the mesh.
        var ground = AddModel<MeshRenderer>("ground", "Painted", CreateSquare(2, 0));
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        // Four units wide: red on the left, blue on the right.
        byte[][] colors = [[255, 0, 0, 255], [0, 0, 255, 255]];
        // The column is i % 400, and dividing it by 200 gives 0 for the red half and 1 for the
        // blue one.
        ground.Material!.Set("_Diffuse", new Texture("painting", 400, 4, [.. Enumerable.Range(0, 1600).SelectMany(i => colors[i % 400 / 200])]) { HasMipmaps = true });
        window.RenderFrame();
        // The ground covers x from 12 to 52 with the border of the colors at 32, so both pixels
        // are well inside their halves.
        var (left, right) = (window.GetPixel(17, 24), window.GetPixel(47, 24));
        Assert.NotEqual(left, right);
        // The painting must keep its place when the texture gets smaller, and also when 0 brings
        // back the full size.
        foreach (var reduction in (int[])[1, 2, 0])
        {
            Quality.TextureReduction = reduction;
            window.RenderFrame();
            Assert.Equal((reduction, left, right), (reduction, window.GetPixel(17, 24), window.GetPixel(47, 24)));
        }
    }

    [Fact]
    public void DissolvedModelHasNoOutlineAndShadow()
    {
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        camera.Transform.Position = new Vector3(0, 10, 0);
        var ground = AddModel<MeshRenderer>("ground", "Toon", CreateSquare(2, 0));
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        var sun = new SceneObject("sun").Add<Light>();
        sun.Transform.Forward = new Vector3(1, -1, 0);
        window.RenderFrame();
        // Pixel 22 is where the figure will stand, and pixel 32 is where its shadow will fall, one
        // unit to the right.
        var (left, right) = (window.GetPixel(22, 24), window.GetPixel(32, 24));

        var figure = AddModel<MeshRenderer>("figure", "Dissolve", Shapes.Box());
        figure.Transform.Position = new Vector3(-1, 1, 0);
        window.RenderFrame();
        // Both pixels must change first. Otherwise the comparison after dissolving would prove
        // nothing.
        Assert.True(window.GetPixel(22, 24) != left && window.GetPixel(32, 24) != right);
        figure.Material!.Set("_DissolveValue", 0);
        window.RenderFrame();
        Assert.Equal((left, right), (window.GetPixel(22, 24), window.GetPixel(32, 24)));
    }

    [Fact]
    public void UnitOutsideArenaHasNoFog()
    {
        var figure = AddModel<MeshRenderer>("figure", "Figure", CreateSquare(0.5f, 0));
        // This shader comes from the shipped content and replaces the built-in one given to
        // AddModel.
        figure.Material!.Shader = window.Load<Shader>("Character_SB.shader");
        window.RenderFrame();
        var clear = window.GetPixel(32, 24);
        Material.Globals.Set("_Fog", new Vector4(1, 5, -100, -200));
        window.RenderFrame();
        Assert.NotEqual(clear, window.GetPixel(32, 24));
        // The fog values stay set, so this switch alone must bring back the clear color.
        Material.Globals.Set("BATTLEMAPSETTING", 0);
        window.RenderFrame();
        Assert.Equal(clear, window.GetPixel(32, 24));
    }

    [Fact]
    public void SceneryInFrontOfStageDisappears()
    {
        camera.IsOrthographic = false;
        camera.Transform.Position = new Vector3(0, 2, -8);
        var wall = AddModel<MeshRenderer>("wall", "Backdrop", CreateSquare(2, 0));
        // From the camera at z = -8, the wall at z = -4 stands before the origin and the one at z
        // = 8 behind it. Once _Stage is set, only the nearer one may vanish.
        Assert.Equal([true, true], [IsVisible(new Vector3(0, 2, -4)), IsVisible(new Vector3(0, 2, 8))]);
        Material.Globals.Set("_Stage", 3);
        Assert.Equal([false, true], [IsVisible(new Vector3(0, 2, -4)), IsVisible(new Vector3(0, 2, 8))]);

        bool IsVisible(Vector3 position)
        {
            wall.Transform.Position = position;
            // Camera and wall are turned toward each other, so the wall is in the middle of the
            // picture at both distances.
            camera.Transform.Forward = position - camera.Transform.Position;
            wall.Transform.Forward = camera.Transform.Forward;
            window.RenderFrame();
            // Half transparent scenery consists of dots, so check several pixels.
            return Enumerable.Range(30, 5).Any(x => window.GetPixel(x, 24) != "000000");
        }
    }

    [Fact]
    public void ProjectedRangeStaysInsideBorder()
    {
        camera.Transform.Position = new Vector3(0, 10, 0);
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        var material = new Material(Shader.BuiltIn("Projection"));
        material.Set("_Shape", 3);
        material.Set("_MainColor", Color.Parse("#0000FF"));
        material.Set("border", new Vector4(0, 0, 0, 1));
        var range = new SceneObject("range").Add<Projector>();
        (range.SharedMaterial, range.OrthographicSize) = (material, 1.5f);
        range.Transform.Position = new Vector3(0.5f, 2.5f, 0);
        range.Transform.LocalAngles = new Vector3(90, 0, 0);

        window.RenderFrame();
        // The projector reaches from x = -1 to 2. Pixel 38 (x = 0.65) is inside the border, 45 (x
        // = 1.35) is in reach but past the border, and 20 is out of reach. The range shows
        // although no model lies below it.
        Assert.Equal(["0000FF", "000000", "000000"], [window.GetPixel(38, 24), window.GetPixel(45, 24), window.GetPixel(20, 24)]);

        // The table covers the right half. The right part of its top is outside of the border.
        var table = AddModel<MeshRenderer>("table", "Unlit", CreateSquare(1, 0));
        table.Transform.LocalAngles = new Vector3(90, 0, 0);
        table.Transform.Position = new Vector3(1, 1, 0);
        window.RenderFrame();
        Assert.Equal("FFFFFF", window.GetPixel(38, 24));
        // A model hides the range unless it takes projections. Even then the border applies, so
        // pixel 45 stays white.
        table.TakesProjections = true;
        window.RenderFrame();
        Assert.Equal(["0000FF", "FFFFFF"], [window.GetPixel(38, 24), window.GetPixel(45, 24)]);
        // The table is now above the projector at 2.5, which shines downward, so its top stays
        // white.
        table.Transform.Position = new Vector3(1, 3, 0);
        window.RenderFrame();
        Assert.Equal("FFFFFF", window.GetPixel(38, 24));
    }

    [Fact]
    public void ShapesFaceOutwardAndTemporaryOnesLastOneFrame()
    {
        var white = new Material(Shader.BuiltIn("Unlit"));
        var blue = new Material(Shader.BuiltIn("Unlit"));
        blue.Set("_Color", Color.Parse("#0000FF"));
        var inside = Shapes.Square();
        foreach (var shape in (Mesh[])[Shapes.Box(), Shapes.Ball(), Shapes.Cylinder()])
        {
            // Rotate each side to the front once. If a side faced the wrong way, the blue square inside would be visible.
            foreach (var angles in (Vector3[])[Vector3.Zero, new(90, 0, 0), new(-90, 0, 0), new(0, 90, 0), new(0, 180, 0)])
            {
                // Temporary shapes last one frame, so all of them are drawn anew for every angle.
                TemporaryShapes.Draw(inside, blue, Vector3.Zero, Quaternion.Identity);
                TemporaryShapes.Draw(shape, white, Vector3.Zero, Angles.ToRotation(angles));
                // The line at y = 2 appears at pixel row 24 + 20 = 44, clear of the shapes.
                TemporaryShapes.Line(new Vector3(-2, 2, 0), new Vector3(2, 2, 0), Color.Parse("#FF0000"));
                window.RenderFrame();
                Assert.Equal((shape.Name, angles, "FFFFFF", "FF0000"), (shape.Name, angles, window.GetPixel(33, 25), window.GetPixel(32, 44)));
            }
            // Nothing was drawn since the last frame, so the picture must be empty.
            window.RenderFrame();
            Assert.Equal("000000", window.GetPixel(33, 25));
        }
    }

    /// <summary>
    /// Each call creates a new material, so changing one model does not affect another unless a
    /// test shares the material.
    /// </summary>
    static T AddModel<T>(string name, string shader, Mesh mesh) where T : ModelRenderer, new()
    {
        var renderer = new SceneObject(name).Add<T>();
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, new Material(Shader.BuiltIn(shader)));
        return renderer;
    }

    /// <summary>A square that faces -z and follows one joint.</summary>
    static Mesh CreateSquare(float half, uint bone, params Matrix4x4[] inverseBinds)
    {
        // Seen from -z the corners run clockwise from the upper left. The triangles 0, 1, 2 and 0,
        // 2, 3 use that order, which decides the visible side.
        Vector2[] corners = [new(-half, half), new(half, half), new(half, -half), new(-half, -half)];
        var vertices = Array.ConvertAll(corners, corner => new MeshVertex
        {
            Position = new Vector3(corner, 0),
            Normal = MeshVertex.Pack(-Vector3.UnitZ),
            Uv = new Vector2(0, -1),
            Color = new Color(0.5f, 0.5f, 0.5f, 0.06f).ToBytes(),
            Joints = bone,
            Weights = 255,
        });
        // Without matrices InverseBinds is an empty array, as for the models that have no joints.
        return new Mesh("square", vertices, [0, 1, 2, 0, 2, 3]) { InverseBinds = inverseBinds };
    }
}
