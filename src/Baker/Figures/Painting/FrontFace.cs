using Baker.Portraits;

namespace Baker.Figures;

/// <summary>Her face as in her portrait, but from the front: sixteen expressions, four by four.</summary>
sealed class FrontFace(Features her)
{
    /// <summary>How large each of them is.</summary>
    public const int Cell = 320;

    readonly Ink ink = new("f");

    /// <summary>How large her eyes and her mouth are there. Seen from afar, tall ones are read best.</summary>
    const double Wide = 0.81, Tall = 0.90, Lips = 0.95;

    static readonly Turn straight = new(0, 0);

    /// <summary>In the order of the sheet, row by row.</summary>
    Mood[] Moods
    {
        get
        {
            var calm = her.Usual.Shown(0.5 * her.Shows) with { Gape = 0 };
            return
            [
                calm,
                Of("smile") with { Open = 0.92 },
                Of("resolve"),
                Of("joy") with { Laughs = true },
                calm with { Open = calm.Open * 0.5 }, // drowsy, and on the way to the next
                calm with { Laughs = true, Cheek = 0 }, // blinking
                Of("worry"),
                Of("surprise"),
                Of("wry"),
                Of("anger") with { Gape = 0.45 }, // hurt
                Of("anger"),
                Of("joy") with { Laughs = true, Gape = 1.3 },
                Of("worry") with { Laughs = true, Cheek = 0 }, // grieving
                Of("smile") with { BrowIn = -34, Look = -10, Down = 8 }, // shy
                Of("smile") with { Laughs = true, Cheek = 0 }, // asleep, at peace
                Of("joy") with { Laughs = false, BrowIn = 34, Cheek = 0.5 }, // crying out in an attack
            ];
        }
    }

    /// <summary>Which of them is in pain.</summary>
    const int Hurt = 9;

    Mood Of(string name) => Mood.All[name].Shown((1 + her.Shows) / 2);

    /// <returns>The text of a drawing.</returns>
    public string Draw()
    {
        new Face(ink, her, straight).Share();
        foreach (var (i, mood) in Moods.Index())
            ink.Group("", () => Draw(mood, isHurt: i == Hurt), $"translate({i % 4 * Cell} {i / 4 * Cell})");
        return $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {4 * Cell} {4 * Cell}\">{ink.Text}</svg>";
    }

    void Draw(Mood mood, bool isHurt)
    {
        ink.Group("", () =>
        {
            ink.Soft(9, () =>
            {
                foreach (var side in Figure.Sides) ink.Fill(Portraits.Curve.Disc(new(side * 100, 596), 42, 18), her.Skin.Light, 0.2 + 0.08 * mood.Cheek);
            });
            Open(new Face(ink, her, straight).Marks);
            // They would run under the fringe.
            var brow = new Brow(ink, her, mood with { BrowIn = mood.BrowIn * 0.8, BrowOut = mood.BrowOut * 0.4 });
            foreach (var side in Figure.Sides)
            {
                var eye = new Eye(ink, her, new(side * (27 - 14 * (her.EyeWidth - 1) + 4 * her.EyesApart), 569), side * 112 * her.EyeWidth, 24 + 62 * her.EyeSize, 2 + 8 * her.EyeTilt, 0.47);
                if (isHurt) eye.Squeeze();
                else if (mood.Laughs) eye.Shut(up: mood.Cheek > 0.4);
                else eye.Draw(mood);
                if (her.Years > 0) eye.Age();
                brow.Draw([side * 20, side * 56, side * 108, side * 156], 14, side * mood.Crooked);
            }
        }, FormattableString.Invariant($"translate({Cell / 2} {186 - 533 * Tall}) scale({Wide} {Tall})"));
        ink.Group("", () => Open(() =>
        {
            var mouth = new Mouth(ink, her, mood, static point => point);
            if (mood.Gape > 0.32) mouth.Open(mood.Gape);
            else mouth.Close();
        }), FormattableString.Invariant($"translate({Cell / 2} {275 - 652 * Lips}) scale({Lips})"));
    }

    /// <summary>Draws from the front what is described in three quarters: the far side of her face opens.</summary>
    void Open(Action draw)
    {
        ink.Bend = static point => new((point.X - 430) * (point.X < 430 ? 1.3 : 1), point.Y);
        draw();
        ink.Bend = static point => point;
    }
}
