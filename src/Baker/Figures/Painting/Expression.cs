namespace Baker.Figures;

enum EyeShape { Open, Closed, Smiling, Squeezed }

enum MouthShape { Calm, Smile, Grin, Firm, Shout, Frown, Round, Wry, Clenched, Laugh, Beam }

/// <summary>One of the sixteen faces that a unit can make.</summary>
/// <param name="Openness">Of the eyes, against the usual.</param>
/// <param name="BrowInner">How far the inner end of the brows is raised.</param>
readonly record struct Expression(EyeShape Eyes, MouthShape Mouth, float Openness = 1, float BrowInner = 0, float BrowOuter = 0, float Blush = 1, float Gaze = 0)
{
    /// <summary>In the order of the sheet, row by row.</summary>
    public static readonly Expression[] All =
    [
        new(EyeShape.Open, MouthShape.Calm),                                                            // calm
        new(EyeShape.Open, MouthShape.Smile, 0.95f, 2, 2, 1.2f),                                        // smiling
        new(EyeShape.Open, MouthShape.Firm, 0.88f, -9, 5),                                              // resolved
        new(EyeShape.Smiling, MouthShape.Grin, 1, 3, 4, 1.3f),                                          // glad
        new(EyeShape.Open, MouthShape.Calm, 0.5f),                                                      // drowsy, and on the way to the next
        new(EyeShape.Closed, MouthShape.Calm),                                                          // blinking
        new(EyeShape.Open, MouthShape.Frown, 0.95f, 9, -5),                                             // worried
        new(EyeShape.Open, MouthShape.Round, 1.15f, 9, 8),                                              // surprised
        new(EyeShape.Open, MouthShape.Wry, 0.80f, -3, 5, 1, 4),                                         // wry
        new(EyeShape.Squeezed, MouthShape.Clenched, 1, -8, 2, 1.3f),                                    // hurt
        new(EyeShape.Open, MouthShape.Shout, 0.95f, -12, 7),                                            // angry
        new(EyeShape.Smiling, MouthShape.Laugh, 1, 6, 6, 1.5f),                                         // laughing
        new(EyeShape.Closed, MouthShape.Frown, 1, 9, -4),                                               // grieving
        new(EyeShape.Open, MouthShape.Smile, 0.85f, 7, 0, 2.4f, -6),                                    // shy
        new(EyeShape.Closed, MouthShape.Smile, 1, 2, 0, 1.1f),                                          // asleep, at peace
        new(EyeShape.Open, MouthShape.Laugh, 1.05f, -8, 8),                                             // crying out in an attack
    ];
}
