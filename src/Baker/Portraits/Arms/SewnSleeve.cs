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
        var more = puffed ? 15 : sleeves.Cut == Cut.Wide ? 12 : 5;
        // Cloth lies in small waves, which one sees at its edges.
        var smooth = arm.Shape(upper, fore, more, puffed ? 20 : 6, 5);
        var area = smooth.Beside(t => 0.14 * more * Math.Sin(t * smooth.Length / 10 + 2 * Math.Sin(t * smooth.Length / 37)));
        ink.Piece(area, cloth, 18 + more * 0.5, root: 0.1, over: () =>
        {
            if (sleeves.Cut == Cut.Narrow) ink.Fill(area, Ink.Cloth, sleeves.Pattern);
            if (upper && sleeves.Armlet != "")
            {
                Band(0.4, 12, sheet.Color(sleeves.Armlet));
                Band(0.49, 4, sheet.Color(sleeves.Armlet));
            }
            if (upper && sleeves.Cut != Cut.Narrow)
                foreach (var side in new[] { -0.55, 0.1, 0.62 })
                    Fold(arm.At(0.1, 26 * side), arm.At(0.5, 36 * side), arm.At(0.86 - 0.2 * side * side, 30 * side));
            if (fore && puffed)
                foreach (var side in new[] { -0.5, 0.05, 0.6 })
                    Fold(arm.At(1.95, 16 * side), arm.At(1.7, 30 * side), arm.At(1.36 + 0.2 * side * side, 34 * side));
            if (!fore) return;
            // Cloth gathers in the bend.
            var bend = arm.Elbow - arm.Point * (26 + more);
            Fold(bend, arm.At(0.86, -8), arm.At(0.74, 12));
            Fold(bend, arm.At(1.14, -8), arm.At(1.3, 10));
        });
    }

    void Fold(V from, V by, V to) => ink.Crease(Curve.Through(from, by, to), 10, cloth);

    void Short() =>
        ink.Piece(arm.Rooted(4, arm.At(0.3, 29), arm.At(0.6, 28), arm.At(0.63, 0), arm.At(0.6, -26), arm.At(0.25, -25)), cloth, 18, root: 0.12, over: () => Band(0.57, 9, hem));

    void Band(double along, double width, Lacquer color) =>
        ink.Band(Curve.Through(arm.At(along, 40), arm.At(along + 0.03, 0), arm.At(along, -40)), width, color.Color);

    void Cuff()
    {
        Curve Across(double along, double half) => Curve.Through(arm.At(along, -half), arm.At(along + 0.03, 0), arm.At(along, half));
        if (sleeves.Fur) Fur.Draw(ink, Across(1.76, 29), Across(1.98, 27), 9, hem);
        else ink.Piece(Across(1.84, 17).Then(Across(2, 15).Back()), new Lacquer(hem.Color, cloth.Shade, ""), 6, line: 4);
    }

    void Bracer()
    {
        var (leather, more) = (sheet.Color(sleeves.Bracer), sleeves.Cut == Cut.Short ? 0 : 3);
        V[] Side(int side) => [arm.At(1.34, side * (20.5 + more)), arm.At(1.66, side * (15.5 + more)), arm.At(1.94, side * (10.5 + more))];
        var area = new Area([.. Side(1), arm.At(1.96, 0), .. Side(-1).Reverse(), arm.At(1.31, 0)]);
        ink.Piece(area, leather, 8, line: 4, edge: 2.5, over: () =>
        {
            Band(1.4, 5, hem);
            Band(1.88, 5, hem);
        });
    }
}
