namespace Baker.Figures;

/// <summary>What is drawn all over a surface. The number is the strip of the <see cref="BodySheet"/> that has it.</summary>
enum Strokes { None = 0, Folds = 2, Gathers = 3, Crest = 4, Leather = 5, Knit = 6, Fur = 7, Drape = 8, Strands = 10 }
