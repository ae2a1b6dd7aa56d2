namespace Engine.Tests;

public sealed class WorldDrawingTests : IDisposable
{
    readonly Studio studio = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();

    public WorldDrawingTests()
    {
        // One pixel is a tenth of a unit.
        camera.Transform.Position = new Vector3(0, 0, -10);
        (camera.IsOrthographic, camera.OrthographicSize, camera.AllowsMultisampling) = (true, 2.4f, false);
    }

    public void Dispose() => studio.Dispose();

    [Fact]
    public void SceneryHidesUnitsButShowsWhoseTheyAre()
    {
        Material.Globals.Set("_FriendBlockedColor", Color.Parse("#00FF00"));
        Material.Globals.Set("_EnemyBlockedColor", Color.Parse("#FF0000"));
        Stand<MeshRenderer>("wall", "Toon", Square(1, 0));
        var unit = Stand<MeshRenderer>("unit", "Figure", Square(0.5f, 0));
        unit.Transform.Position = new Vector3(0, 0, 3);
        studio.Draw();
        var wall = studio.At(40, 24);
        Assert.Equal(wall, studio.At(32, 24));

        unit.Material!.Set("_IsFriend", 1);
        studio.Draw();
        // They shine through it.
        Assert.Equal([$"{wall[..2]}FF{wall[4..]}", wall], [studio.At(32, 24), studio.At(40, 24)]);

        unit.Material.Set("_IsFriend", 0);
        studio.Draw();
        Assert.Equal($"FF{wall[2..]}", studio.At(32, 24));

        // Who only sinks into something is not hidden.
        foreach (var far in (float[])[-3, 0.3f])
        {
            unit.Transform.Position = new Vector3(0, 0, far);
            studio.Draw();
            Assert.NotEqual("FF", studio.At(32, 24)[..2]);
        }
    }

    [Fact]
    public void ABladeLeavesAnArcHoweverFewPicturesThereAre()
    {
        var blade = new SceneObject("blade").Add<TrailRenderer>();
        (blade.SharedMaterial, blade.Reach, blade.Lifetime, blade.IsEmitting) = (new Material(Shader.BuiltIn("Particle")), new Spread(1, 2), 1, true);
        blade.Transform.Forward = Vector3.UnitX;
        studio.Draw();
        blade.Transform.Forward = Vector3.UnitY;
        studio.Draw();
        // Halfway, 1.6 from the hilt: a straight band would end at 1.4.
        Assert.Equal("FFFFFF", studio.At(32 + 11, 24 + 11));
        Assert.NotEqual("FFFFFF", studio.At(32 + 4, 24 + 4));

        blade.IsEmitting = false;
        for (var i = 0; i < 70; i++) studio.Draw();
        Assert.NotEqual("FFFFFF", studio.At(32 + 11, 24 + 11));
    }

    [Fact]
    public void WhatFliesDrawsARibbonThatTheCameraSeesBroad()
    {
        var thrown = new SceneObject("thrown").Add<TrailRenderer>();
        (thrown.SharedMaterial, thrown.Reach, thrown.Lifetime) = (new Material(Shader.BuiltIn("Particle")), new Spread(-0.3f, 0.3f), 1);
        (thrown.IsRibbon, thrown.IsEmitting, thrown.Transform.Forward) = (true, true, Vector3.UnitX);
        studio.Draw();
        thrown.Transform.Position = new Vector3(2, 0, 0);
        studio.Draw();
        Assert.Equal(["FFFFFF", "FFFFFF"], [studio.At(42, 22), studio.At(42, 26)]);
        Assert.NotEqual("FFFFFF", studio.At(42, 30));
    }

    [Fact]
    public void WhoeverWantsSmootherEdgesThanTheCardHasStillSeesSomething()
    {
        (camera.AllowsMultisampling, Quality.Samples) = (true, 1024);
        Stand<MeshRenderer>("square", "Unlit", Square(1, 0));
        studio.Draw();
        Assert.Equal("FFFFFF", studio.At(32, 24));
    }

    [Fact]
    public void WhatIsDrawnTogetherStillMovesHidesAndChangesByItself()
    {
        var room = new SceneObject("room");
        var (left, right) = (Stand<MeshRenderer>("left", "Unlit", Square(0.3f, 0)), Stand<MeshRenderer>("right", "Unlit", Square(0.3f, 0)));
        right.SharedMaterial = left.SharedMaterial;
        foreach (var square in new[] { left, right }) square.Transform.SetParent(room.Transform);
        new SceneObject("ensemble").Add<Ensemble>().Of = room;
        (left.Transform.Position, right.Transform.Position) = (new Vector3(-1, 0, 0), new Vector3(1, 0, 0));
        Assert.Equal(("FFFFFF", "FFFFFF", 1), Look());

        left.Transform.Position = new Vector3(-1, 5, 0);
        Assert.Equal(("000000", "FFFFFF", 1), Look());

        left.Transform.Position = new Vector3(-1, 0, 0);
        left.Material!.Set("_Color", Color.Parse("#FF0000"));
        Assert.Equal(("FF0000", "FFFFFF", 2), Look());

        left.SharedMaterial = right.SharedMaterial;
        Assert.Equal(("FFFFFF", "FFFFFF", 1), Look());

        right.Object.DestroyNow();
        Assert.Equal(("FFFFFF", "000000", 1), Look());

        (string Left, string Right, int Draws) Look()
        {
            var before = Device.DrawCount;
            studio.Draw();
            return (studio.At(22, 24), studio.At(42, 24), Device.DrawCount - before);
        }
    }

