namespace Baker.Figures;

/// <summary>What a unit's page says of her as a whole.</summary>
/// <param name="face">As her portrait has it: its colour and outline are hers here, too.</param>
sealed class FigureSheet(Portraits.Features face)
{
    public Portraits.Features Face => face;

    public Vector3 Skin { get; } = InTheSun(Page.Color(face.Skin.Base));

    public float Cheeks { get; } = 1 + 0.12f * (float)face.Cheeks;
    public float Jaw { get; } = 0.95f + 0.16f * (float)face.Jaw;
    public float Chin { get; } = 1.04f + 0.18f * (float)face.Chin + 0.05f * (float)(face.AgeLength - face.Youth);
    public float Nose { get; } = 1 + 0.26f * (float)face.Nose;

    public Vector3 Hair { get; set; } = new(0.29f, 0.18f, 0.23f);

    /// <summary>Gold, as a rule: edges, buckles and pins.</summary>
    public Vector3 Trim { get; set; } = new(0.82f, 0.65f, 0.31f);

    /// <summary>The colour of what is embroidered on hems.</summary>
    public Vector3 Thread { get; set; } = new(0.89f, 0.73f, 0.36f);

    /// <summary>Waves, leaves, flames, mountains or diamonds.</summary>
    public string Emblem { get; set; } = "waves";

    /// <summary>What is embroidered once and large on the part that says so: a crane, a star, a carp, red blossoms or white blossoms.</summary>
    public string Crest { get; set; } = "";

    /// <summary>How much her clothes shine: 0 is wool, 1 silk.</summary>
    public float Silk { get; set; }

    /// <summary>How dark their folds are: on white cloth deep ones would be stripes.</summary>
    public float Folds { get; set; } = 1;

    /// <summary>Her measures against the others': height, breadth, that of shoulders, waist, hips and arms alone, length of legs and neck, size of the head.</summary>
    public float Tall { get; set; } = 1;
    public float Build { get; set; } = 1;
    public float Shoulders { get; set; } = 1;
    public float Waist { get; set; } = 1;
    public float Hips { get; set; } = 1;
    public float Arms { get; set; } = 1;
    public float Legs { get; set; } = 1;
    public float Neck { get; set; } = 1;
    public float Head { get; set; } = 1;

    /// <summary>How softly what hangs on a joint swings, where it is not as on everybody else: "Tail 0.4, Cape 0.7".</summary>
    public string Loose { get; set; } = "";

    /// <summary>The sun and lamps make pale skin paler than on paper, and brown skin orange.</summary>
    static Vector3 InTheSun(Vector3 skin) => new(MathF.Pow(skin.X, 0.8f), 0.916f * MathF.Pow(skin.Y, 0.56f), 0.874f * MathF.Pow(skin.Z, 0.56f));
}
