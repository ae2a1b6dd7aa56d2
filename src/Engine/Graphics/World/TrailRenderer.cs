namespace Engine;

/// <summary>
/// Draws the trail of a moving object. The trail of a blade is the curved surface through which the blade has moved. The trail of a thrown object is a ribbon
/// that faces the camera.
/// In the texture, u is the age of the trail from 0 to 1, and v leads from the hilt of the blade to its tip.
/// </summary>
public sealed class TrailRenderer : Renderer
{
    const float DegreesPerStep = 6;

    /// <summary>Rotation of a blade for the full width of the trail, in degrees. With less rotation, as in a thrust, the trail is narrower.</summary>
    const float FullWidthRotation = 100;

    readonly List<Sample> samples = [];

    /// <summary>
    /// Start and end of the blade on the z axis of the object, in the units of the object. Only the part between them leaves a trail. For a ribbon, these are
    /// the distances from the path to its two edges.
    /// </summary>
    [Authored] public Spread Reach { get; set; } = new(0, 1);

    /// <summary>
    /// True for a thrown object, whose trail is a ribbon along its path. False for a blade, whose trail is the surface through which it has moved.
    /// </summary>
    [Authored] public bool IsRibbon { get; set; }

    /// <summary>Time in seconds after which each part of the trail disappears.</summary>
    [Authored] public float Lifetime { get; set; } = 0.16f;

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>True while the object adds to its trail.</summary>
    public bool IsEmitting { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Around(Transform.Position, Vector3.Zero);
            foreach (var sample in samples) bounds = bounds.Including(sample.At(Reach.Max));
            return bounds;
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        samples.Clear();
    }

    protected override void OnLateUpdate()
    {
        samples.RemoveAll(sample => Clock.Time - sample.Time > Lifetime);
        if (IsEmitting) samples.Add(new Sample(Clock.Time, Transform.Position, Transform.Rotation, Transform.WorldScale.Z));
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (samples.Count < 2 || SharedMaterial.OrNull() is not { } material) return;
        var (triangles, color) = (draws.Triangles, Color.ToBytes());
        var first = triangles.Indices.Length;
        var (fullRotation, rotation) = (0.01f, 0f);
        for (var i = 1; i < samples.Count; i++) fullRotation += samples[i - 1].AngleTo(samples[i]);
        var inner = float.Lerp(Reach.Max, Reach.Min, MathF.Min(fullRotation / FullWidthRotation, 1));
        var (isFirst, length) = (true, MathF.Max(Vector3.Distance(samples[0].Start, samples[^1].Start), 0.01f));
        Add(samples[0]);
        for (var i = 1; i < samples.Count; i++)
        {
            var angle = samples[i - 1].AngleTo(samples[i]);
            var steps = (int)(angle / DegreesPerStep) + 1;
            for (var step = 1; step <= steps; step++)
            {
                rotation += angle / steps;
                Add(Sample.Between(samples[i - 1], samples[i], (float)step / steps));
            }
        }
        draws.AddTriangles(CreateDraw(view, samples[^1].At(Reach.Max)) with { Material = material, Texture = Texture.White }, first);

        void Add(in Sample sample)
        {
            var age = (Clock.Time - sample.Time) / Lifetime;
            // Give the start of the trail the age 1, as if it were about to disappear. The trail then starts with a sharp tip, even if the whole movement took
            // less time than the lifetime of the trail.
            age = MathF.Max(age, IsRibbon ? 1 - Vector3.Distance(samples[0].Start, sample.Start) / length : MathF.Pow(1 - rotation / fullRotation, 3));
            var axis = IsRibbon ? Vector3.Cross(sample.Direction, view.Eye - sample.Start).Normalized() : sample.Direction;
            var corner = triangles.AddVertex(sample.Along(axis, IsRibbon ? Reach.Min : inner), new Vector2(age, 0), color);
            triangles.AddVertex(sample.Along(axis, Reach.Max), new Vector2(age, 1), color);
            if (!isFirst)
            {
                triangles.AddTriangle(corner - 2, corner - 1, corner + 1);
                triangles.AddTriangle(corner - 2, corner + 1, corner);
            }
            isFirst = false;
        }
    }

    readonly record struct Sample(float Time, Vector3 Start, Quaternion Rotation, float Scale)
    {
        public Vector3 Direction => Vector3.Transform(Vector3.UnitZ, Rotation);

        public Vector3 At(float distance) => Along(Direction, distance);

        public Vector3 Along(Vector3 axis, float distance) => Start + axis * (distance * Scale);

        public float AngleTo(in Sample other) => MathF.Acos(Math.Clamp(Vector3.Dot(Direction, other.Direction), -1, 1)) * 180 / MathF.PI;

        public static Sample Between(in Sample a, in Sample b, float progress)
            => new(float.Lerp(a.Time, b.Time, progress), Vector3.Lerp(a.Start, b.Start, progress), Quaternion.Slerp(a.Rotation, b.Rotation, progress), b.Scale);
    }
}
