namespace Engine;

/// <summary>
/// Draws the way that a blade has just taken: a band between two points of its object's z axis, which between two frames turns as an arm does.
/// What flies along that axis draws a ribbon instead, which faces the camera.
/// Along its texture lies the age of the band, from 0 to 1; across it the way from the hilt to the tip.
/// </summary>
public sealed class TrailRenderer : Renderer
{
    const float DegreesAStep = 6;

    /// <summary>A blade that turns less leaves a narrower band: of a thrust one sees no more than the way of its point.</summary>
    const float WideTurn = 100;

    readonly List<Moment> moments = [];

    /// <summary>Where the band begins and ends on the axis, or beside it.</summary>
    [Authored] public Spread Reach { get; set; } = new(0, 1);

    /// <summary>The object flies where it looks, and its band lies to both sides of its way.</summary>
    [Authored] public bool IsRibbon { get; set; }

    /// <summary>Seconds for which a place of it is seen.</summary>
    [Authored] public float Lifetime { get; set; } = 0.16f;

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Whether the blade leaves something behind now.</summary>
    public bool IsEmitting { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Around(Transform.Position, Vector3.Zero);
            foreach (var moment in moments) bounds = bounds.Including(moment.At(Reach.Max));
            return bounds;
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        moments.Clear();
    }

    protected override void OnLateUpdate()
    {
        moments.RemoveAll(moment => Clock.Time - moment.Time > Lifetime);
        if (IsEmitting) moments.Add(new Moment(Clock.Time, Transform.Position, Transform.Rotation, Transform.WorldScale.Z));
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (moments.Count < 2 || SharedMaterial.OrNull() is not { } material) return;
        var (triangles, color) = (draws.Triangles, Color.ToBytes());
        var first = triangles.Indices.Length;
        var (turned, passed) = (0.01f, 0f);
        for (var i = 1; i < moments.Count; i++) turned += moments[i - 1].AngleTo(moments[i]);
        var inner = float.Lerp(Reach.Max, Reach.Min, MathF.Min(turned / WideTurn, 1));
        var (isFirst, length) = (true, MathF.Max(Vector3.Distance(moments[0].Hilt, moments[^1].Hilt), 0.01f));
        Add(moments[0]);
        for (var i = 1; i < moments.Count; i++)
        {
            var angle = moments[i - 1].AngleTo(moments[i]);
            var steps = (int)(angle / DegreesAStep) + 1;
            for (var step = 1; step <= steps; step++)
            {
                passed += angle / steps;
                Add(Moment.Between(moments[i - 1], moments[i], (float)step / steps));
            }
        }
        draws.AddTriangles(Place(view, moments[^1].At(Reach.Max)) with { Material = material, Texture = Texture.White }, first);

        void Add(in Moment moment)
        {
            var age = (Clock.Time - moment.Time) / Lifetime;
            // However fast the stroke was, it begins in a point.
            age = MathF.Max(age, IsRibbon ? 1 - Vector3.Distance(moments[0].Hilt, moment.Hilt) / length : MathF.Pow(1 - passed / turned, 3));
            var axis = IsRibbon ? Vector3.Cross(moment.Way, view.Eye - moment.Hilt).Normalized() : moment.Way;
            var corner = triangles.AddVertex(moment.Along(axis, IsRibbon ? Reach.Min : inner), new Vector2(age, 0), color);
            triangles.AddVertex(moment.Along(axis, Reach.Max), new Vector2(age, 1), color);
            if (!isFirst)
            {
                triangles.AddTriangle(corner - 2, corner - 1, corner + 1);
                triangles.AddTriangle(corner - 2, corner + 1, corner);
            }
            isFirst = false;
        }
    }

    readonly record struct Moment(float Time, Vector3 Hilt, Quaternion Turn, float Scale)
    {
        public Vector3 Way => Vector3.Transform(Vector3.UnitZ, Turn);

        public Vector3 At(float far) => Along(Way, far);

        public Vector3 Along(Vector3 axis, float far) => Hilt + axis * (far * Scale);

        public float AngleTo(in Moment other) => MathF.Acos(Math.Clamp(Vector3.Dot(Way, other.Way), -1, 1)) * 180 / MathF.PI;

        public static Moment Between(in Moment a, in Moment b, float share)
            => new(float.Lerp(a.Time, b.Time, share), Vector3.Lerp(a.Hilt, b.Hilt, share), Quaternion.Slerp(a.Turn, b.Turn, share), b.Scale);
    }
}
