namespace Baker.Portraits;

/// <summary>What covers her arms, whatever they do. Its properties are the attributes of a portrait's "Sleeves".</summary>
sealed class Sleeves
{
    public Cut Cut { get; set; } = Cut.Narrow;
    public string Color { get; set; } = "robe";

    /// <summary>Of the border or the cuff, and whether that is of fur.</summary>
    public string Hem { get; set; } = "gold";
    public bool Fur { get; set; }

    /// <summary>The colours of bracers and gloves, if she wears any.</summary>
    public string Bracer { get; set; } = "";
    public string Glove { get; set; } = "";

    /// <summary>The colour of the bands round the upper part of a long sleeve, if it has any.</summary>
    public string Armlet { get; set; } = "";

    /// <summary>How much of a wide sleeve has the pattern of her cloth, or how clearly one sees it on a narrow one.</summary>
    public double Pattern { get; set; } = 0.3;

    /// <summary>How strong her arms are beside those of others.</summary>
    public double Strong { get; set; } = 1;

    /// <summary>Where her arms begin: the free one, and the one with the weapon.</summary>
    public V Free { get; set; } = new(604, 440);
    public V Armed { get; set; } = new(430, 440);
}
