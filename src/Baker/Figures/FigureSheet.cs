namespace Baker.Figures;

/// <summary>What a unit's page says of her as a whole.</summary>
sealed class FigureSheet
{
    public Vector3 Skin { get; set; } = new(0.94f, 0.78f, 0.68f);
    public Vector3 Hair { get; set; } = new(0.29f, 0.18f, 0.23f);
    public Vector3 Iris { get; set; } = new(0.60f, 0.35f, 0.16f);
    public Vector3 Lips { get; set; } = new(0.72f, 0.33f, 0.28f);

    /// <summary>Gold, as a rule: edges, buckles and pins.</summary>
    public Vector3 Trim { get; set; } = new(0.82f, 0.65f, 0.31f);

    /// <summary>The colour of what is embroidered on hems.</summary>
    public Vector3 Thread { get; set; } = new(0.89f, 0.73f, 0.36f);

    /// <summary>Waves, leaves, flames, mountains or diamonds.</summary>
    public string Emblem { get; set; } = "waves";

    /// <summary>Her height against the others'.</summary>
    public float Tall { get; set; } = 1;

    /// <summary>How broad she is against the others.</summary>
    public float Build { get; set; } = 1;

    /// <summary>What is painted or written on her face: freckles, years, scar, mole, paint, stripe, soot.</summary>
    public string Marks { get; set; } = "";

    /// <summary>How softly what hangs on a joint swings, where it is not as on everybody else: "Tail 0.4, Cape 0.7".</summary>
    public string Loose { get; set; } = "";

    /// <summary>How wide her eyes are open.</summary>
    public float Eyes { get; set; } = 0.95f;

    /// <summary>How far their outer corners rise, in degrees.</summary>
    public float Slant { get; set; } = 3;
}
