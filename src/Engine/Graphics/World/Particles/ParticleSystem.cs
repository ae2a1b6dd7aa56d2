namespace Engine;

/// <summary>
/// Shows many small images, such as sparks, smoke or petals. It starts when it is enabled. After <see cref="Stop"/>, existing particles continue to the end of
/// their lifetime. The scale of the object also scales the particles.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    static readonly Material defaultMaterial = new(Shader.BuiltIn("Particle"));
    static readonly Material glowMaterial = new(Shader.BuiltIn("Glow"));

    Particle[] particles = new Particle[32];
    int count;

    /// <summary>Duration of the emission in seconds. If <see cref="Loops"/> is true, this is the duration of one cycle.</summary>
    [Authored] public float Duration { get; set; } = 1;

    [Authored] public bool Loops { get; set; }

    [Authored] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Particles per second.</summary>
    [Authored] public float Rate { get; set; }

    /// <summary>Additional particles at the start of each cycle.</summary>
    [Authored] public int Burst { get; set; }

    [Authored] public int Most { get; set; } = 200;

    [Authored] public Spread Lifetime { get; set; } = 1;

    [Authored] public Spread Speed { get; set; } = 1;

    /// <summary>Length of the longer side of the image, in world units.</summary>
    [Authored] public Spread Size { get; set; } = 0.1f;

    /// <summary>Rotation at the start, in degrees.</summary>
    [Authored] public Spread Angle { get; set; }

    [Authored] public Spread Spin { get; set; }

    /// <summary>Color of new particles, by the time in the cycle (0 to 1).</summary>
    [Authored] public Gradient StartColor { get; set; } = Gradient.White;

    [Authored] public Gradient ColorOverLife { get; set; } = Gradient.White;

    [Authored] public Graph SizeOverLife { get; set; } = 1;

    /// <summary>Acceleration, in units per second squared.</summary>
    [Authored] public Vector3 Gravity { get; set; }

    /// <summary>Fraction of its speed that a particle loses per second.</summary>
    [Authored] public float Drag { get; set; }

    /// <summary>Strength of the random wind, in units per second squared; 0 for none.</summary>
    [Authored] public float Wind { get; set; }

    [Authored] public EmitterShape Shape { get; set; } = EmitterShape.Cone;

    /// <summary>Radius of the shape, or half the length of a line, in world units.</summary>
    [Authored] public float ShapeRadius { get; set; } = 0.1f;

    /// <summary>Half the opening angle of a cone, in degrees.</summary>
    [Authored] public float ShapeAngle { get; set; } = 20;

    [Authored] public Vector3 ShapePosition { get; set; }

    /// <summary>Rotation of the shape, in degrees. Without it, particles move along the z axis.</summary>
    [Authored] public Vector3 ShapeAngles { get; set; }

    /// <summary>True if existing particles move with the object.</summary>
    [Authored] public bool MovesWithObject { get; set; }

    /// <summary>True to ignore the tilt of the object. Only its rotation around the vertical axis counts.</summary>
    [Authored] public bool Upright { get; set; }

    [Authored] public Sprite? Picture { get; set; }

    /// <summary>True to mirror the image so that its left side always points in the forward direction of the object.</summary>
    [Authored] public bool Sided { get; set; }

    /// <summary>True if the images are flat on the ground instead of facing the camera.</summary>
    [Authored] public bool Lies { get; set; }

    /// <summary>True if the images are perpendicular to the forward direction of the object, like a hoop that an arrow passes through.</summary>
    [Authored] public bool Crosses { get; set; }

    /// <summary>
    /// True to ignore <see cref="Clock.Scale"/>, so that the particles keep their normal speed even during slow motion. An example is a short flash.
    /// </summary>
    [Authored] public bool KeepsPace { get; set; }

    /// <summary>True to brighten the background instead of covering it.</summary>
    [Authored] public bool Glows { get; set; }

    /// <summary>Length of a particle in its direction of movement, as a multiple of its width. 0 for images that face the camera.</summary>
    [Authored] public float LengthScale { get; set; }

    /// <summary>Fraction of the length that is behind the position of the particle. Only for particles with a <see cref="LengthScale"/>.</summary>
    [Authored] public float Tail { get; set; } = 0.5f;

    /// <summary>Distance from the camera below which particles fade, in world units. At half this distance, they are invisible. 0 for no fading.</summary>
    [Authored] public float Clearance { get; set; }

    /// <summary>Start value for the random numbers. With the same seed, the effect always looks the same; null for a different look each time.</summary>
    [Authored] public int? Seed { get; set; }

    /// <summary>
    /// Four curves over time, for the four numbers of a shader variable. The particle system does not use them itself. Other components on the object can read
    /// them, for example to render lines between units.
    /// </summary>
    [Authored(Optional = true)] public Graph[] CustomData1 { get; set; } = [];

    [Authored(Optional = true)] public Graph[] CustomData2 { get; set; } = [];

    /// <summary>Seconds since the start of the cycle.</summary>
    public float Time { get; private set; }

    public bool IsEmitting { get; private set; }

    /// <summary>True if there are particles or new ones will follow.</summary>
    public bool IsPlaying => IsEmitting || count > 0;

    public int Count => count;

    Frame OwnFrame => new(Transform.Position, Upright ? Angles.ToRotation(new Vector3(0, Transform.WorldAngles.Y, 0)) : Transform.Rotation, MathF.Abs(Transform.WorldScale.Y));

    /// <summary>The coordinate space of the particles: that of the object if the particles move with it, or that of the world.</summary>
    Frame ParticleFrame => MovesWithObject ? OwnFrame : Frame.World;

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Around(Transform.Position, Vector3.Zero);
            var frame = ParticleFrame;
            for (var i = 0; i < count; i++) bounds = bounds.Including(frame.ToWorld(particles[i].Position));
            return bounds;
        }
    }

    /// <summary>Starts a new cycle, also in the particle systems of all children.</summary>
    public void Play()
    {
        foreach (var system in GetAllBelow<ParticleSystem>()) system.Begin();
    }

    /// <summary>Stops the emission, also in the particle systems of all children.</summary>
    public void Stop()
    {
        foreach (var system in GetAllBelow<ParticleSystem>()) system.IsEmitting = false;
    }

    /// <summary>Advances the particles by a time. <see cref="Play"/> is not needed.</summary>
    /// <param name="restarts">True to remove all particles and start a new cycle first.</param>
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
        var frame = ParticleFrame;
        for (var i = 0; i < count; i++) AddQuad(draws.Triangles, particles[i], view, frame, right, up, shape, uv);
        var material = SharedMaterial.OrNull() ?? (Glows ? glowMaterial : defaultMaterial);
        draws.AddTriangles(CreateDraw(view, Transform.Position) with { Material = material, Texture = picture?.Texture ?? SoftDot.Texture }, first);
    }

    void AddQuad(TriangleList triangles, in Particle particle, View view, in Frame frame, Vector3 right, Vector3 up, Vector2 shape, Rect uv)
    {
        var progress = particle.Progress;
        var half = particle.Size * frame.Scale * SizeOverLife.At(progress) / 2;
        var position = frame.ToWorld(particle.Position);
        var opacity = Clearance > 0 ? Math.Clamp(2 * Vector3.Distance(position, view.Eye) / Clearance - 1, 0, 1) : 1;
        if (half <= 0 || opacity <= 0) return;
        Vector3 across, along;
        if (LengthScale > 0)
        {
            var direction = Vector3.Transform(particle.Speed, frame.Rotation).Normalized();
            across = Vector3.Cross(direction, position - view.Eye).Normalized() * half;
            along = direction * (half * LengthScale);
            position += along * (1 - 2 * Tail);
        }
        else
        {
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            across = (right * cos + up * sin) * (half * shape.X);
            along = (up * cos - right * sin) * (half * shape.Y);
        }
        var color = (particle.Color * ColorOverLife.At(progress) * new Color(1, 1, 1, opacity)).ToBytes();
        triangles.AddQuad(position, across, along, uv, color);
    }

    void Begin()
    {
        if (Seed is { } seed) random = new Random(seed);
        (Time, pending, hasBurst, IsEmitting) = (0, 0, false, true);
    }

    readonly record struct Frame(Vector3 Position, Quaternion Rotation, float Scale)
    {
        public static Frame World => new(Vector3.Zero, Quaternion.Identity, 1);

        public Vector3 ToWorld(Vector3 point) => Position + Vector3.Transform(point * Scale, Rotation);
    }
}