    [Fact]
    public void ShapesFollowTheirBonesAndCanBeTakenFromThem()
    {
        var bone = new SceneObject("bone");
        bone.Transform.Position = new Vector3(1, 0, 0);
        var figure = Stand<SkinnedMeshRenderer>("figure", "Figure", Square(0.3f, 1, Matrix4x4.Identity, Matrix4x4.CreateTranslation(-1, 0, 0)));
        figure.Bones = [new SceneObject("root").Transform, bone.Transform];
        studio.Draw();
        Assert.NotEqual("000000", studio.At(32, 24));

        // A quarter turn about the bone carries the square from its left to above it.
        bone.Transform.LocalAngles = new Vector3(0, 0, -90);
        studio.Draw();
        Assert.Equal("000000", studio.At(32, 24));
        Assert.NotEqual("000000", studio.At(42, 34));
        Assert.NotNull(figure.FindDistance(new Ray(new Vector3(1, 1, -5), Vector3.UnitZ)));
        Assert.Null(figure.FindDistance(new Ray(new Vector3(0, 0, -5), Vector3.UnitZ)));

        figure.Transform.Position = new Vector3(0, 1, 0);
        Assert.True(Vector3.Distance(figure.BakePose()!.Bounds.Center, new Vector3(1, 0, 0)) < 1e-5f);
    }

    [Fact]
    public void TheSunCastsShadowsOnTheGround()
    {
        camera.Transform.Position = new Vector3(0, 10, 0);
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        var ground = Stand<MeshRenderer>("ground", "Toon", Square(2, 0));
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        var roof = Stand<MeshRenderer>("roof", "Toon", Square(0.5f, 0));
        roof.Transform.LocalAngles = new Vector3(90, 0, 0);
        roof.Transform.Position = new Vector3(-1, 1, 0);
        studio.Draw();
        var before = studio.At(32, 24);

        // From the upper left: the shadow falls a unit to the right of what casts it.
        var sun = new SceneObject("sun").Add<Light>();
        sun.Transform.Forward = new Vector3(1, -1, 0);
        sun.Add<Atmosphere>();
        studio.Draw();
        Assert.NotEqual(studio.At(32, 10), studio.At(32, 24));
        ground.ReceivesShadows = false;
        studio.Draw();
        Assert.Equal(studio.At(32, 10), studio.At(32, 24));
        (ground.ReceivesShadows, Quality.Shadows) = (true, ShadowQuality.None);
        studio.Draw();
        Assert.Equal(studio.At(32, 10), studio.At(32, 24));

        Material.Globals.Set("_Stage", 5);
        studio.Draw();
        Assert.NotEqual(before, studio.At(32, 24));
        sun.Object.DestroyNow();
        studio.Draw();
        Assert.Equal(before, studio.At(32, 24));
    }

    [Fact]
    public void PaintedGroundLooksTheSameAtEveryTextureQuality()
    {
        camera.Transform.Position = new Vector3(0, 10, 0);
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        var ground = Stand<MeshRenderer>("ground", "Painted", Square(2, 0));
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        // Four units wide: red on the left, blue on the right.
        byte[][] colors = [[255, 0, 0, 255], [0, 0, 255, 255]];
        ground.Material!.Set("_Diffuse", new Texture("painting", 400, 4, [.. Enumerable.Range(0, 1600).SelectMany(i => colors[i % 400 / 200])]) { HasMipmaps = true });
        studio.Draw();
        var (left, right) = (studio.At(17, 24), studio.At(47, 24));
        Assert.NotEqual(left, right);
        foreach (var reduction in (int[])[1, 2, 0])
        {
            Quality.TextureReduction = reduction;
            studio.Draw();
            Assert.Equal((reduction, left, right), (reduction, studio.At(17, 24), studio.At(47, 24)));
        }
    }

    [Fact]
    public void AFigureThatFallsToAshTakesItsLineAndItsShadowAlong()
    {
        camera.Transform.LocalAngles = new Vector3(90, 0, 0);
        camera.Transform.Position = new Vector3(0, 10, 0);
        var ground = Stand<MeshRenderer>("ground", "Toon", Square(2, 0));
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        var sun = new SceneObject("sun").Add<Light>();
        sun.Transform.Forward = new Vector3(1, -1, 0);
        studio.Draw();
        var (left, right) = (studio.At(22, 24), studio.At(32, 24));

        var figure = Stand<MeshRenderer>("figure", "Dissolve", Shapes.Box());
        figure.Transform.Position = new Vector3(-1, 1, 0);
        studio.Draw();
        Assert.True(studio.At(22, 24) != left && studio.At(32, 24) != right);
        figure.Material!.Set("_DissolveValue", 0);
        studio.Draw();
        Assert.Equal((left, right), (studio.At(22, 24), studio.At(32, 24)));
    }

