using Baker.Portraits;

namespace Baker.Models;

/// <summary>Draws the face of a portrait from the front: 4 × 4 expressions in one SVG drawing.</summary>
sealed class FrontFace(Features features)
{
    /// <summary>Width and height of one expression, in pixels.</summary>
    public const int Cell = 320;

    /// <summary>Horizontal scale of the eyes, relative to the portrait.</summary>
    const double Wide = 0.84;

    /// <summary>Vertical scale of the eyes. At a distance, tall eyes are easier to recognize.</summary>
    const double Tall = 0.98;

    /// <summary>Scale of the mouth, relative to the portrait.</summary>
    const double Lips = 0.92;

    static readonly Turn straight = new(0, 0);

    readonly Ink ink = new("f");

    Mood Calm => features.Usual.Shown(0.7) with { Gape = 0, Open = 0.46 + 0.5 * features.Usual.Open };

    /// <returns>The text of the SVG drawing.</returns>
    public string Draw()
    {
        new Face(ink, features, straight).Share();
        foreach (var face in Enum.GetValues<Expression>())
            ink.Group("", () => Draw(face), $"translate({(int)face % 4 * Cell} {(int)face / 4 * Cell})");
        return $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {4 * Cell} {4 * Cell}\">{ink.Text}</svg>";
    }

    Mood MoodOf(Expression face) => face switch
    {
        Expression.Smiling => GetMood("smile") with { Open = 0.74, Cheek = 0.9, Wide = 1.35 },
        Expression.Resolved => GetMood("resolve"),
        Expression.Glad => GetMood("joy") with { Laughs = true, Gape = features.Shows < 0.95 ? 0 : 0.95 },
        Expression.Drowsy => Calm with { Open = Calm.Open * 0.5 },
        Expression.Blinking => Calm with { Laughs = true, Cheek = 0 },
        Expression.Worried => GetMood("worry"),
        Expression.Surprised => GetMood("surprise"),
        Expression.Wry => GetMood("wry"),
        Expression.Hurt => GetMood("anger") with { Gape = 0.7 },
        Expression.Angry => GetMood("anger"),
        Expression.Beaming => GetMood("joy") with { Laughs = false, Open = 0.76, Gape = 0.62, Cheek = 0.9 },
        Expression.Grieving => GetMood("worry") with { Laughs = true, Cheek = 0 },
        Expression.Shy => GetMood("smile") with { BrowIn = -34, Look = -10, Down = 8 },
        Expression.Asleep => GetMood("smile") with { Laughs = true, Cheek = 0 },
        Expression.CryingOut => Mood.Battle with { BrowIn = 52, Gape = 0.95 },
        _ => Calm,
    };

    Mood GetMood(string name) => Mood.All[name].Shown((1 + features.Shows) / 2);

    void Draw(Expression face)
    {
        var mood = MoodOf(face);
        ink.Group("", () =>
        {
            ink.Soft(9, () =>
            {
                foreach (var side in CharacterBuilder.Sides)
                {
                    ink.Fill(Portraits.Curve.Disc(new(side * 86, 492), 74, 18), features.Skin.Shade, 0.4);
                    ink.Fill(Portraits.Curve.Disc(new(side * 104, 606), 50, 24), features.Skin.Light, 0.3 + 0.1 * mood.Cheek);
                }
            });
            DrawFromFront(new Face(ink, features, straight).Marks);
            // The eyebrows of the portrait would reach under the fringe. Seen from the front, they would also look angry too soon. So they are higher here and
            // move less.
            var brow = new Brow(ink, features, mood with { BrowIn = mood.BrowIn * (mood.BrowIn < 0 ? 0.6 : 0.9) - 14,
                BrowOut = mood.BrowOut * 0.6 }) { Color = Lacquer.Mix(features.Brow, "#1c1020", 0.15), Own = 1.8 };
            foreach (var side in CharacterBuilder.Sides)
            {
                // The lighting in the game makes pale colors white, so the irises are darker than in the portrait.
                var eye = new Eye(ink, features, new(side * (36 - 14 * (features.EyeWidth - 1) + 4 * features.EyesApart), 569), side * (44 + 66 * features.EyeWidth),
                    104 * Math.Pow(features.EyeSize, 1.7), 2 + 5.5 * features.EyeTilt, 0.48) { Weight = 1.75, Light = Lacquer.Mix(features.Iris.Light, features.Iris.Color, 0.2) };
                if (face == Expression.Hurt) eye.Squeeze();
                else if (mood.Laughs) eye.Shut(up: mood.Cheek > 0.4);
                else eye.Draw(mood with { Iris = 1.1 * mood.Iris });
                brow.Draw([side * 20, side * 56, side * 108, side * 156], 11, 5 + side * 0.5 * mood.Crooked);
            }
        }, FormattableString.Invariant($"translate({Cell / 2} {186 - 533 * Tall}) scale({Wide} {Tall})"));
        ink.Group("", () => DrawFromFront(() =>
        {
            var mouth = new Mouth(ink, features, mood, static point => point);
            if (mood.Gape > 0.32) mouth.Open(mood.Gape);
            else mouth.Close();
        }), FormattableString.Invariant($"translate({Cell / 2} {277 - 652 * Lips}) scale({Lips})"));
    }

    /// <summary>
    /// Draws shapes that were designed for a portrait in three-quarter view. The far side of the face is widened to look the same as the near side.
    /// </summary>
    void DrawFromFront(Action draw)
    {
        ink.Bend = static point => new((point.X - Mouth.Middle) * (point.X < Mouth.Middle ? 1.5 : 1), point.Y);
        draw();
        ink.Bend = static point => point;
    }
}
