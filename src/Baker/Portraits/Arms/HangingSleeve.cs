namespace Baker.Portraits;

/// <summary>A wide sleeve. Its cloth lies on the upper arm, hangs down from the forearm, and slides toward the elbow when the hand is raised.</summary>
sealed class HangingSleeve(Sheet sheet, ArmJoints arm)
{
    readonly SvgPainter svg = sheet.Svg;
    readonly MaterialColors cloth = sheet.Color(sheet.Sleeves.Color);

    /// <summary>Position on the arm at which the sleeve ends: 1 is the elbow, 2 the wrist.</summary>
    double Opening => 1.94 - 0.5 * arm.Raised;

    /// <summary>Upper end of the sleeve's hem, on the forearm.</summary>
    V HemTop => arm.At(Opening, -15 - 8 * arm.Raised);

    /// <summary>Lower end of the sleeve's hem, which hangs down from the forearm.</summary>
    V HemBottom => HemTop + (new V(0, 1) + arm.ElbowSide * (0.62 + 0.3 * arm.Raised)).Unit * (285 - 90 * arm.Raised);

    Curve Hem => Bent(HemTop, 0.07, HemBottom);

    /// <summary>Outer side of the elbow, where the cloth is tight.</summary>
    V OuterElbow => arm.Elbow + arm.ElbowDirection * (27 + 14 * arm.Raised);

    /// <summary>Inner side of the elbow, where the cloth gathers.</summary>
    V InnerElbow => arm.Elbow - arm.ElbowDirection * (24 + 6 * arm.Raised);

    public void Draw(bool upper, Action hand)
    {
        // Draw the inner side of the sleeve, which is visible behind the hand.
        svg.Shape(Hem.Then(Bent(HemBottom, 0.17, HemTop)), new MaterialColors(cloth.Shade, cloth.UnlitShadow, ""), 12);
        // Draw hand and forearm only where they come out of the sleeve.
        var from = Opening - 0.2 - 0.12 * arm.Raised;
        svg.Clipped(new Area(arm.At(from, 60).Corner, arm.At(3, 90).Corner, arm.At(3, -90).Corner, arm.At(Opening, -90).Corner, arm.At(from, -19).Corner), () =>
        {
            hand();
            svg.Clipped(arm.Outline(upper: false, fore: true), () => svg.Blurred(5, () => svg.Brush(Hem, 34, sheet.Color("skin").Shade, 0.5, 1, 1)));
        });

        Knot[] fore = [OuterElbow, Bent(OuterElbow, 0.09, HemBottom).At(0.5), HemBottom.Corner, Hem.At(0.5), HemTop.Corner, arm.At((1 + Opening) / 2, -27), InnerElbow.Corner];
        var area = upper
            ? arm.WithShoulder(7, [arm.At(0.28, 27), arm.At(0.7, 27), .. fore, arm.At(0.6, -28), arm.At(0.24, -27)])
            : new Area([.. fore, arm.At(0.94, 0)]);
        svg.Shape(area, cloth, 26, fade: upper ? 0.08 : 0.05, below: () =>
        {
            if (sheet.Sleeves.Pattern > 0) svg.Fill(Hem.Then(LineAbove(0.3 + 0.6 * sheet.Sleeves.Pattern).Reversed()), SvgPainter.ClothPattern);
        }, above: () => DrawFolds(upper));
    }

    void DrawFolds(bool upper)
    {
        if (upper) svg.Highlight(fraction => Curve.Through(V.Mix(InnerElbow, OuterElbow, fraction), Hem.At(fraction)), 10, 0.3, 11, cloth);
        // The folds of the hanging cloth become wider from the elbow to the hem.
        var middle = V.Mix(InnerElbow, OuterElbow, 0.5);
        svg.Fold(Curve.Through(middle, V.Mix(middle, Hem.At(0.3), 0.5) + new V(0, 8), Hem.At(0.3)), 42, cloth, isOpen: true);
        svg.Fold(Curve.Through(V.Mix(middle, OuterElbow, 0.4), V.Mix(OuterElbow, Hem.At(0.66), 0.5) + new V(0, 8), Hem.At(0.66)), 48, cloth, isOpen: true);
        // Cloth gathers on the inner side of the elbow.
        svg.Fold(Curve.Through(arm.At(0.7, 18), arm.At(0.84, -2), InnerElbow), 14, cloth, 0.8);
        if (upper) svg.Fold(Curve.Through(arm.At(0.82, 20), arm.At(0.45, 4), arm.At(0.1, -20)), 16, cloth, 0.7);
        var hem = sheet.Color(sheet.Sleeves.Hem).Base;
        svg.Band(Hem, 26, hem);
        svg.Band(Hem.Beside(_ => 13 * arm.ElbowSign), 3, MaterialColors.Gold.Outline);
        svg.Band(Hem.Beside(_ => 20 * arm.ElbowSign), 3, SvgPainter.Gold);
    }

    /// <summary>Returns a line across the sleeve, between its hem and the elbow.</summary>
    /// <param name="height">Position of the line: 0 is the hem, 1 the elbow.</param>
    Curve LineAbove(double height) => Curve.Through(V.Mix(HemTop, InnerElbow, height), V.Mix(Hem.At(0.5), V.Mix(InnerElbow, OuterElbow, 0.5), height), V.Mix(HemBottom, OuterElbow, height));

    /// <summary>Returns a curve between two points that bends toward the side of the elbow.</summary>
    /// <param name="bow">Height of the bend as a fraction of the distance between the points.</param>
    Curve Bent(V from, double bow, V to) => Curve.Through(from, V.Mix(from, to, 0.5) + arm.ElbowSide.Unit * (bow * (to - from).Length), to);
}
