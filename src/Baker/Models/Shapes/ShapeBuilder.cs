using System.Xml.Linq;

namespace Baker.Models;

/// <summary>
/// Builds the meshes of weapons, enemies, scenery and furniture from the shapes in a definition file.
/// Every shape can be moved (at, turn, scale), repeated and mirrored. A group does this to everything in it.
/// </summary>
sealed class ShapeBuilder
{
    static readonly string[] placementAttributes = ["at", "turn", "scale", "repeat", "step", "turn-step", "mirror", "joint", "surface", "vary", "sways", "scatter", "along"];
    static readonly Dictionary<string, Type> shapes = typeof(Shape).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Shape))).ToDictionary(type => type.Name);

    static readonly Matrix4x4 mirrored = Matrix4x4.CreateScale(-1, 1, 1);

    readonly Func<string, XElement?> findDefinition;
    readonly float detail;
    readonly Random random = new(7);

    public ShapeBuilder(Func<string, XElement?> findDefinition, float detail) => (this.findDefinition, this.detail) = (findDefinition, detail);

    public Skeleton Skeleton { get; } = new();

    /// <summary>One mesh for each renderer of the model. The key is the renderer's path from the object "Root".</summary>
    public Dictionary<string, MeshBuilder> Surfaces { get; } = [];

    /// <summary>
    /// The mask (carved face) of each renderer that has one. The key is the path of the renderer. The drawing of the mask becomes the texture of the renderer.
    /// </summary>
    public Dictionary<string, Mask> Masks { get; } = [];

    /// <summary>Paths of the renderers that need a texture with patterns, because at least one of their shapes has a pattern.</summary>
    public HashSet<string> PatternedSurfaces { get; } = [];

    public static bool IsShape(XElement element) => element.Name.LocalName is "Group" or "Include" || shapes.ContainsKey(element.Name.LocalName);

    public void Read(XElement definition) => ReadAll(definition, new Context(Matrix4x4.Identity, [0], definition.Attribute("surface")?.Value ?? "Body", 0));

    void ReadAll(XElement parent, Context context)
    {
        foreach (var element in parent.Elements())
            SourceError.Locate(element, () =>
            {
                if (element.Name.LocalName != "Joint") Repeat(element, context);
                else
                {
                    AddJoint(element, context.Transform);
                    if (Text(element, "mirror") == "true") AddJoint(element, context.Transform * mirrored);
                }
            });
    }

    /// <summary>Adds a joint. If its element has no position, the joint is at the position of its parent.</summary>
    void AddJoint(XElement element, Matrix4x4 transform)
    {
        var parent = JointOnSide(Text(element, "parent") ?? "-", transform);
        Skeleton.Add(JointOnSide(Text(element, "name") ?? "", transform), parent, PlaceOf("at") ?? Skeleton.PositionOf(parent));
        if (Text(element, "loose") is { } softness) Skeleton.SpringBones.Add(new Skeleton.SpringBone(Skeleton.Joints.Count - 1, AttributeReader.ParseNumber(softness), PlaceOf("end") ?? Vector3.Zero));

        Vector3? PlaceOf(string name) => Text(element, name) is null ? null : Vector3.Transform(Vector(element, name, default), transform);
    }

    void Repeat(XElement element, Context context)
    {
        var inner = context with
        {
            Joints = FindJoints(element, context.Transform) ?? context.Joints,
            Surface = Text(element, "surface") ?? context.Surface,
            BrightnessRange = Text(element, "vary") is { } vary ? AttributeReader.ParseNumber(vary) : context.BrightnessRange,
            Sway = Text(element, "sways") is { } sways ? AttributeReader.ParseNumber(sways) : context.Sway,
            Color = Text(element, "color") is { } color ? AttributeReader.ParseColor(color) : context.Color,
        };
        var count = Text(element, "repeat") is { } repeat ? (int)AttributeReader.ParseNumber(repeat) : 1;
        var (step, turnStep) = (Vector(element, "step", Vector3.Zero), Vector(element, "turn-step", Vector3.Zero));
        var ownTransform = Matrix4x4.CreateScale(Vector(element, "scale", Vector3.One)) * Turn(Vector(element, "turn", Vector3.Zero));
        var at = Vector(element, "at", Vector3.Zero);
        var transforms = Text(element, "along") is { } points ? TransformsAlong(AttributeReader.ParseRows(points, 3), count) : null;
        for (var i = 0; i < count; i++)
        {
            var transform = ownTransform * Turn(turnStep * i) * Matrix4x4.CreateTranslation(at + step * i);
            if (Text(element, "scatter") is { } ring) transform = Scatter(transform, AttributeReader.ParseNumbers(ring, 2));
            if (transforms is not null) transform *= transforms[i];
            Build(element, inner with { Transform = transform * context.Transform });
            if (Text(element, "mirror") == "true") Build(element, inner
                with { Transform = transform * mirrored * context.Transform, Joints = FindJoints(element, mirrored * context.Transform) ?? context.Joints });
        }
    }

    int[]? FindJoints(XElement element, Matrix4x4 transform)
        => Text(element, "joint") is { } names ? Array.ConvertAll(names.Split(' '), name => Skeleton[JointOnSide(name, transform)]) : null;

    /// <summary>Returns the joint for a shape. For a mirrored shape, this is the joint on the other side of the body: "Hand_L" instead of "Hand_R".</summary>
    static string JointOnSide(string joint, Matrix4x4 transform) => (joint, transform.GetDeterminant() < 0) switch
    {
        ([.. var name, '_', 'R'], true) => name + "_L",
        ([.. var name, '_', 'L'], true) => name + "_R",
        _ => joint,
    };

    /// <summary>Moves a shape to a random point on the ground, and turns it by a random angle.</summary>
    /// <param name="ring">Smallest and largest distance between that point and the center of the group, in meters.</param>
    Matrix4x4 Scatter(Matrix4x4 transform, float[] ring)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var radius = MathF.Sqrt(float.Lerp(ring[0] * ring[0], ring[1] * ring[1], random.NextSingle()));
        return transform * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(sin * radius, 0, cos * radius);
    }

    /// <summary>
    /// Returns transforms that place copies of a shape at equal distances on a smooth curve. The z axis of each copy points along the curve. The first copy
    /// stands upright. Each further copy is rotated only as much as the curve bends since the copy before it.
    /// </summary>
    static Matrix4x4[] TransformsAlong(float[][] points, int count)
    {
        var line = Ring.Smooth([.. points.Select(point => new Ring(new Vector3(point), 0, 0))], 16);
        var transforms = new Matrix4x4[count];
        var up = Vector3.UnitY;
        var next = 0;
        for (var i = 0; i < line.Length && next < count; i++)
        {
            var forward = Vector3.Normalize(line[Math.Min(i + 1, line.Length - 1)].Center - line[Math.Max(i - 1, 0)].Center);
            up = Curve.NormalizeOr(up - forward * Vector3.Dot(up, forward), Vector3.UnitY);
            if (i * (count - 1) < next * (line.Length - 1)) continue;
            var right = Vector3.Cross(up, forward);
            var transform = line[i].Center;
            transforms[next++] = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, transform.X, transform.Y, transform.Z, 1);
        }
        return transforms;
    }

    void Build(XElement element, Context context)
    {
        var name = element.Name.LocalName;
        if (name == "Group") ReadAll(element, context);
        else if (name == "Include")
            ReadAll(findDefinition(Text(element, "page") ?? "") ?? throw new SourceError(element, $"There is no definition file \"{Text(element, "page")}\"."), context);
        else if (shapes.TryGetValue(name, out var type)) Build((Shape)Activator.CreateInstance(type)!, element, context);
        else throw new SourceError(element, $"There is no shape <{name}>.");
    }

    void Build(Shape shape, XElement element, Context context)
    {
        if (context.Color is { } color) shape.Color = color;
        AttributeReader.SetProperties(shape, element, placementAttributes);
        if (!Surfaces.TryGetValue(context.Surface, out var mesh)) Surfaces[context.Surface] = mesh = new MeshBuilder(detail);
        var tint = 1 + context.BrightnessRange * (random.NextSingle() * 2 - 1);
        mesh.Brush = new Brush(shape.Color * tint, shape.Matter) { EndColor = shape.To * tint, OutlineWidth = shape.Line, Softness = context.Sway, Strokes = shape.Strokes, Spread = shape.Spread };
        mesh.WeightsAt = point => Skeleton.WeightsAlong(context.Joints, point);
        mesh.Transform = context.Transform;
        if (shape is Mask mask) Masks[context.Surface] = mask;
        if (shape.Strokes != Strokes.None) PatternedSurfaces.Add(context.Surface);
        shape.Build(mesh);
    }

    static Matrix4x4 Turn(Vector3 degrees)
        => Matrix4x4.CreateRotationZ(Curve.Radians(degrees.Z)) * Matrix4x4.CreateRotationX(Curve.Radians(degrees.X)) * Matrix4x4.CreateRotationY(Curve.Radians(degrees.Y));

    static string? Text(XElement element, string name) => element.Attribute(name)?.Value;

    static Vector3 Vector(XElement element, string name, Vector3 otherwise) => element.Attribute(name) is { } attribute ? AttributeReader.Read<Vector3>(attribute) : otherwise;

    /// <summary>Settings that shapes inherit from their group.</summary>
    /// <param name="Joints">One joint for a rigid shape, or a chain of joints that bends a soft one.</param>
    /// <param name="BrightnessRange">Largest random change of the brightness, as a fraction.</param>
    /// <param name="Sway">How much the wind moves the shapes, from 0 to 1.</param>
    /// <param name="Color">Color of shapes that have none of their own; null for the default of the shape.</param>
    readonly record struct Context(Matrix4x4 Transform, int[] Joints, string Surface, float BrightnessRange, float Sway = 0, Vector3? Color = null);
}
