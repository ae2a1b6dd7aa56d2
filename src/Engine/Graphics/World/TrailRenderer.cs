namespace Engine;

/// <summary>
/// Draws the trail of a moving object. A blade leaves a band between two points of its z axis; between two frames, the band follows a curve. A thrown object
/// leaves a ribbon that faces the camera.
/// In the texture, u is the age of the trail from 0 to 1, and v leads from the hilt of the blade to its tip.
/// </summary>
public sealed class TrailRenderer : Renderer
{
    const float DegreesPerStep = 6;

    /// <summary>Rotation of a blade for the full width of the trail, in degrees. With less rotation, as in a thrust, the trail is narrower.</summary>
    const float FullWidthRotation = 100;

    readonly List<Moment> moments = [];

    /// <summary>Start and end of the band on the z axis, in units of its object's space. For a ribbon, the distances to both sides.</summary>
    [Authored] public Spread Reach { get; set; } = new(0, 1);

    /// <summary>True for a thrown object: the trail is a ribbon along its path.</summary>
    [Authored] public bool IsRibbon { get; set; }

    /// <summary>Time until a part of the trail disappears, in seconds.</summary>
    [Authored] public float Lifetime { get; set; } = 0.16f;

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>True while the object adds to its trail.</summary>
    public bool IsEmitting { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Around(Transform.Position, Vector3.Zero);
            foreach (var moment in moments) bounds = bounds.Including(moment.At(Reach.Most));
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
        var inner = float.Lerp(Reach.Most, Reach.Least, MathF.Min(turned / FullWidthRotation, 1));
        var (isFirst, length) = (true, MathF.Max(Vector3.Distance(moments[0].Hilt, moments[^1].Hilt), 0.01f));
        Add(moments[0]);
        for (var i = 1; i < moments.Count; i++)
        {
            var angle = moments[i - 1].AngleTo(moments[i]);
            var steps = (int)(angle / DegreesPerStep) + 1;
            for (var step = 1; step <= steps; step++)
            {
                passed += angle / steps;
                Add(Moment.Between(moments[i - 1], moments[i], (float)step / steps));
            }
        }
        draws.AddTriangles(CreateDraw(view, moments[^1].At(Reach.Most)) with { Material = material, Texture = Texture.White }, first);

        void Add(in Moment moment)
        {
            var age = (Clock.Time - moment.Time) / Lifetime;
            // The trail begins with a point, even if the whole movement took less than its lifetime.
            age = MathF.Max(age, IsRibbon ? 1 - Vector3.Distance(moments[0].Hilt, moment.Hilt) / length : MathF.Pow(1 - passed / turned, 3));
            var axis = IsRibbon ? Vector3.Cross(moment.Way, view.Eye - moment.Hilt).Normalized() : moment.Way;
            var corner = triangles.AddVertex(moment.Along(axis, IsRibbon ? Reach.Least : inner), new Vector2(age, 0), color);
            triangles.AddVertex(moment.Along(axis, Reach.Most), new Vector2(age, 1), color);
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
