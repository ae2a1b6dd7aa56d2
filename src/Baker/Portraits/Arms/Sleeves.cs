namespace Baker.Portraits;

/// <summary>
/// Sleeves, bracers (guards for the forearms) and gloves. They stay the same in all gestures. The properties are the attributes of the element "Sleeves".
/// </summary>
sealed class Sleeves
{
    public Cut Cut { get; set; } = Cut.Narrow;
    public string Color { get; set; } = "robe";

    /// <summary>Color of the hem or the cuff.</summary>
    public string Hem { get; set; } = "gold";

    /// <summary>True if the cuff is made of fur.</summary>
    public bool Fur { get; set; }

    /// <summary>Color of the bracers; empty for none.</summary>
    public string Bracer { get; set; } = "";

    /// <summary>Color of the gloves; empty for none.</summary>
    public string Glove { get; set; } = "";

    /// <summary>Color of two bands around the upper part of a long sleeve; empty for none.</summary>
    public string Armlet { get; set; } = "";

    /// <summary>
    /// Amount of the cloth pattern, from 0 (none) to 1. On a wide sleeve, this is the height of the pattern above the hem, as a fraction of the sleeve; on a
    /// narrow one, its opacity.
    /// </summary>
    public double Pattern { get; set; } = 0.3;

    /// <summary>Thickness of the arms as a multiple of the usual thickness.</summary>
    public double Strong { get; set; } = 1;

    /// <summary>Position of the shoulder joint of the arm without the weapon, in drawing units.</summary>
    public V Free { get; set; } = new(604, 440);

    /// <summary>Position of the shoulder joint of the arm that holds the weapon, in drawing units.</summary>
    public V Armed { get; set; } = new(430, 440);
}
