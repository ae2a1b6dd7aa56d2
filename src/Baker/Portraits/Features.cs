namespace Baker.Portraits;

/// <summary>What is her own in a face that all share. Its properties are attributes of a portrait's page.</summary>
sealed class Features
{
    /// <summary>"#skin #its-shade #blush".</summary>
    public string Skin { get; set; } = "#fce8d8 #dfa99b #d9483f";

    public Lacquer SkinTone => Lacquer.Parse(Skin);

    /// <summary>"#iris #its-upper-edge #its-lower-edge".</summary>
    public string Iris { get; set; } = "#3b78c4 #14204f #a6e4f4";
    public string Lips { get; set; } = "#c9605c";
    public string Brow { get; set; } = "#232a55";

    /// <summary>How much red there is at the outer corners of her eyes.</summary>
    public double Liner { get; set; } = 0.6;

    /// <summary>Brows and corners of the mouth that are never quite stern.</summary>
    public double Kind { get; set; }

    /// <summary>How round her face is, from 0 to 1.</summary>
    public double Round { get; set; }
    public double EyeHeight { get; set; } = 1;

    /// <summary>How far the outer corners of her eyes stand above the inner ones.</summary>
    public double EyeTilt { get; set; } = 1;
    public double BrowWidth { get; set; } = 1;

    /// <summary>How far her lashes reach beyond the eye.</summary>
    public double Lashes { get; set; } = 1;

    /// <summary>Whether one sees it.</summary>
    public bool Ear { get; set; }
}
