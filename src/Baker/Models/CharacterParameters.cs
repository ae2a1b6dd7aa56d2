namespace Baker.Models;

/// <summary>Parameters for the whole character model, such as height and trim color. They are attributes of the root element in its definition file.</summary>
/// <param name="face">Face from the character's portrait. It sets the skin color and the shape of the head.</param>
sealed class CharacterParameters(Portraits.Features face)
{
    public Portraits.Features Face => face;

    public Vector3 Skin { get; } = AdjustToSunlight(AttributeReader.ParseColor(face.Skin.Base));

    /// <summary>Width of the cheeks, as a factor of the width that all characters have by default.</summary>
    public float Cheeks { get; } = 1 + 0.12f * (float)face.Cheeks;

    /// <summary>Width of the jaw, as a factor of the width that all characters have by default.</summary>
    public float Jaw { get; } = 0.95f + 0.16f * (float)face.Jaw;

    /// <summary>Length of the chin, as a factor of the length that all characters have by default.</summary>
    public float Chin { get; } = 1.04f + 0.18f * (float)face.Chin + 0.05f * (float)(face.AgeLength - face.Youth);

    /// <summary>Size of the nose, as a factor of the size that all characters have by default.</summary>
    public float Nose { get; } = 1 + 0.26f * (float)face.Nose;

    public Vector3 Hair { get; set; } = new(0.29f, 0.18f, 0.23f);

    /// <summary>Color of edges, buckles and pins, usually gold.</summary>
    public Vector3 Trim { get; set; } = new(0.82f, 0.65f, 0.31f);

    /// <summary>Color of the embroidery on the hems of the clothes.</summary>
    public Vector3 Thread { get; set; } = new(0.89f, 0.73f, 0.36f);

    /// <summary>Picture that is embroidered again and again on the hems of the clothes: waves, leaves, flames, mountains or diamonds.</summary>
    public string Emblem { get; set; } = "waves";

    /// <summary>
    /// One large embroidered picture: a crane, a star, a carp, red blossoms or white blossoms. Empty for none. It appears on the skirt or trousers whose
    /// element has the attribute "crest".
    /// </summary>
    public string Crest { get; set; } = "";

    /// <summary>How much the clothes shine, from 0 (wool) to 1 (silk).</summary>
    public float Silk { get; set; }

    /// <summary>Opacity of the painted folds of the clothes, from 0 to 1. White cloth needs less, because dark folds look like stripes on it.</summary>
    public float Folds { get; set; } = 1;

    /// <summary>Height of the whole body; 1 is average.</summary>
    public float Tall { get; set; } = 1;

    /// <summary>Width of the whole body; 1 is average.</summary>
    public float Build { get; set; } = 1;

    /// <summary>Width of the shoulders; 1 is average.</summary>
    public float Shoulders { get; set; } = 1;

    /// <summary>Width of the waist; 1 is average.</summary>
    public float Waist { get; set; } = 1;

    /// <summary>Width of the hips; 1 is average.</summary>
    public float Hips { get; set; } = 1;

    /// <summary>Thickness of the arms; 1 is average.</summary>
    public float Arms { get; set; } = 1;

    /// <summary>Length of the legs; 1 is average.</summary>
    public float Legs { get; set; } = 1;

    /// <summary>Length of the neck; 1 is average.</summary>
    public float Neck { get; set; } = 1;

    /// <summary>Size of the head; 1 is average.</summary>
    public float Head { get; set; } = 1;

    /// <summary>
    /// How loosely single parts of hair and clothes swing, from 0 (almost rigid) to 1 (hang freely): "Tail 0.4, Cape 0.7". All other parts keep the value from
    /// the skeleton file.
    /// </summary>
    public string Loose { get; set; } = "";

    /// <summary>Adjusts a skin color from a portrait for the lighting in the game, which makes pale skin paler and brown skin orange.</summary>
    static Vector3 AdjustToSunlight(Vector3 skin) => new(MathF.Pow(skin.X, 0.8f), 0.916f * MathF.Pow(skin.Y, 0.56f), 0.874f * MathF.Pow(skin.Z, 0.56f));
}
