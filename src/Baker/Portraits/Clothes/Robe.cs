namespace Baker.Portraits;

/// <summary>A closed robe from the waist to the calves, and the feet below it. Knees and feet push the cloth outward.</summary>
sealed class Robe : Mark
{
    const string Linen = "linen", Trim = "trim";

    /// <summary>Heel of the foot on the left side of the drawing, in drawing units.</summary>
    public V Left { get; set; } = new(424, 1540);

    /// <summary>Heel of the foot on the right side of the drawing, in drawing units.</summary>
    public V Right { get; set; } = new(616, 1516);

    /// <summary>Vector from the right heel to its toes, in drawing units.</summary>
    public V RightToe { get; set; } = new(-90, 4);

    /// <summary>
    /// How far the knee on the left side of the drawing (x) and the one on the right side (y) push the cloth outward, in drawing units. Below a bent knee, the
    /// hem is higher.
    /// </summary>
    public V Knees { get; set; }

    V LeftHem => Left + new V(-62, -150 - 0.8 * Knees.X);
    V RightHem => Right + new V(42, -150 - 0.8 * Knees.Y);

    public override Curve Outline
    {
        get
        {
            var (over, under) = Halves;
            return Curve.Union(over.Outline, under.Outline);
        }
    }

    /// <summary>The two halves of the robe, which overlap at the front. <c>Over</c> is in front and covers a part of <c>Under</c>.</summary>
    (Cloth Over, Cloth Under) Halves
    {
        get
        {
            V[] left = [new(452, 640), new(408, 790), V.Mix(new(408, 790), LeftHem, 0.5) - new V(Knees.X, 0), LeftHem];
            V[] right = [new(594, 640), new(640, 790), V.Mix(new(640, 790), RightHem, 0.5) + new V(Knees.Y, 0), RightHem];
            // The edge of the front half starts below the lower end of the collar. At the hem, it swings to the side.
            V[] edge = [new(490, 640), V.Mix(left[1], right[1], 0.27), V.Mix(left[2], right[2], 0.3), V.Mix(left[3], right[3], 0.12) - new V(0, 30)];
            V[] hidden = [new(520, 640), .. left.Zip(right).Skip(1).Select(static pair => V.Mix(pair.First, pair.Second, 0.45))];
            return (HalfOf(edge, right, 5), HalfOf(left, hidden, 2));
        }
    }

    public override void Draw(Sheet sheet)
    {
        DrawFoot(sheet, Right, RightToe);
        DrawFoot(sheet, Left, new(-104, 0));
        var (over, under) = Halves;
        // Embroider a branch, from the hem upward. Its color has the name "trim" in the definition file.
        over.Children = [new Sprig { Along = Curve.Between(over.Left, over.Right, 0.5).Part(0.95, 0.4).Beside(static t => 24 * Math.Sin(t * 7)),
            Color = Trim, Leaves = 15, Size = 58, Flowers = 4, Blossom = Linen }];
        // Only the knee that is bent more is visible through the cloth.
        sheet.Legs = [Knees.X > Knees.Y ? Thigh(new(466, 740), LeftHem, -Knees.X) : Thigh(new(574, 740), RightHem, Knees.Y)];
        under.Draw(sheet);
        sheet.Svg.Clipped(under.Outline, () => sheet.Svg.CastShadow(over.Outline, -14, 0, SvgPainter.ShadowColor, 0.3));
        over.Draw(sheet);
    }

    static Leg Thigh(V hip, V hem, double push) => new() { Hip = hip, Knee = V.Mix(hip, hem, 0.55) + new V(push * 0.7, 0), Width = 124 };

    void DrawFoot(Sheet sheet, V heel, V toe)
    {
        var inward = (520 - heel.X) * 0.4;
        var leg = new Leg { Hip = heel + new V(inward, -420), Knee = heel + new V(inward - 10, -260), Heel = heel, Toe = toe, Width = 60, Color = Linen, Boot = "sock" };
        leg.Draw(sheet);
        new Band { Along = Curve.Through(heel + toe * -0.2, heel + toe * 1.1), Width = 17, Color = "wood", Line = 3.5 }.Draw(sheet);
        sheet.Svg.Band(Curve.Through(heel + toe * 0.3 - new V(0, 12), heel + toe * 0.62 - new V(0, 38), heel + toe * 0.86 - new V(0, 12)), 9, sheet.Color(Trim).Base);
    }

    Cloth HalfOf(V[] from, V[] to, int folds)
        => new() { Left = Curve.Through([.. from]), Right = Curve.Through([.. to]), Color = Linen, Edged = Trim,
            Folds = folds, Sway = 1.4, Wave = 5, Border = 24, Pattern = 0.62, Deep = 34, TrimLeft = folds > 2 };
}
