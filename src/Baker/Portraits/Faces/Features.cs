namespace Baker.Portraits;

/// <summary>What is her own in a face that all share. Its properties are attributes of a portrait's page; where nothing else is said, 0 is usual, and -1 and 1 are the two ends.</summary>
sealed class Features
{
    /// <summary>How far it is turned toward us, to about 60, and how far it is lifted, to about 16; less than 0 is the other way.</summary>
    public double Turn { get; set; }
    public double Lift { get; set; }

    /// <summary>Whether she looks to the right where lists show her.</summary>
    public bool LooksRight { get; set; }

    /// <summary>"#skin #its-shade #blush".</summary>
    public Lacquer Skin { get; set; } = new("#fce8d8", "#dfa99b", "#d9483f");

    /// <summary>"#iris #its-upper-edge #its-lower-edge".</summary>
    public Lacquer Iris { get; set; } = new("#3b78c4", "#14204f", "#a6e4f4");
    public string Lips { get; set; } = "#c9605c";

    /// <summary>How much colour she has put on them, from 0 to 1.</summary>
    public double Rouge { get; set; }
    public string Brow { get; set; } = "#232a55";

    /// <summary>The light along her far cheek and under the near one: of a lantern, unless she brings another one along.</summary>
    public string Glow { get; set; } = "#ffe2ac";

    /// <summary>From 33 on years make a face a little longer.</summary>
    public double Age { get; set; } = 25;

    /// <summary>How much longer, from 0 to 1.</summary>
    public double Years => Math.Clamp((Age - 32) / 16, 0, 1);

    /// <summary>How round her face still is: 1 until she is 24, 0 from 36 on.</summary>
    public double Youth => Math.Clamp((36 - Age) / 12, 0, 1);

    /// <summary>How much of what she feels one sees, from 0 to a little more than 1.</summary>
    public double Shows { get; set; } = 1;

    /// <summary>The temper that one reads in her face when nothing moves her.</summary>
    public Mood Usual { get; set; } = new();

    /// <summary>What her face does in a mood. She smiles as crookedly as she is, and looks where she mostly does.</summary>
    public Mood In(string mood) => mood switch
    {
        "calm" => Usual.Quiet,
        "smile" => Mood.All[mood].Shown(Shows) with { Crooked = Usual.Crooked, Look = Usual.Look, Down = Usual.Down },
        _ => Mood.All[mood].Shown(Shows),
    };

    /// <summary>Brows and corners of the mouth that are never quite stern.</summary>
    public double Kind { get; set; }

    /// <summary>Hollow or full.</summary>
    public double Cheeks { get; set; }

    /// <summary>Narrow or square.</summary>
    public double Jaw { get; set; }

    /// <summary>Short or long.</summary>
    public double Chin { get; set; }
    public double EyeWidth { get; set; } = 1;
    public double EyeHeight { get; set; } = 1;

    /// <summary>How tall they look: the young have larger ones.</summary>
    public double EyeSize => (0.42 + 0.58 * EyeHeight) * (0.95 + 0.08 * Youth);

    /// <summary>Like almonds or round.</summary>
    public double EyeRound { get; set; }

    /// <summary>How far the outer corners of her eyes stand above the inner ones.</summary>
    public double EyeTilt { get; set; } = 1;

    /// <summary>How large her irises are.</summary>
    public double IrisSize { get; set; } = 1;

    /// <summary>Whether a star shines in them.</summary>
    public bool Starry { get; set; }

    /// <summary>Close together or far apart.</summary>
    public double EyesApart { get; set; }

    /// <summary>How heavily her lids lie on her eyes.</summary>
    public double Hood { get; set; }

    /// <summary>How far her lashes reach beyond the eye.</summary>
    public double Lashes { get; set; } = 1;

    /// <summary>How much colour there is at the outer corners of her eyes, and which.</summary>
    public double Liner { get; set; } = 0.6;
    public string LinerColor { get; set; } = "#e0503c";
    public double BrowWidth { get; set; } = 1;
    public double BrowLength { get; set; } = 1;

    /// <summary>Low over her eyes or high above them.</summary>
    public double BrowHeight { get; set; }

    /// <summary>Straight or arched.</summary>
    public double BrowArch { get; set; }

    /// <summary>How far the outer ends of her brows rise.</summary>
    public double BrowTilt { get; set; }

    /// <summary>Short and turned up, or long and fine.</summary>
    public double Nose { get; set; }
    public double MouthWidth { get; set; } = 1;

    /// <summary>How full her lips are.</summary>
    public double LipHeight { get; set; } = 1;

    /// <summary>Whether one sees a pointed tooth when she grins.</summary>
    public bool Fang { get; set; }

    /// <summary>How many she has.</summary>
    public int Freckles { get; set; }

    /// <summary>Where she has one.</summary>
    public V? Mole { get; set; }

    /// <summary>Lines with "; " between them.</summary>
    public Curve[] Scar { get; set; } = [];
    public Curve[] Paint { get; set; } = [];
    public string PaintColor { get; set; } = "#c8372d";

    /// <summary>Whether one sees it.</summary>
    public bool Ear { get; set; }
}
