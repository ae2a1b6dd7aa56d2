/*
 * Checks the rays, sweeps and overlap queries of Physics, and the reports of triggers, against
 * colliders at known places. Place creates an object with one collider of default size; the
 * expected numbers rest on a box of side 1, a sphere of radius 0.5, and a capsule of radius 0.5
 * and height 2. Names joins the hits into a string, so one comparison covers both which objects
 * were hit and in which order. Queries follow a collider that was just placed or moved, without a
 * world step in between.
 */
namespace Engine.Tests;

public class QueryTests
{
    static readonly Vector3 right = Vector3.UnitX;

    static T Place<T>(string name, Vector3 position, Vector3 angles = default, int layer = 0) where T : Collider, new()
    {
        var placed = new SceneObject(name) { Layer = layer };
        placed.Transform.Position = position;
        placed.Transform.LocalAngles = angles;
        return placed.Add<T>();
    }

    static string Names(IEnumerable<RayHit> hits) => string.Join(" ", hits.Select(hit => hit.Object.Name));

    static void AssertNear(Vector3 expected, Vector3 actual)
        => Assert.True(Vector3.Distance(expected, actual) < 0.002f, $"{actual} is not {expected}.");

    [Fact]
    public void RayHitsEachColliderShapeAtRightPoint()
    {
        using var world = new World();
        var box = Place<BoxCollider>("box", new Vector3(3, 0, 0), new Vector3(0, 45, 0));
        box.Transform.LocalScale = new Vector3(2, 1, 2);
        Place<SphereCollider>("ball", new Vector3(6, 0, 0)).Center = new Vector3(0, 0.3f, 0);
        Place<CapsuleCollider>("post", new Vector3(9, 0.8f, 0));
        Place<CapsuleCollider>("log", new Vector3(12, 0, 0)).Direction = Axis.X;

        // The box is turned by 45 degrees and scaled to 2, so the ray meets an edge, half a
        // diagonal before the center. The ball's center is 0.3 above the ray, so the hit is 0.4
        // before it, as 0.3² + 0.4² = 0.5². The same holds for the round lower end of the post,
        // whose center is at 0.8 - 0.5 = 0.3.
        var hits = Physics.CastAll(new Ray(Vector3.Zero, right));
        Assert.Equal("box ball post log", Names(hits));
        AssertNear(new Vector3(3 - MathF.Sqrt(2), 0, 0), hits[0].Point);
        AssertNear(new Vector3(5.6f, 0, 0), hits[1].Point);
        AssertNear(new Vector3(-0.8f, -0.6f, 0), hits[1].Normal);
        AssertNear(new Vector3(8.6f, 0, 0), hits[2].Point);
        AssertNear(new Vector3(11, 0, 0), hits[3].Point);
        Assert.Equal("box", Physics.Cast(new Ray(Vector3.Zero, right))?.Object.Name);
        Assert.Null(Physics.Cast(new Ray(Vector3.Zero, right), 1));
        // Backwards from x = 14, a length of 6 ends at x = 8: past the post, short of the ball.
        Assert.Equal("log post", Names(Physics.CastAll(new Ray(new Vector3(14, 0, 0), -right), 6)));

        box.Transform.Position = new Vector3(3, 9, 0);
        Assert.Equal("ball", Physics.Cast(new Ray(Vector3.Zero, right))?.Object.Name);
        var above = Physics.Cast(new Ray(new Vector3(9, 5, 0), -Vector3.UnitY))!.Value;
        AssertNear(new Vector3(9, 1.8f, 0), above.Point);
        AssertNear(Vector3.UnitY, above.Normal);
    }

