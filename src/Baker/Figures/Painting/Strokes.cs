namespace Baker.Figures;

/// <summary>What is drawn all over a surface. The number is the strip of the <see cref="BodySheet"/> that has it.</summary>
enum Strokes { None = 0, Folds = 2, Gathers = 3, Crest = 4, Leather = 5, Fur = 6, Drape = 7, Strands = 9 }