    [Fact]
    public void TheAirOfAnArenaStaysAwayFromWhoIsShownElsewhere()
    {
        var figure = Stand<MeshRenderer>("figure", "Figure", Square(0.5f, 0));
        figure.Material!.Shader = studio.Load<Shader>("Character_SB.shader");
        studio.Draw();
        var clear = studio.At(32, 24);
        Material.Globals.Set("_Fog", new Vector4(1, 5, -100, -200));
        studio.Draw();
        Assert.NotEqual(clear, studio.At(32, 24));
        Material.Globals.Set("BATTLEMAPSETTING", 0);
        studio.Draw();
        Assert.Equal(clear, studio.At(32, 24));
    }

    [Fact]
    public void SceneryGivesWayWhereItHidesTheGround()
    {
        camera.IsOrthographic = false;
        camera.Transform.Position = new Vector3(0, 8, -8);
        var wall = Stand<MeshRenderer>("wall", "Backdrop", Square(1, 0));
        Assert.Equal([true, true], [IsSeen(new Vector3(0, 4, -4)), IsSeen(new Vector3(0, 4, 8))]);
        Material.Globals.Set("_Stage", 3);
        Assert.Equal([false, true], [IsSeen(new Vector3(0, 4, -4)), IsSeen(new Vector3(0, 4, 8))]);

        bool IsSeen(Vector3 place)
        {
            wall.Transform.Position = place;
            camera.Transform.Forward = place - camera.Transform.Position;
            wall.Transform.Forward = camera.Transform.Forward;
            studio.Draw();
            return studio.At(32, 24) != "000000";
        }
    }

    [Fact]
    public void RangesLieOnTheGroundWithinTheirBorder()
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

        studio.Draw();
        Assert.Equal(["0000FF", "000000", "000000"], [studio.At(38, 24), studio.At(45, 24), studio.At(20, 24)]);

        // A table that covers the right half; the other half of its top lies beyond the border.
        var table = Stand<MeshRenderer>("table", "Unlit", Square(1, 0));
        table.Transform.LocalAngles = new Vector3(90, 0, 0);
        table.Transform.Position = new Vector3(1, 1, 0);
        studio.Draw();
        Assert.Equal("FFFFFF", studio.At(38, 24));
        table.TakesProjections = true;
        studio.Draw();
        Assert.Equal(["0000FF", "FFFFFF"], [studio.At(38, 24), studio.At(45, 24)]);
        table.Transform.Position = new Vector3(1, 3, 0);
        studio.Draw();
        Assert.Equal("FFFFFF", studio.At(38, 24));
    }

    [Fact]
    public void SimpleShapesAreSeenFromOutsideAndSketchesForOneFrame()
    {
        var white = new Material(Shader.BuiltIn("Unlit"));
        var blue = new Material(Shader.BuiltIn("Unlit"));
        blue.Set("_Color", Color.Parse("#0000FF"));
        var inside = Shapes.Square();
        foreach (var shape in (Mesh[])[Shapes.Box(), Shapes.Ball(), Shapes.Cylinder()])
        {
            // Turned so that every side comes to the front once; through a wrong side one would see what is inside.
            foreach (var angles in (Vector3[])[Vector3.Zero, new(90, 0, 0), new(-90, 0, 0), new(0, 90, 0), new(0, 180, 0)])
            {
                Sketch.Draw(inside, blue, Vector3.Zero, Quaternion.Identity);
                Sketch.Draw(shape, white, Vector3.Zero, Angles.ToRotation(angles));
                Sketch.Line(new Vector3(-2, 2, 0), new Vector3(2, 2, 0), Color.Parse("#FF0000"));
                studio.Draw();
                Assert.Equal((shape.Name, angles, "FFFFFF", "FF0000"), (shape.Name, angles, studio.At(33, 25), studio.At(32, 44)));
            }
            studio.Draw();
            Assert.Equal("000000", studio.At(33, 25));
        }
    }

    static T Stand<T>(string name, string shader, Mesh mesh) where T : ModelRenderer, new()
    {
        var renderer = new SceneObject(name).Add<T>();
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, new Material(Shader.BuiltIn(shader)));
        return renderer;
    }

    /// <summary>It looks toward -z and hangs on one bone.</summary>
    static Mesh Square(float half, uint bone, params Matrix4x4[] inverseBinds)
    {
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
        return new Mesh("square", vertices, [0, 1, 2, 0, 2, 3]) { InverseBinds = inverseBinds };
    }
}
