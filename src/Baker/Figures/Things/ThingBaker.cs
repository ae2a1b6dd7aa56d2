/*
 * Walks the elements of a page and gathers meshes by surface, a skeleton, masks and the names of
 * drawn surfaces. Joints go straight to the skeleton; other elements pass through Repeat, which
 * works out the place of each copy, and Build, which walks on into groups and included pages or
 * lets a shape fill its mesh. A Context carries place and inherited settings down, while the
 * results grow in the shared properties. Joints are looked up by name during the walk, so they
 * stand before what hangs on them.
 */
using System.Xml.Linq;

namespace Baker.Figures;

/// <summary>
/// Makes weapons, foes, scenery and whatever else is put together from simple shapes.
/// Every shape may be placed (at, turn, scale), repeated and mirrored; a group does that to all within it.
/// </summary>
sealed class ThingBaker
{
    /// <summary>
    /// Attributes read in this class, which Page.Fill is told of because shapes have no such
    /// properties. "color" is not listed, since it is also a property of Shape.
    /// </summary>
    static readonly string[] placing = ["at", "turn", "scale", "repeat", "step", "turn-step", "mirror", "joint", "surface", "vary", "sways", "scatter", "along"];
    /// <summary>
    /// The class name is the element name, so a new subclass of Shape can be used on pages at once.
    /// It needs a constructor without parameters and a name of its own.
    /// </summary>
    static readonly Dictionary<string, Type> shapes = typeof(Shape).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Shape))).ToDictionary(type => type.Name);

    /// <summary>
    /// Flips x. This makes the determinant negative, by which OnSide recognises a mirrored place.
    /// </summary>
    static readonly Matrix4x4 mirrored = Matrix4x4.CreateScale(-1, 1, 1);

    readonly Func<string, XElement?> findPage;
    readonly float detail;
    /// <summary>
    /// The fixed seed gives the bakers of all levels of detail the same numbers, so that scattered
    /// copies and tints agree between them. One more draw shifts all that follow.
    /// </summary>
    readonly Random random = new(7);

    public ThingBaker(Func<string, XElement?> findPage, float detail) => (this.findPage, this.detail) = (findPage, detail);

    public Skeleton Skeleton { get; } = new();

    /// <summary>One mesh for each renderer, by its path below "Root".</summary>
    public Dictionary<string, MeshBuilder> Surfaces { get; } = [];

    /// <summary>The mask of a renderer that has one: its drawing is the renderer's picture.</summary>
    public Dictionary<string, Mask> Masks { get; } = [];

    /// <summary>Renderers on whose shapes something is drawn.</summary>
    public HashSet<string> Drawn { get; } = [];

    /// <summary>
    /// Joint is not among them, so ThingModel.Shapes drops joints that stand directly on its page.
    /// </summary>
    public static bool Knows(XElement element) => element.Name.LocalName is "Group" or "Include" || shapes.ContainsKey(element.Name.LocalName);

    public void Read(XElement page) => ReadAll(page, new Context(Matrix4x4.Identity, [0], page.Attribute("surface")?.Value ?? "Body", 0));

    void ReadAll(XElement parent, Context context)
    {
        foreach (var element in parent.Elements())
        {
            if (element.Name.LocalName != "Joint") Repeat(element, context);
            else
            {
                AddJoint(element, context.Place);
                if (Text(element, "mirror") == "true") AddJoint(element, context.Place * mirrored);
            }
        }
    }

    /// <summary>Without a place it is where its parent is.</summary>
    void AddJoint(XElement element, Matrix4x4 place)
    {
        var parent = OnSide(Text(element, "parent") ?? "-", place);
        Skeleton.Add(OnSide(Text(element, "name") ?? "", place), parent, PlaceOf("at") ?? Skeleton.Place(parent));
        // The last joint is the one just added, so this has to follow Add.
        if (Text(element, "loose") is { } loose) Skeleton.LooseEnds.Add(new Skeleton.Loose(Skeleton.Joints.Count - 1, Page.Numbers(loose)[0], PlaceOf("end") ?? Vector3.Zero));

        // Null if the attribute is missing, which tells a joint without "at" from one at 0 0 0.
        Vector3? PlaceOf(string name) => Text(element, name) is null ? null : Vector3.Transform(Vector(element, name, default), place);
    }

    void Repeat(XElement element, Context context)
    {
        // A setting of the element replaces the inherited one and is not combined with it: vary
        // 0.1 in a group with 0.3 is 0.1. Only places add up.
        var inner = context with
        {
            Joints = FindJoints(element, context.Place) ?? context.Joints,
            Surface = Text(element, "surface") ?? context.Surface,
            Vary = Text(element, "vary") is { } vary ? Page.Numbers(vary)[0] : context.Vary,
            Sways = Text(element, "sways") is { } sways ? Page.Numbers(sways)[0] : context.Sways,
            Color = Text(element, "color") is { } color ? Page.Color(color) : context.Color,
        };
        // Fractions are cut off, and 0 builds nothing.
        var count = Text(element, "repeat") is { } repeat ? (int)Page.Numbers(repeat)[0] : 1;
        var (step, turnStep) = (Vector(element, "step", Vector3.Zero), Vector(element, "turn-step", Vector3.Zero));
        // The left factor acts first: scale, then turn.
        var own = Matrix4x4.CreateScale(Vector(element, "scale", Vector3.One)) * Turn(Vector(element, "turn", Vector3.Zero));
        var at = Vector(element, "at", Vector3.Zero);
        var way = Text(element, "along") is { } points ? PlacesAlong(Page.Rows(points), count) : null;
        for (var i = 0; i < count; i++)
        {
            // Copies turn about their own origin, because the shift comes last. With at 1 0 0 and
            // step 0.5 0 0, the third copy is at 2 0 0.
            var place = own * Turn(turnStep * i) * Matrix4x4.CreateTranslation(at + step * i);
            if (Text(element, "scatter") is { } ring) place = Scatter(place, Page.Numbers(ring));
            if (way is not null) place *= way[i];
            Build(element, inner with { Place = place * context.Place });
            // Flips between the element's own place and that of its parent, so the copy lies
            // across the parent's x = 0. Joints are looked up again for the other side; inherited
            // ones stay.
            if (Text(element, "mirror") == "true") Build(element, inner with { Place = place * mirrored * context.Place, Joints = FindJoints(element, mirrored * context.Place) ?? context.Joints });
        }
    }

    /// <summary>
    /// Null without the attribute, so that the caller keeps the inherited joints. The side depends
    /// on the surrounding place, and two flips cancel out.
    /// </summary>
    int[]? FindJoints(XElement element, Matrix4x4 place)
        => Text(element, "joint") is { } names ? Array.ConvertAll(names.Split(' '), name => Skeleton[OnSide(name, place)]) : null;

    /// <summary>What is mirrored hangs on the other side: "Hand_R" is "Hand_L" there.</summary>
    static string OnSide(string joint, Matrix4x4 place) => (joint, place.GetDeterminant() < 0) switch
    {
        ([.. var name, '_', 'R'], true) => name + "_L",
        ([.. var name, '_', 'L'], true) => name + "_R",
        _ => joint,
    };

    /// <summary>Somewhere on the ground between two radii, turned at will.</summary>
    Matrix4x4 Scatter(Matrix4x4 place, float[] ring)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        // The root spreads copies evenly over the area instead of crowding them inside: for radii
        // 1 and 3, a draw of 0.5 gives 2.24, not 2.
        var far = MathF.Sqrt(float.Lerp(ring[0] * ring[0], ring[1] * ring[1], random.NextSingle()));
        return place * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(sin * far, 0, cos * far);
    }

    /// <summary>Evenly on a smooth line, with z along it; what points up at its start stays on the same side.</summary>
    static Matrix4x4[] PlacesAlong(float[][] points, int count)
    {
        // Rings without width, as only their centers are needed.
        var line = Ring.Smooth([.. points.Select(point => new Ring(new Vector3(point), 0, 0))], 16);
        var places = new Matrix4x4[count];
        var up = Vector3.UnitY;
        var next = 0;
        for (var i = 0; i < line.Length && next < count; i++)
        {
            var ahead = Vector3.Normalize(line[Math.Min(i + 1, line.Length - 1)].Center - line[Math.Max(i - 1, 0)].Center);
            // Carried on from point to point, so that the frame does not flip over. It must
            // therefore also be updated at points that get no copy.
            up = Curve.Unit(up - ahead * Vector3.Dot(up, ahead), Vector3.UnitY);
            // Waits for the point that is next's share of the way, counted in points: of 33
            // points, 5 copies take 0, 8, 16, 24 and 32. A single copy takes the first.
            if (i * (count - 1) < next * (line.Length - 1)) continue;
            var right = Vector3.Cross(up, ahead);
            var place = line[i].Center;
            // The rows are where x, y and z end up. With right as up cross ahead nothing is
            // flipped, so joint names keep their side.
            places[next++] = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, place.X, place.Y, place.Z, 1);
        }
        return places;
    }

    void Build(XElement element, Context context)
    {
        var name = element.Name.LocalName;
        // Groups and included pages pass on the context as it is; the surface named on an included
        // page's root is not read.
        if (name == "Group") ReadAll(element, context);
        else if (name == "Include")
            ReadAll(findPage(Text(element, "page") ?? "") ?? throw new PageError(element, $"There is no page \"{Text(element, "page")}\""), context);
        else if (shapes.TryGetValue(name, out var type)) Build((Shape)Activator.CreateInstance(type)!, element, context);
        else throw new PageError(element, $"There is no shape <{name}>");
    }

    void Build(Shape shape, XElement element, Context context)
    {
        // Set before Page.Fill, so that a color on the element itself wins.
        if (context.Color is { } color) shape.Color = color;
        Page.Fill(shape, element, placing);
        if (!Surfaces.TryGetValue(context.Surface, out var mesh)) Surfaces[context.Surface] = mesh = new MeshBuilder(detail);
        // Vary 0.2 gives 0.8 to 1.2. The number is drawn even if Vary is 0, so giving one shape a
        // vary leaves later draws unchanged.
        var tint = 1 + context.Vary * (random.NextSingle() * 2 - 1);
        // Shapes of one surface share a mesh, so brush, joints and place must be set anew before
        // each shape is built.
        mesh.Brush = new Brush(shape.Color * tint, shape.Matter) { End = shape.To * tint, Line = shape.Line, Soft = context.Sways, Strokes = shape.Strokes, Spread = shape.Spread };
        mesh.Hang = point => Skeleton.HoldAlong(context.Joints, point);
        mesh.Place = context.Place;
        if (shape is Mask mask) Masks[context.Surface] = mask;
        if (shape.Strokes != Strokes.None) Drawn.Add(context.Surface);
        try
        {
            shape.Build(mesh);
        }
        catch (InvalidDataException wrong)
        {
            // Shape code knows only the bad text, so the element is added here for the message.
            throw new PageError(element, wrong.Message);
        }
    }

    /// <summary>
    /// Turns about z first, then x, then y.
    /// </summary>
    static Matrix4x4 Turn(Vector3 degrees)
        => Matrix4x4.CreateRotationZ(Curve.Radians(degrees.Z)) * Matrix4x4.CreateRotationX(Curve.Radians(degrees.X)) * Matrix4x4.CreateRotationY(Curve.Radians(degrees.Y));

    static string? Text(XElement element, string name) => element.Attribute(name)?.Value;

    /// <summary>
    /// One number counts for all three axes: "2" is 2 2 2. Two numbers, or more than three, are an
    /// error.
    /// </summary>
    static Vector3 Vector(XElement element, string name, Vector3 otherwise) => Text(element, name) is not { } text ? otherwise : Page.Numbers(text) switch
    {
        [var all] => new Vector3(all),
        [var x, var y, var z] => new Vector3(x, y, z),
        _ => throw new PageError(element, $"\"{text}\" is no {name}"),
    };

    /// <param name="Joints">One that carries a stiff thing, or a row of them that bends a soft one.</param>
    /// <param name="Vary">How much the brightness of shapes differs.</param>
    /// <param name="Sways">How much the wind moves them.</param>
    /// <param name="Color">That of shapes which have none of their own.</param>
    readonly record struct Context(Matrix4x4 Place, int[] Joints, string Surface, float Vary, float Sways = 0, Vector3? Color = null);
}
