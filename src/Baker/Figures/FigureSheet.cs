namespace Baker.Figures;

/// <summary>What a unit's page says of her as a whole.</summary>
sealed class FigureSheet
{
    public Vector3 Skin { get; set; } = new(0.94f, 0.78f, 0.68f);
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

    /// <summary>Her measures against the others': height, breadth, that of shoulders, waist, hips and arms alone, length of legs and neck, size of the head, breadth of cheeks and jaw, length of the chin, size of the nose.</summary>
    public float Tall { get; set; } = 1;
    public float Build { get; set; } = 1;
    public float Shoulders { get; set; } = 1;
    public float Waist { get; set; } = 1;
    public float Hips { get; set; } = 1;
    public float Arms { get; set; } = 1;
    public float Legs { get; set; } = 1;
    public float Neck { get; set; } = 1;
    public float Head { get; set; } = 1;
    public float Cheeks { get; set; } = 1;
    public float Jaw { get; set; } = 1;
    public float Chin { get; set; } = 1;
    public float Nose { get; set; } = 1;

    /// <summary>How softly what hangs on a joint swings, where it is not as on everybody else: "Tail 0.4, Cape 0.7".</summary>
    public string Loose { get; set; } = "";
}
