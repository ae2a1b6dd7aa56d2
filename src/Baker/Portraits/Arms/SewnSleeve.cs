namespace Baker.Portraits;

/// <summary>A sleeve that follows the arm: narrow, short or puffed, with its cuff or a bracer.</summary>
sealed class SewnSleeve(Sheet sheet, Bones arm)
{
    readonly Ink ink = sheet.Ink;
    readonly Sleeves sleeves = sheet.Sleeves;
    readonly Lacquer cloth = sheet.Color(sheet.Sleeves.Color), hem = sheet.Color(sheet.Sleeves.Hem);

    public void Draw(bool upper, bool fore)
    {
        if (sleeves.Cut == Cut.Short)
        {
            if (fore && sleeves.Bracer != "") Bracer();
            if (upper) Short();
            return;
        }
        Long(upper, fore);
        if (!fore) return;
        if (sleeves.Bracer != "") Bracer();
        else Cuff();
    }

    void Long(bool upper, bool fore)
    {
        var puffed = sleeves.Cut == Cut.Puffed;
        var more = puffed ? 15 : 5;
        var area = arm.Shape(upper, fore, more, puffed ? 20 : 6, 5);
        ink.Piece(area, cloth, 18 + more * 0.5, root: upper ? 0.1 : 0.2, over: () =>
        {
            if (sleeves.Cut == Cut.Narrow) ink.Fill(area, Ink.Cloth, sleeves.Pattern);
            if (upper) ink.Shine(share => Curve.Through(arm.At(0, 50 * share - 25), arm.At(0.8, 50 * share - 25)), 7, 0.36, 8, cloth, sleeves.Fur);
            if (upper && sleeves.Armlet != "")
            {
                Band(0.4, 12, sheet.Color(sleeves.Armlet));
                Band(0.49, 4, sheet.Color(sleeves.Armlet));
            }
            if (puffed) Billow(upper, fore);
            if (!fore) return;
            // Cloth gathers in the bend, and is drawn tight round the elbow.
            var bend = arm.Elbow - arm.Point * (20 + more);
            ink.Pleat(Curve.Through(arm.At(0.62, 16 + more), arm.At(0.8, 2), bend), 17, cloth, 0.8);
            ink.Pleat(Curve.Through(arm.At(0.88, 20 + more), arm.At(0.95, 4), bend), 11, cloth, 0.7);
            ink.Pleat(Curve.Through(arm.At(1.34, 14 + more), arm.At(1.17, 0), bend), -15, cloth, 0.7);
            if (upper) ink.Pleat(Curve.Through(arm.At(0.66, -24), arm.At(0.38, -8), arm.At(0.08, 12)), 17, cloth, 0.55);
        });
    }

    /// <summary>A full sleeve is gathered at the shoulder and at the wrist.</summary>
    void Billow(bool upper, bool fore)
    {
        foreach (var side in new[] { -0.4, 0.45 })
        {
            if (upper) ink.Pleat(Curve.Through(arm.At(0.06, 20 * side), arm.At(0.36, 40 * side), arm.At(0.66, 26 * side)), 22, cloth, 0.8);
            if (fore) ink.Pleat(Curve.Through(arm.At(1.9, 14 * side), arm.At(1.66, 34 * side), arm.At(1.4, 24 * side)), 22, cloth, 0.8);
        }
    }

    void Short() =>
        ink.Piece(arm.Rooted(5, arm.At(0.25, 37), arm.At(0.64, 35).Corner, arm.At(0.68, 0), arm.At(0.62, -34).Corner, arm.At(0.25, -32)), cloth, 18, root: 0.12, over: () =>
        {
            ink.Pleat(Curve.Through(arm.At(0.02, 2), arm.At(0.3, 10), arm.At(0.66, 9)), 17, cloth, 0.8);
            Band(0.6, 11, hem);
        });

    void Band(double along, double width, Lacquer color) =>
        ink.Band(Curve.Through(arm.At(along, 40), arm.At(along + 0.03, 0), arm.At(along, -40)), width, color.Color);

    void Cuff()
    {
        Curve Across(double along, double half) => Curve.Through(arm.At(along, -half), arm.At(along + 0.03, 0), arm.At(along, half));
        if (sleeves.Fur) Fur.Draw(ink, Across(1.82, 32), Across(2.09, 29), 9, hem);
        else ink.Piece(Across(1.86, 19.5).Then(Across(2.07, 18).Back()), new Lacquer(hem.Color, cloth.Shade, ""), 6, line: 4);
    }

    void Bracer()
    {
        var (leather, more) = (sheet.Color(sleeves.Bracer), sleeves.Cut == Cut.Short ? 0 : 3);
        Knot[] Side(int side) => [arm.At(1.32, side * (26 + more)).Corner, arm.At(1.62, side * (20 + more)), arm.At(1.94, side * (14 + more)).Corner];
        var area = new Area([.. Side(1), arm.At(1.97, 0), .. Side(-1).Reverse(), arm.At(1.29, 0)]);
        ink.Piece(area, leather, 8, line: 4, edge: 2.5, over: () =>
        {
            Band(1.4, 5, hem);
            Band(1.88, 5, hem);
        });
    }
}
