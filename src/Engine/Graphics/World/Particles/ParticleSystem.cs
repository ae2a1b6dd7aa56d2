namespace Engine;

/// <summary>
/// Throws small pictures into the world: sparks, smoke, petals. It starts when it is enabled.
/// After <see cref="Stop"/> what flies already ends its flight. On an enlarged object all of it is larger.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    static readonly Material plain = new(Shader.BuiltIn("Particle"));
    static readonly Material glowing = new(Shader.BuiltIn("Glow"));

    Particle[] particles = new Particle[32];
    int count;

    /// <summary>Seconds for which it throws, or the length of a round if it loops.</summary>
    [Authored] public float Duration { get; set; } = 1;

    [Authored] public bool Loops { get; set; }

    [Authored] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Particles a second.</summary>
    [Authored] public float Rate { get; set; }

    /// <summary>Particles at the start of each round.</summary>
    [Authored] public int Burst { get; set; }

    [Authored] public int Most { get; set; } = 200;

    [Authored] public Spread Lifetime { get; set; } = 1;

    [Authored] public Spread Speed { get; set; } = 1;

    /// <summary>The longer side of the picture.</summary>
    [Authored] public Spread Size { get; set; } = 0.1f;

    /// <summary>Degrees at the start, and by how many it turns a second.</summary>
    [Authored] public Spread Angle { get; set; }

    [Authored] public Spread Spin { get; set; }

    /// <summary>By the time at which a particle starts, as a share of the duration.</summary>
    [Authored] public Gradient StartColor { get; set; } = Gradient.White;

    [Authored] public Gradient ColorOverLife { get; set; } = Gradient.White;

    [Authored] public Graph SizeOverLife { get; set; } = 1;

    /// <summary>Units a second squared.</summary>
    [Authored] public Vector3 Gravity { get; set; }

    /// <summary>The share of its speed that a particle loses each second.</summary>
    [Authored] public float Drag { get; set; }

    /// <summary>How strongly it is blown about.</summary>
    [Authored] public float Wind { get; set; }

    [Authored] public EmitterShape Shape { get; set; } = EmitterShape.Cone;

    /// <summary>The size of the shape; half the length of a line.</summary>
    [Authored] public float ShapeRadius { get; set; } = 0.1f;

    /// <summary>Half the opening of a cone.</summary>
    [Authored] public float ShapeAngle { get; set; } = 20;

    [Authored] public Vector3 ShapePosition { get; set; }

    /// <summary>At rest the shape throws along z.</summary>
    [Authored] public Vector3 ShapeAngles { get; set; }

    /// <summary>Particles move with the object instead of staying behind.</summary>
    [Authored] public bool MovesWithObject { get; set; }

    /// <summary>Throws as if its object stood straight, however what it hangs on leans.</summary>
    [Authored] public bool Upright { get; set; }

    [Authored] public Sprite? Picture { get; set; }

    /// <summary>The left side of the picture is where its object looks to, as who is hit looks at the blow; from the other side it is seen mirrored.</summary>
    [Authored] public bool Sided { get; set; }

    /// <summary>Its pictures lie on the ground instead of facing the camera.</summary>
    [Authored] public bool Lies { get; set; }

    /// <summary>Its pictures stand across the way that its object looks, like a hoop that something flies through.</summary>
    [Authored] public bool Crosses { get; set; }

    /// <summary>Ends as soon as ever, even while the game is slowed: a flash makes room for what it has done.</summary>
    [Authored] public bool KeepsPace { get; set; }

    /// <summary>Brightens what is behind instead of covering it.</summary>
    [Authored] public bool Glows { get; set; }

    /// <summary>Draws it out along its way, by so many times its width; 0 faces the camera.</summary>
    [Authored] public float LengthScale { get; set; }

    /// <summary>The share of its length that trails behind it; with 0 it begins where the particle is.</summary>
    [Authored] public float Tail { get; set; } = 0.5f;

    /// <summary>Nearer to the eye than this its pictures thin out, and are gone at half the way; with 0 they never do.</summary>
    [Authored] public float Clearance { get; set; }

    /// <summary>For the same picture each time; null is another one each time.</summary>
    [Authored] public int? Seed { get; set; }

    /// <summary>Two sets of four numbers over time, for whoever draws beside the particles.</summary>
    [Authored(Optional = true)] public Graph[] CustomData1 { get; set; } = [];

    [Authored(Optional = true)] public Graph[] CustomData2 { get; set; } = [];

    /// <summary>Seconds since the start of the round.</summary>
    public float Time { get; private set; }

    public bool IsEmitting { get; private set; }

    /// <summary>Whether anything flies or will.</summary>
    public bool IsPlaying => IsEmitting || count > 0;

    public int Count => count;

    Frame Own => new(Transform.Position, Upright ? Angles.ToRotation(new Vector3(0, Transform.WorldAngles.Y, 0)) : Transform.Rotation, MathF.Abs(Transform.WorldScale.Y));

    /// <summary>What the places and sizes of the particles are measured from.</summary>
    Frame DrawnFrom => MovesWithObject ? Own : Frame.World;

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Around(Transform.Position, Vector3.Zero);
            var frame = DrawnFrom;
            for (var i = 0; i < count; i++) bounds = bounds.Including(frame.ToWorld(particles[i].Position));
            return bounds;
        }
    }

    /// <summary>Starts a new round, here and in all systems below.</summary>
    public void Play()
    {
        foreach (var system in GetAllBelow<ParticleSystem>()) system.Begin();
    }

    /// <summary>Throws nothing more, here and in all systems below.</summary>
    public void Stop()
    {
        foreach (var system in GetAllBelow<ParticleSystem>()) system.IsEmitting = false;
    }

    /// <summary>Moves it on by hand.</summary>
    public void Simulate(float seconds, bool restarts = false)
    {
        if (restarts)
        {
            count = 0;
            Begin();
        }
        Move(seconds);
        Emit(seconds);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysAtOnce) Begin();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        (IsEmitting, count) = (false, 0);
    }

    protected override void OnLateUpdate()
    {
        if (IsPlaying) Simulate(KeepsPace ? Clock.UnscaledDelta : Clock.Delta);
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (count == 0) return;
        var (right, up) = Lies ? (Vector3.UnitX, Vector3.UnitZ) : Crosses ? (Transform.Right, Transform.Up)
            : (view.Camera?.Transform.Right ?? Vector3.UnitX, view.Camera?.Transform.Up ?? Vector3.UnitY);
        var picture = Picture.OrNull();
        var uv = picture?.Uv ?? new Rect(0, 0, 1, 1);
        var first = draws.Triangles.Indices.Length;
        var shape = picture is null ? Vector2.One : picture.Size / MathF.Max(picture.Size.X, picture.Size.Y);
        if (Sided && Vector3.Dot(right, Transform.Forward) > 0) right = -right;
        var frame = DrawnFrom;
        for (var i = 0; i < count; i++) AddQuad(draws.Triangles, particles[i], view, frame, right, up, shape, uv);
        var material = SharedMaterial.OrNull() ?? (Glows ? glowing : plain);
        draws.AddTriangles(Place(view, Transform.Position) with { Material = material, Texture = picture?.Texture ?? SoftDot.Texture }, first);
    }

    void AddQuad(TriangleList triangles, in Particle particle, View view, in Frame frame, Vector3 right, Vector3 up, Vector2 shape, Rect uv)
    {
        var share = particle.Share;
        var half = particle.Size * frame.Scale * SizeOverLife.At(share) / 2;
        var position = frame.ToWorld(particle.Position);
        var presence = Clearance > 0 ? Math.Clamp(2 * Vector3.Distance(position, view.Eye) / Clearance - 1, 0, 1) : 1;
        if (half <= 0 || presence <= 0) return;
        Vector3 across, along;
        if (LengthScale > 0)
        {
            var way = Vector3.Transform(particle.Speed, frame.Turn).Normalized();
            across = Vector3.Cross(way, position - view.Eye).Normalized() * half;
            along = way * (half * LengthScale);
            position += along * (1 - 2 * Tail);
        }
        else
        {
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            across = (right * cos + up * sin) * (half * shape.X);
            along = (up * cos - right * sin) * (half * shape.Y);
        }
        var color = (particle.Color * ColorOverLife.At(share) * new Color(1, 1, 1, presence)).ToBytes();
        triangles.AddQuad(position, across, along, uv, color);
    }

    void Begin()
    {
        if (Seed is { } seed) random = new Random(seed);
        (Time, owed, hasBurst, IsEmitting) = (0, 0, false, true);
    }

    readonly record struct Frame(Vector3 Place, Quaternion Turn, float Scale)
    {
        public static Frame World => new(Vector3.Zero, Quaternion.Identity, 1);

        public Vector3 ToWorld(Vector3 point) => Place + Vector3.Transform(point * Scale, Turn);
    }
}
