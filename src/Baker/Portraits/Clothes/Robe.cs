namespace Baker.Portraits;

/// <summary>A closed robe from the waist to the calves, as it falls over the way she stands, and her feet.</summary>
sealed class Robe : Mark
{
    const string Linen = "linen", Trim = "trim";

    /// <summary>Where her heels stand.</summary>
    public V Left { get; set; } = new(424, 1540);
    public V Right { get; set; } = new(616, 1516);

    /// <summary>The way from that heel to its toes.</summary>
    public V RightToe { get; set; } = new(-90, 4);

    /// <summary>How far each knee pushes the cloth outward, the left one and the right one. Below it, the hem rises.</summary>
    public V Knees { get; set; }

    V LeftHem => Left + new V(-62, -150 - 0.8 * Knees.X);
    V RightHem => Right + new V(42, -150 - 0.8 * Knees.Y);

    public override Curve Outline
    {
        get
        {
            var (over, under) = Falls;
            return Curve.Around(over.Outline, under.Outline);
        }
    }

    /// <summary>The half of the robe that lies above, and the one under it.</summary>
    (Cloth Over, Cloth Under) Falls
    {
        get
        {
            V[] left = [new(452, 640), new(408, 790), V.Mix(new(408, 790), LeftHem, 0.5) - new V(Knees.X, 0), LeftHem];
            V[] right = [new(594, 640), new(640, 790), V.Mix(new(640, 790), RightHem, 0.5) + new V(Knees.Y, 0), RightHem];
            // What lies above ends where her collar points, and its corner swings open.
            V[] edge = [new(490, 640), V.Mix(left[1], right[1], 0.27), V.Mix(left[2], right[2], 0.3), V.Mix(left[3], right[3], 0.12) - new V(0, 30)];
            V[] hidden = [new(520, 640), .. left.Zip(right).Skip(1).Select(static pair => V.Mix(pair.First, pair.Second, 0.45))];
            return (Fall(edge, right, 5), Fall(left, hidden, 2));
        }
    }

    public override void Draw(Sheet sheet)
    {
        Foot(sheet, Right, RightToe);
        Foot(sheet, Left, new(-104, 0));
        var (over, under) = Falls;
        // A branch in her colour climbs up from the hem.
        over.Inner = [new Sprig { Along = Curve.Between(over.Left, over.Right, 0.5).Part(0.95, 0.4).Beside(static t => 24 * Math.Sin(t * 7)),
            Color = Trim, Leaves = 15, Size = 58, Flowers = 4, Blossom = Linen }];
        // Of the leg on which she doesn't stand one sees the knee.
        sheet.Legs = [Knees.X > Knees.Y ? Thigh(new(466, 740), LeftHem, -Knees.X) : Thigh(new(574, 740), RightHem, Knees.Y)];
        under.Draw(sheet);
        sheet.Ink.Inside(under.Outline, () => sheet.Ink.Cast(over.Outline, -14, 0, Ink.Dusk, 0.3));
        over.Draw(sheet);
    }

    static Leg Thigh(V hip, V hem, double push) => new() { Hip = hip, Knee = V.Mix(hip, hem, 0.55) + new V(push * 0.7, 0), Width = 124 };

    void Foot(Sheet sheet, V heel, V toe)
    {
        var inward = (520 - heel.X) * 0.4;
        var leg = new Leg { Hip = heel + new V(inward, -420), Knee = heel + new V(inward - 10, -260), Heel = heel, Toe = toe, Width = 60, Color = Linen, Boot = "sock" };
        leg.Draw(sheet);
        new Band { Along = Curve.Through(heel + toe * -0.2, heel + toe * 1.1), Width = 17, Color = "wood", Line = 3.5 }.Draw(sheet);
        sheet.Ink.Band(Curve.Through(heel + toe * 0.3 - new V(0, 12), heel + toe * 0.62 - new V(0, 38), heel + toe * 0.86 - new V(0, 12)), 9, sheet.Color(Trim).Color);
    }

    Cloth Fall(V[] from, V[] to, int folds)
        => new() { Left = Curve.Through([.. from]), Right = Curve.Through([.. to]), Color = Linen, Edged = Trim,
            Folds = folds, Sway = 1.4, Wave = 5, Border = 24, Pattern = 0.62, Deep = 34, TrimLeft = folds > 2 };
}
