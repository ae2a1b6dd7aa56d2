using Baker.Models;

namespace Baker.Portraits;

/// <summary>What the marks of a portrait share while they are drawn.</summary>
sealed class Sheet(Ink ink, PortraitPage page)
{
    public Ink Ink => ink;

    public Sleeves Sleeves => page.Sleeves;

    /// <summary>Whether the arm with the weapon is being drawn.</summary>
    public bool IsArmed { get; init; }

    /// <summary>As it mostly is; null where she has none.</summary>
    public DrawnArm? ArmWithWeapon => page.Groups.GetValueOrDefault("arm", []).OfType<Arm>().FirstOrDefault()?.Find(new Sheet(ink, page) { IsArmed = true });

    /// <summary>What she holds, as it lies in the hand.</summary>
    public Mark[] Weapon => [.. page.Groups.GetValueOrDefault("weapon", []).OfType<InHand>().SelectMany(static held => held.Inner)];

    /// <summary>Those over which the cloth of the group falls that is being drawn.</summary>
    public Leg[] Legs { get; set; } = [];

    /// <summary>One of her own by name, "robe" or "robe:shade", or any as "#2f6cbb".</summary>
    public Lacquer Color(string name)
    {
        if (name.StartsWith('#')) return new(name, name, "");
        var (key, tone) = name.Split(':') is [var first, var second] ? (first, second) : (name, "");
        if (!page.Colors.TryGetValue(key, out var lacquer)) throw new FormatException($"There is no colour \"{key}\"{Spelling.Hint(key, page.Colors.Keys)}");
        return tone switch
        {
            "" => lacquer,
            "shade" => new(lacquer.Shade, lacquer.Shade, ""),
            "light" => new(lacquer.Light, lacquer.Light, ""),
            _ => throw new FormatException($"\"{tone}\" is neither shade nor light"),
        };
    }

    /// <summary>The colour of a pattern, unless she wears it in another one.</summary>
    public Lacquer Print(string color) => Color(page.Print == "" ? color : page.Print);

    /// <summary>Where a point of her body lies as she stands.</summary>
    public V Stand(V point) => page.Stance.Map(point);

    public void DrawThing(string name) => Draw(page.Things.GetValueOrDefault(name) ?? throw new FormatException($"There is no thing \"{name}\"{Spelling.Hint(name, page.Things.Keys)}"));

    /// <summary>Her body and what she wears on it, where arms throw their shadows.</summary>
    public const string Trunk = "trunk";

    public void ShareTrunk()
        => ink.Share($"<clipPath id=\"{Trunk}\">{
            ink.Areas(new[] { "legs", "body", "shoulders" }.SelectMany(group => Outlines(page.Groups.GetValueOrDefault(group, []))).Select(outline => outline.Map(Stand)))}</clipPath>");

    public static IEnumerable<Curve> Outlines(IEnumerable<Mark> marks) => marks.Select(static mark => mark.Outline).OfType<Curve>();

    /// <summary>Marks that read as one shape: each throws its shadow on those that it lies over.</summary>
    public void DrawGroup(Mark[] marks)
    {
        Curve[] outlines = [.. Outlines(marks)];
        Legs = [.. marks.OfType<Leg>()];
        var all = ink.Clip(outlines);
        foreach (var mark in marks)
        {
            // A skirt stands off from her legs.
            if (mark.Outline is { } outline) ink.Inside(all, () => ink.Cast(outline, 7, mark is Cloth ? 44 : 20, Ink.Dusk, 0.42));
            Draw([mark]);
        }
        foreach (var bodice in marks.OfType<Bodice>()) bodice.Model(this);
    }

    public void Draw(IEnumerable<Mark> inner)
    {
        foreach (var mark in inner)
            try
            {
                mark.Draw(this);
            }
            catch (FormatException wrong)
            {
                throw new DefinitionError(mark.Element, wrong.Message.TrimEnd('.'));
            }
    }
}
