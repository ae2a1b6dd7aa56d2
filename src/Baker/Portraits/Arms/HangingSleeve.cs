namespace Baker.Portraits;

/// <summary>A wide sleeve: cloth that follows the upper arm, falls from the forearm in one great sweep, and slides to the elbow when the hand is raised.</summary>
sealed class HangingSleeve(Sheet sheet, Bones arm)
{
    readonly Ink ink = sheet.Ink;
    readonly Lacquer cloth = sheet.Color(sheet.Sleeves.Color);

    /// <summary>Where on the forearm it ends.</summary>
    double Opening => 1.94 - 0.5 * arm.Raised;

    /// <summary>The upper end of the hem, on the forearm, and the lower one, which hangs and drags behind.</summary>
    V High => arm.At(Opening, -15 - 8 * arm.Raised);
    V Low => High + (new V(0, 1) + arm.Under * (0.62 + 0.3 * arm.Raised)).Unit * (285 - 90 * arm.Raised);

    Curve Hem => Beside(High, 0.07, Low);

    /// <summary>Where the cloth is drawn tight round the elbow, and where it gathers.</summary>
    V Point => arm.Elbow + arm.Point * (27 + 14 * arm.Raised);
    V Bend => arm.Elbow - arm.Point * (24 + 6 * arm.Raised);

    public void Draw(bool upper, Action hand)
    {
        // The lining behind the hand.
        ink.Piece(Hem.Then(Beside(Low, 0.17, High)), new Lacquer(cloth.Shade, cloth.Deep, ""), 12);
        // Nothing of the arm shows beyond the cloth that covers it.
        var from = Opening - 0.2 - 0.12 * arm.Raised;
        ink.Inside(new Area(arm.At(from, 60).Corner, arm.At(3, 90).Corner, arm.At(3, -90).Corner, arm.At(Opening, -90).Corner, arm.At(from, -19).Corner), () =>
        {
            hand();
            ink.Inside(arm.Shape(upper: false, fore: true), () => ink.Soft(5, () => ink.Brush(Hem, 34, sheet.Color("skin").Shade, 0.5, 1, 1)));
        });

        Knot[] fore = [Point, Beside(Point, 0.09, Low).At(0.5), Low.Corner, Hem.At(0.5), High.Corner, arm.At((1 + Opening) / 2, -27), Bend.Corner];
        var area = upper
            ? arm.Rooted(7, [arm.At(0.28, 27), arm.At(0.7, 27), .. fore, arm.At(0.6, -28), arm.At(0.24, -27)])
            : new Area([.. fore, arm.At(0.94, 0)]);
        ink.Piece(area, cloth, 26, root: upper ? 0.08 : 0.05, on: () =>
        {
            if (sheet.Sleeves.Pattern > 0) ink.Fill(Hem.Then(Up(0.3 + 0.6 * sheet.Sleeves.Pattern).Back()), Ink.Cloth);
        }, over: () => Fold(upper));
    }

    void Fold(bool upper)
    {
        if (upper) ink.Shine(share => Curve.Through(V.Mix(Bend, Point, share), Hem.At(share)), 10, 0.3, 11, cloth);
        // What hangs opens from the elbow to the hem.
        var middle = V.Mix(Bend, Point, 0.5);
        ink.Pleat(Curve.Through(middle, V.Mix(middle, Hem.At(0.3), 0.5) + new V(0, 8), Hem.At(0.3)), 42, cloth, isOpen: true);
        ink.Pleat(Curve.Through(V.Mix(middle, Point, 0.4), V.Mix(Point, Hem.At(0.66), 0.5) + new V(0, 8), Hem.At(0.66)), 48, cloth, isOpen: true);
        // It gathers in the bend.
        ink.Pleat(Curve.Through(arm.At(0.7, 18), arm.At(0.84, -2), Bend), 14, cloth, 0.8);
        if (upper) ink.Pleat(Curve.Through(arm.At(0.82, 20), arm.At(0.45, 4), arm.At(0.1, -20)), 16, cloth, 0.7);
        var hem = sheet.Color(sheet.Sleeves.Hem).Color;
        ink.Band(Hem, 26, hem);
        ink.Band(Hem.Beside(_ => 13 * arm.Side), 3, Lacquer.Gold.Line);
        ink.Band(Hem.Beside(_ => 20 * arm.Side), 3, Ink.Gold);
    }

    /// <summary>The hem so far up toward the elbow.</summary>
    Curve Up(double share) => Curve.Through(V.Mix(High, Bend, share), V.Mix(Hem.At(0.5), V.Mix(Bend, Point, 0.5), share), V.Mix(Low, Point, share));

    /// <summary>From one point to another in a bow away from her.</summary>
    Curve Beside(V from, double bow, V to) => Curve.Through(from, V.Mix(from, to, 0.5) + arm.Under.Unit * (bow * (to - from).Length), to);
}
