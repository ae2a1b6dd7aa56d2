using Baker.Figures;

namespace Baker.Portraits;

/// <summary>What the marks of a portrait share while they are drawn.</summary>
sealed class Sheet(Ink ink, PortraitPage page)
{
    readonly Mark[] marks = [.. page.Groups.Values.SelectMany(static marks => marks).SelectMany(static mark => mark.All)];

    public Ink Ink => ink;

    public Sleeves Sleeves => page.Sleeves;

    /// <summary>Whether the arm with the weapon is being drawn.</summary>
    public bool IsArmed { get; init; }

    /// <summary>As it mostly is; null where she has none.</summary>
    public DrawnArm? ArmWithWeapon => page.Groups.GetValueOrDefault("arm", []).OfType<Arm>().FirstOrDefault()?.Find(new Sheet(ink, page) { IsArmed = true });

    /// <summary>What she holds, as it lies in the hand.</summary>
    public Mark[] Weapon => [.. page.Groups.GetValueOrDefault("weapon", []).OfType<InHand>().SelectMany(static held => held.Inner)];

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

    public void DrawThing(string name) => Draw(page.Things.GetValueOrDefault(name) ?? throw new FormatException($"There is no thing \"{name}\"{Spelling.Hint(name, page.Things.Keys)}"));

    public void Draw(IEnumerable<Mark> inner)
    {
        foreach (var mark in inner)
            try
            {
                mark.Draw(this);
            }
            catch (FormatException wrong)
            {
                throw new PageError(mark.Element, wrong.Message.TrimEnd('.'));
            }
    }

    /// <summary>Lets the shadows of others fall on what is being drawn.</summary>
    /// <param name="names">Those that the page gives them.</param>
    public void Cast(string names, string shade, double right = 6, double down = 22)
        => Cast(names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => marks.FirstOrDefault(mark => mark.Name == name)
            ?? throw new FormatException($"There is nothing called \"{name}\" that throws a shadow")), shade, right, down, 0.62);

    public void Cast(IEnumerable<Mark> others, string shade, double right, double down, double opacity = 1)
    {
        foreach (var outline in others.Select(static mark => mark.Outline).OfType<Curve>()) ink.Cast(outline, right, down, shade, opacity);
    }
}
