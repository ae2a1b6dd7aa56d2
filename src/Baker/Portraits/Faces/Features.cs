namespace Baker.Portraits;

/// <summary>
/// Individual features of a face, read from the attributes of the element "Face". If a comment doesn't say otherwise, 0 is average, and -1 and 1 are the
/// extremes.
/// </summary>
sealed class Features
{
    /// <summary>
    /// How far the head turns toward the viewer (up to 60) or away (down to -60). This is the distance by which the middle of the face moves, in the
    /// coordinates of the head.
    /// </summary>
    public double Turn { get; set; }

    /// <summary>
    /// How far the head is raised (up to 16) or lowered (down to -16). This is the distance by which the middle of the face moves, in the coordinates of the
    /// head.
    /// </summary>
    public double Lift { get; set; }

    /// <summary>True if the character looks to the right in lists.</summary>
    public bool LooksRight { get; set; }

    /// <summary>Colors of the skin, of its shadow, and of red cheeks.</summary>
    public MaterialColors Skin { get; set; } = new("#fce8d8", "#dfa99b", "#d9483f");

    /// <summary>Colors of the iris, of its upper edge, and of its lower edge.</summary>
    public MaterialColors Iris { get; set; } = new("#3b78c4", "#14204f", "#a6e4f4");
    public string Lips { get; set; } = "#c9605c";

    /// <summary>Strength of the lipstick, from 0 to 1.</summary>
    public double Rouge { get; set; }
    public string Brow { get; set; } = "#232a55";

    /// <summary>Color of the light on the edge of the cheek that is farther from the viewer. The default is lantern light.</summary>
    public string Glow { get; set; } = "#ffe2ac";

    /// <summary>Age in years.</summary>
    public double Age { get; set; } = 25;

    /// <summary>How much age has lengthened the face, from 0 (up to 32 years) to 1 (from 48 years).</summary>
    public double AgeLength => Math.Clamp((Age - 32) / 16, 0, 1);

    /// <summary>How youthful the face is, from 1 (up to 24 years) to 0 (from 36 years). Youth makes the face shorter and the eyes larger.</summary>
    public double Youth => Math.Clamp((36 - Age) / 12, 0, 1);

    /// <summary>How clearly the face shows emotions: 0 is not at all, 1 is average.</summary>
    public double Shows { get; set; } = 1;

    /// <summary>Expression in the usual mood. In the definition file, this is the name of a temper, such as "proud" or "kind".</summary>
    public FacialExpression Usual { get; set; } = new();

    /// <summary>
    /// Returns the expression in a mood. If the character smiles, the face keeps its usual asymmetry and the eyes keep their usual direction.
    /// </summary>
    public FacialExpression ExpressionIn(string mood) => mood switch
    {
        "calm" => Usual.Serious,
        "smile" => FacialExpression.All[mood].WithStrength(Shows) with { Asymmetry = Usual.Asymmetry, LookAside = Usual.LookAside, LookDown = Usual.LookDown },
        _ => FacialExpression.All[mood].WithStrength(Shows),
    };

    /// <summary>How friendly the eyebrows and the corners of the mouth look, from 0 to 1.</summary>
    public double Kind { get; set; }

    /// <summary>Shape of the cheeks, from -1 (hollow) to 1 (full).</summary>
    public double Cheeks { get; set; }

    /// <summary>Shape of the jaw, from -1 (narrow) to 1 (square).</summary>
    public double Jaw { get; set; }

    /// <summary>Length of the chin, from -1 (short) to 1 (long).</summary>
    public double Chin { get; set; }
    public double EyeWidth { get; set; } = 1;
    public double EyeHeight { get; set; } = 1;

    /// <summary>Height of the eyes as a multiple of the average. Young characters have larger eyes.</summary>
    public double EyeSize => (0.42 + 0.58 * EyeHeight) * (0.95 + 0.08 * Youth);

    /// <summary>Shape of the eyes, from 0 (almond) to 1 (round).</summary>
    public double EyeRound { get; set; }

    /// <summary>How much higher the outer corners of the eyes are than the inner ones; 1 is average.</summary>
    public double EyeTilt { get; set; } = 1;

    /// <summary>Size of the irises; 1 is average.</summary>
    public double IrisSize { get; set; } = 1;

    /// <summary>True for star-shaped reflections in the eyes.</summary>
    public bool Starry { get; set; }

    /// <summary>Distance between the eyes, from -1 (close together) to 1 (far apart).</summary>
    public double EyesApart { get; set; }

    /// <summary>How far the upper lids hang over the eyes, from 0 to 1.</summary>
    public double Hood { get; set; }

    /// <summary>Length of the lashes; 1 is average.</summary>
    public double Lashes { get; set; } = 1;

    /// <summary>Strength of the eyeliner, from 0 to 1.</summary>
    public double Liner { get; set; } = 0.6;

    /// <summary>Color of the eyeliner.</summary>
    public string LinerColor { get; set; } = "#e0503c";
    public double BrowWidth { get; set; } = 1;
    public double BrowLength { get; set; } = 1;

    /// <summary>Height of the eyebrows above the eyes, from -1 (low) to 1 (high).</summary>
    public double BrowHeight { get; set; }

    /// <summary>Shape of the eyebrows, from -1 (straight) to 1 (arched).</summary>
    public double BrowArch { get; set; }

    /// <summary>Direction of the eyebrows' outer ends, from -1 (falling) to 1 (rising).</summary>
    public double BrowTilt { get; set; }

    /// <summary>Shape of the nose, from -1 (short and turned up) to 1 (long and narrow).</summary>
    public double Nose { get; set; }
    public double MouthWidth { get; set; } = 1;

    /// <summary>Height of the lips; 1 is average.</summary>
    public double LipHeight { get; set; } = 1;

    /// <summary>True if a pointed tooth is visible in the open mouth.</summary>
    public bool Fang { get; set; }

    /// <summary>Number of freckles.</summary>
    public int Freckles { get; set; }

    /// <summary>Position of a mole, in the coordinates of the head; null for none.</summary>
    public V? Mole { get; set; }

    /// <summary>Lines of scars, in the coordinates of the head. In the definition file, "; " separates the lines.</summary>
    public Curve[] Scar { get; set; } = [];

    /// <summary>Lines of face paint, in the coordinates of the head. In the definition file, "; " separates the lines.</summary>
    public Curve[] Paint { get; set; } = [];
    public string PaintColor { get; set; } = "#c8372d";

    /// <summary>True if the ear is visible.</summary>
    public bool Ear { get; set; }
}