    [Fact]
    public void RayIgnoresOtherLayersAndInactiveColliders()
    {
        using var world = new World();
        var flat = Place<BoxCollider>("grid", Vector3.Zero, layer: 8);
        // Without height the box is a flat plate from x = -2 to 2, and its neighbour goes on from
        // 2 to 6. A ray at the seam may hit either of them, but must not slip through.
        flat.Size = new Vector3(4, 0, 4);
        Place<BoxCollider>("beside", new Vector3(4, 0, 0), layer: 8).Size = new Vector3(4, 0, 4);
        var trigger = Place<SphereCollider>("ghost", Vector3.UnitY, layer: 3);
        trigger.IsTrigger = true;

        string Down(float x, int layers = Layers.All) => Names(Physics.CastAll(new Ray(new Vector3(x, 5, 0), -Vector3.UnitY), layers: layers));

        Assert.Equal("ghost grid", Down(0));
        Assert.Equal("grid", Down(0, 1 << 8));
        Assert.NotEqual("", Down(2));
        Assert.Equal("beside", Down(3));
        trigger.Enabled = false;
        Assert.Equal("grid", Down(0));
        flat.Object.ActiveSelf = false;
        Assert.Equal("", Down(0));
        trigger.Enabled = true;
        // The ray starts at the center of the ghost, which is enabled again: a collider around the
        // start of a ray is not hit.
        Assert.Null(Physics.Cast(new Ray(Vector3.UnitY, right)));
    }

    [Fact]
    public void SweepIgnoresCollidersItMovesAwayFrom()
    {
        using var world = new World();
        Place<BoxCollider>("floor", new Vector3(0, -0.5f, 0)).Size = new Vector3(50, 1, 50);
        Place<BoxCollider>("table", new Vector3(0, 0.5f, 1));
        Place<CapsuleCollider>("unit", new Vector3(3, 1, 0.6f)).Radius = 0.3f;
        var start = new Vector3(0, 0.25f, 0.4f);

        // The sphere reaches z = 0.6 and so already overlaps the table, which begins at 0.5. That
        // is a hit if the sphere moves further in, but not if it moves away or along the table's
        // face. The floor is 0.05 below the sphere.
        Assert.Equal("", Names(Physics.SweepSphere(start, 0.2f, -Vector3.UnitZ, 5)));
        Assert.Equal("unit", Names(Physics.SweepSphere(start, 0.2f, right, 5)));
        Assert.Equal("table", Names(Physics.SweepSphere(start, 0.2f, Vector3.UnitZ, 5)));

        var hit = Physics.SweepSphere(new Vector3(0, 9, 1), 0.5f, -Vector3.UnitY, 100)[0];
        Assert.Equal("table", hit.Object.Name);
        Assert.Equal(7.5f, hit.Distance, 0.001f);
        AssertNear(Vector3.UnitY, hit.Normal);

        var turned = Quaternion.CreateFromYawPitchRoll(MathF.PI / 4, 0, 0);
        var size = new Vector3(1, 1.6f, 1);
        Assert.Equal("unit", Names(Physics.SweepBox(new Vector3(6, 0.9f, 0), size, turned, -right, 5)));
        // The turned box touches the table's corner after about 5.29, so a length of 5 finds just
        // the unit.
        Assert.Equal("unit table", Names(Physics.SweepBox(new Vector3(6, 0.9f, 0), size, turned, -right, 6)));
    }

    [Fact]
    public void OverlapQueryFindsMovedCollider()
    {
        using var world = new World();
        var post = Place<CapsuleCollider>("post", new Vector3(5, 0, 0), new Vector3(0, 0, 90));
        AssertNear(new Vector3(2, 1, 1), post.Bounds.Size);
        // The post lies along x from 4 to 6, with its top at y = 0.5. If it stood upright, the
        // first sphere would touch it and the second would not.
        Assert.Empty(Physics.InSphere(new Vector3(5, 0.9f, 0), 0.3f));
        Assert.Equal(post, Assert.Single(Physics.InSphere(new Vector3(5.9f, 0, 0), 0.3f)));
        Assert.Single(Physics.InBox(new Vector3(5, 1, 0), new Vector3(1.1f), Quaternion.Identity));
        Assert.Empty(Physics.InBox(new Vector3(5, 1, 0), new Vector3(1.1f), Quaternion.Identity, 2));
    }

