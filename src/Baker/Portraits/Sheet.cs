namespace Baker.Portraits;

/// <summary>Data that the elements of a portrait share while the portrait is drawn.</summary>
sealed class Sheet(SvgPainter svg, PortraitPage page)
{
    public SvgPainter Svg => svg;

    public Sleeves Sleeves => page.Sleeves;

    /// <summary>True while the arm that holds the weapon is drawn.</summary>
    public bool IsWeaponArm { get; init; }

    /// <summary>The arm that holds the weapon, in the usual mood; null if the portrait has no such arm.</summary>
    public ArmPainter? ArmWithWeapon => page.Groups.GetValueOrDefault("arm", []).OfType<Arm>().FirstOrDefault()?.Find(new Sheet(svg, page) { IsWeaponArm = true });

    /// <summary>Drawing elements of the object that the character holds in the weapon hand.</summary>
    public Mark[] Weapon => [.. page.Groups.GetValueOrDefault("weapon", []).OfType<InHand>().SelectMany(static held => held.Children)];

    /// <summary>Legs of the group that is being drawn. A skirt in front of them shows their shape.</summary>
    public Leg[] Legs { get; set; } = [];

    /// <summary>Returns a color by its name in the definition file, such as "robe" or "robe:shade", or by its value, such as "#2f6cbb".</summary>
    public MaterialColors Color(string name)
    {
        if (name.StartsWith('#')) return new(name, name, "");
        var (key, tone) = name.Split(':') is [var first, var second] ? (first, second) : (name, "");
        if (!page.Colors.TryGetValue(key, out var material)) throw new FormatException($"There is no colour \"{key}\"{Spelling.Hint(key, page.Colors.Keys)}");
        return tone switch
        {
            "" => material,
            "shade" => new(material.Shade, material.Shade, ""),
            "light" => new(material.Light, material.Light, ""),
            _ => throw new FormatException($"\"{name}\" must end with \":shade\" or \":light\""),
        };
    }

    /// <summary>Returns the color of the cloth pattern. The attribute "print" of the portrait overrides <paramref name="color"/>.</summary>
    public MaterialColors PatternColor(string color) => Color(page.Print == "" ? color : page.Print);

    /// <summary>Converts a point of the upright body to its position in the character's posture.</summary>
    public V ToPosture(V point) => page.Posture.Map(point);

    public void DrawThing(string name) => Draw(page.Things.GetValueOrDefault(name) ?? throw new FormatException($"There is no thing \"{name}\"{Spelling.Hint(name, page.Things.Keys)}"));

    /// <summary>ID of the clip path around the body and its clothes. The shadows of the arms are visible only inside of it.</summary>
    public const string BodyClip = "trunk";

    public void DefineBodyClip()
        => svg.Define($"<clipPath id=\"{BodyClip}\">{
            svg.PathOf(new[] { "legs", "body", "shoulders" }.SelectMany(group => Outlines(page.Groups.GetValueOrDefault(group, []))).Select(outline => outline.Map(ToPosture)))}</clipPath>");

    public static IEnumerable<Curve> Outlines(IEnumerable<Mark> marks) => marks.Select(static mark => mark.Outline).OfType<Curve>();

    /// <summary>Draws elements that form one shape, such as the clothes of the body. Each element casts a shadow on those behind it.</summary>
    public void DrawGroup(Mark[] marks)
    {
        Curve[] outlines = [.. Outlines(marks)];
        Legs = [.. marks.OfType<Leg>()];
        var all = svg.DefineClip(outlines);
        foreach (var mark in marks)
        {
            // A skirt is farther away from the legs, so its shadow falls lower.
            if (mark.Outline is { } outline) svg.Clipped(all, () => svg.CastShadow(outline, 7, mark is Cloth ? 44 : 20, SvgPainter.ShadowColor, 0.42));
            Draw([mark]);
        }
        foreach (var bodice in marks.OfType<Bodice>()) bodice.DrawShading(this);
    }

    public void Draw(IEnumerable<Mark> inner)
    {
        foreach (var mark in inner) SourceError.Locate(mark.Element, () => mark.Draw(this));
    }
}
