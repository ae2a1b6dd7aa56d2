using Baker.Portraits;

namespace Baker.Models;

/// <summary>
/// Draws the face of a portrait as it looks from the front: 4 × 4 expressions in one SVG drawing. The portrait itself shows the face turned to the side.
/// </summary>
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

    static readonly HeadTurn straight = new(0, 0);

    readonly SvgPainter svg = new("f");

    FacialExpression Calm => features.Usual.WithStrength(0.7) with { MouthOpen = 0, EyesOpen = 0.46 + 0.5 * features.Usual.EyesOpen };

    /// <summary>Draws all 16 expressions.</summary>
    /// <returns>The text of the SVG drawing.</returns>
    public string Draw()
    {
        new Face(svg, features, straight).Define();
        foreach (var face in Enum.GetValues<Expression>())
            svg.Group("", () => Draw(face), $"translate({(int)face % 4 * Cell} {(int)face / 4 * Cell})");
        return $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {4 * Cell} {4 * Cell}\">{svg.Svg}</svg>";
    }

    FacialExpression MoodOf(Expression face) => face switch
    {
        Expression.Smiling => GetMood("smile") with { EyesOpen = 0.74, Cheek = 0.9, MouthWidth = 1.35 },
        Expression.Resolved => GetMood("resolve"),
        Expression.Glad => GetMood("joy") with { Laughs = true, MouthOpen = features.Shows < 0.95 ? 0 : 0.95 },
        Expression.Drowsy => Calm with { EyesOpen = Calm.EyesOpen * 0.5 },
        Expression.Blinking => Calm with { Laughs = true, Cheek = 0 },
        Expression.Worried => GetMood("worry"),
        Expression.Surprised => GetMood("surprise"),
        Expression.Wry => GetMood("wry"),
        Expression.Hurt => GetMood("anger") with { MouthOpen = 0.7 },
        Expression.Angry => GetMood("anger"),
        Expression.Beaming => GetMood("joy") with { Laughs = false, EyesOpen = 0.76, MouthOpen = 0.62, Cheek = 0.9 },
        Expression.Grieving => GetMood("worry") with { Laughs = true, Cheek = 0 },
        Expression.Shy => GetMood("smile") with { InnerBrows = -34, LookAside = -10, LookDown = 8 },
        Expression.Asleep => GetMood("smile") with { Laughs = true, Cheek = 0 },
        Expression.CryingOut => FacialExpression.Shout with { InnerBrows = 52, MouthOpen = 0.95 },
        _ => Calm,
    };

    FacialExpression GetMood(string name) => FacialExpression.All[name].WithStrength((1 + features.Shows) / 2);

    void Draw(Expression face)
    {
        var mood = MoodOf(face);
        svg.Group("", () =>
        {
            svg.Blurred(9, () =>
            {
                foreach (var side in CharacterBuilder.Sides)
                {
                    svg.Fill(Portraits.Curve.Ellipse(new(side * 86, 492), 74, 18), features.Skin.Shade, 0.4);
                    svg.Fill(Portraits.Curve.Ellipse(new(side * 104, 606), 50, 24), features.Skin.Light, 0.3 + 0.1 * mood.Cheek);
                }
            });
            DrawFromFront(new Face(svg, features, straight).DrawMarks);
            // Raise the eyebrows less than in the portrait, because the fringe would hide them. Also lower them less, because small eyebrows look angry too
            // soon.
            var brow = new Brow(svg, features, mood with { InnerBrows = mood.InnerBrows * (mood.InnerBrows < 0 ? 0.6 : 0.9) - 14,
                OuterBrows = mood.OuterBrows * 0.6 }) { Color = MaterialColors.Mix(features.Brow, "#1c1020", 0.15), Individuality = 1.8 };
            foreach (var side in CharacterBuilder.Sides)
            {
                // The lighting in the game makes pale colors white, so the irises are darker than in the portrait.
                var eye = new Eye(svg, features, new(side * (36 - 14 * (features.EyeWidth - 1) + 4 * features.EyesApart), 569), side * (44 + 66 * features.EyeWidth),
                    104 * Math.Pow(features.EyeSize, 1.7), 2 + 5.5 * features.EyeTilt, 0.48) { Weight = 1.75, Light = MaterialColors.Mix(features.Iris.Light, features.Iris.Base, 0.2) };
                if (face == Expression.Hurt) eye.DrawSqueezed();
                else if (mood.Laughs) eye.DrawClosed(up: mood.Cheek > 0.4);
                else eye.Draw(mood with { IrisSize = 1.1 * mood.IrisSize });
                brow.Draw([side * 20, side * 56, side * 108, side * 156], 11, 5 + side * 0.5 * mood.Asymmetry);
            }
        }, FormattableString.Invariant($"translate({Cell / 2} {186 - 533 * Tall}) scale({Wide} {Tall})"));
        svg.Group("", () => DrawFromFront(() =>
        {
            var mouth = new Mouth(svg, features, mood, static point => point);
            if (mood.MouthOpen > 0.32) mouth.DrawOpen(mood.MouthOpen);
            else mouth.DrawClosed();
        }), FormattableString.Invariant($"translate({Cell / 2} {277 - 652 * Lips}) scale({Lips})"));
    }

    /// <summary>
    /// Draws shapes that were designed for the portrait. There, the face is turned to the side, so one half of it looks narrower. This method widens that half,
    /// so that both halves have the same width.
    /// </summary>
    void DrawFromFront(Action draw)
    {
        svg.Warp = static point => new((point.X - Mouth.Middle) * (point.X < Mouth.Middle ? 1.5 : 1), point.Y);
        draw();
        svg.Warp = static point => point;
    }
}