    [Fact]
    public void RayHitsTrianglesOfMeshCollider()
    {
        using var world = new World();
        // A field of 20 x 20 roofs, each 1 wide and 0.5 high along z.
        var vertices = new List<MeshVertex>();
        for (var x = 0; x < 20; x++)
            for (var z = 0; z < 20; z++)
                foreach (var corner in (Vector3[])[new(0, 0, 0), new(0, 0, 1), new(0.5f, 0.5f, 0), new(0.5f, 0.5f, 1), new(1, 0, 0), new(1, 0, 1)])
                    vertices.Add(new MeshVertex { Position = corner + new Vector3(x, 0, z) });
        // A roof has six vertices and four triangles, so the indices of roof n are offset by n *
        // 6.
        var indices = Enumerable.Range(0, 400).SelectMany(n => new[] { 0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5 }.Select(i => n * 6 + i)).ToArray();
        var field = Place<MeshCollider>("field", new Vector3(-20, 0, -20));
        Assert.Null(Physics.Cast(new Ray(new Vector3(3.5f, 9, 7), -Vector3.UnitY)));
        field.Mesh = new Mesh("field", [.. vertices], indices);
        field.Transform.LocalScale = new Vector3(2, 2, 2);
        Assert.Equal(new Vector3(40, 1, 40), field.Bounds.Size);

        var hit = Physics.Cast(new Ray(new Vector3(3.5f, 9, 7), -Vector3.UnitY))!.Value;
        // In the mesh, x = 3.5 is (3.5 + 20) / 2 = 11.75. Three quarters across a roof the height
        // is 0.25, which the scale doubles to 0.5.
        AssertNear(new Vector3(3.5f, 0.5f, 7), hit.Point);
        AssertNear(new Vector3(1, 1, 0) / MathF.Sqrt(2), hit.Normal);
        // This ray starts under a roof and meets the slope from its inner side, which counts as a
        // hit too.
        AssertNear(new Vector3(-0.25f, 0.25f, 3), Physics.Cast(new Ray(new Vector3(-0.75f, 0.25f, 3), right))!.Value.Point);
        Assert.Null(Physics.Cast(new Ray(new Vector3(21, 9, 7), -Vector3.UnitY)));

        // A collider gives a single hit, even on a ridge, where the sphere meets several
        // triangles. The ridge is at y = 1, so the center stops at 1.5.
        var dropped = Assert.Single(Physics.SweepSphere(new Vector3(3, 9, 7), 0.5f, -Vector3.UnitY, 20));
        Assert.Equal(7.5f, dropped.Distance, 0.002f);
        // Two slopes of 45 degrees form a valley at x = 2. A center 0.3 above it is 0.21 away from
        // them, one 0.6 above it is 0.42 away.
        Assert.Single(Physics.InSphere(new Vector3(2, 0.3f, 7), 0.3f));
        Assert.Empty(Physics.InSphere(new Vector3(2, 0.6f, 7), 0.3f));
    }

    class Watcher : Component, ITriggerWatcher
    {
        public readonly List<string> Log = [];

        public void WhileInside(Collider other) => Log.Add(other.Name);

        protected override void OnFixedUpdate() => Log.Add("step");
    }

    [Fact]
    public void TriggerReportsCollidersInsideOncePerStep()
    {
        using var world = new World();
        var ghost = Place<BoxCollider>("ghost", Vector3.Zero);
        ghost.IsTrigger = true;
        var log = ghost.Add<Watcher>().Log;
        Place<BoxCollider>("chair", new Vector3(0.9f, 0, 0), layer: 9);
        Place<BoxCollider>("carpet", new Vector3(-0.9f, 0, 0), layer: 10);
        Place<BoxCollider>("far", new Vector3(2, 0, 0));
        // The 0.04 seconds hold two fixed steps. In each, the watcher's own update comes before
        // the reports, and chair and carpet overlap the ghost by 0.1.
        world.Step(1, 0.04f);
        Assert.Equal(["step", "chair", "carpet", "step", "chair", "carpet"], log);
    }
}
