namespace Baker.Models;

/// <summary>
/// A pattern that covers a surface. The number is the position of its strip in the texture of <see cref="BodyTexture"/>, counted from the top. After nine
/// strips, the texture repeats: 10 is strip 1.
/// </summary>
enum Strokes { None = 0, Folds = 2, Gathers = 3, Crest = 4, Leather = 5, Knit = 6, Fur = 7, Drape = 8, Strands = 10 }
