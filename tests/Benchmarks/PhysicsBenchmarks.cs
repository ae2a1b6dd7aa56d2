/*
 * Measures ray casts and sphere sweeps against one static arena, which BuildArena creates before
 * the measurements. The rays start at one raised eye point outside the arena and aim at random
 * points on the floor, as a camera would. Both benchmarks return their number of hits, so that the
 * work has a result and cannot be optimized away.
 */
using BenchmarkDotNet.Attributes;

/// <summary>10,000 rays in an arena. The limit is 10 ms.</summary>
public class PhysicsBenchmarks
{
    readonly Ray[] rays = new Ray[10_000];

    /// <summary>Builds a floor of 2,500 stone slabs, a wall of posts, obstacles of two heights and 10 units.</summary>
    [GlobalSetup]
    public void BuildArena()
    {
        Loop.Reset();
        var floor = new SceneObject("floor").Add<MeshCollider>();
        floor.Mesh = CreateSlabs(50);
        // 30 posts at steps of 12 degrees close the full circle. The obstacles below alternate
        // between the heights 0.6 and 1.6.
        for (var i = 0; i < 30; i++) AddCollider<BoxCollider>(6.4f, i * 12).Size = new Vector3(1.3f, 0.56f, 0.1f);
        for (var i = 0; i < 12; i++) AddCollider<BoxCollider>(3.5f, i * 30).Size = new Vector3(1.3f, i % 2 + 0.6f, 0.3f);
        for (var i = 0; i < 10; i++) AddCollider<CapsuleCollider>(2, i * 36).Center = Vector3.UnitY;

        // The fixed seed gives the same rays in each run, which keeps results comparable.
        var random = new Random(1);
        for (var i = 0; i < rays.Length; i++)
        {
            var target = new Vector3(random.NextSingle() * 14 - 7, 0, random.NextSingle() * 14 - 7);
            var eye = new Vector3(0.4f, 4.9f, -12.2f);
            rays[i] = new Ray(eye, Vector3.Normalize(target - eye));
        }
    }

    [Benchmark]
    public int Rays()
    {
        var hits = 0;
        foreach (var ray in rays)
            if (Physics.Cast(ray) is not null) hits++;
        return hits;
    }

    [Benchmark]
    public int Sweeps()
    {
        var hits = 0;
        // The starts form a 10 by 10 grid from -5 to 4: i = 37 gives x = 2 and z = -2. The
        // sphere's lowest point is 0.05 above the floor.
        for (var i = 0; i < 100; i++) hits += Physics.SweepSphere(new Vector3(i % 10 - 5, 0.25f, i / 10 - 5), 0.2f, Vector3.UnitX, 3).Count;
        return hits;
    }

    static T AddCollider<T>(float distance, float angle) where T : Collider, new()
    {
        var item = new SceneObject("obstacle");
        item.Transform.LocalAngles = new Vector3(0, angle, 0);
        // Forward depends on the angles, so they must be set first.
        item.Transform.Position = item.Transform.Forward * distance;
        return item.Add<T>();
    }

    static Mesh CreateSlabs(int side)
    {
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        for (var x = 0; x < side; x++)
            for (var z = 0; z < side; z++)
            {
                var first = vertices.Count;
                // A slab is 0.24 wide on a grid of 0.25, which leaves gaps of 0.01. Slabs share no
                // vertices.
                foreach (var corner in (Vector3[])[new(0, 0, 0), new(0, 0, 0.24f), new(0.24f, 0, 0), new(0.24f, 0, 0.24f)])
                    vertices.Add(new MeshVertex { Position = corner + new Vector3(x - side / 2f, 0, z - side / 2f) * 0.25f });
                indices.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
            }
        return new Mesh("slabs", [.. vertices], [.. indices]);
    }
}
