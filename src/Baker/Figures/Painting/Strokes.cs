namespace Baker.Figures;

/// <summary>What is drawn all over a surface. The number is the strip of the <see cref="BodySheet"/> that has it.</summary>
enum Strokes { None = 0, Folds = 2, Gathers = 3, Crest = 4, Drape = 5, Strands = 7 }
