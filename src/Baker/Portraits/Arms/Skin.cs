namespace Baker.Portraits;

/// <summary>What a hand is drawn in: skin or glove.</summary>
/// <param name="Cuff">The colour of a band at the wrist.</param>
sealed record Skin(string Tone, string Shade, string Line, string Cuff = "");
