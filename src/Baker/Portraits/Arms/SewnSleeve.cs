/*
 * Draws one sleeve over an arm from the positions that ArmJoints returns, where the first number
 * runs from the shoulder (near 0) past the elbow (near 1) to the wrist (near 2). Draw picks a
 * short or a long sleeve by the cut, and its two flags select the upper arm and the forearm. The
 * order of its calls decides what covers what. The other methods share the painter and the colors
 * of cloth and hem.
 */
namespace Baker.Portraits;

/// <summary>A narrow, short or puffed sleeve. It follows the shape of the arm, and can have a cuff or a guard for the forearm (bracer).</summary>
sealed class SewnSleeve(Sheet sheet, ArmJoints arm)
{
    readonly SvgPainter svg = sheet.Svg;
    readonly Sleeves sleeves = sheet.Sleeves;
    /// <summary>
    /// Armlet and bracer colors are looked up only where they are drawn, because an empty name
    /// means that there is none.
    /// </summary>
    readonly MaterialColors cloth = sheet.Color(sheet.Sleeves.Color), hem = sheet.Color(sheet.Sleeves.Hem);

    public void Draw(bool upper, bool fore)
    {
        if (sleeves.Cut == Cut.Short)
        {
            // The bracer comes first, so that the short sleeve lies over it where they meet.
            if (fore && sleeves.Bracer != "") DrawBracer();
            if (upper) DrawShort();
            return;
        }
        DrawLong(upper, fore);
        if (!fore) return;
        // Here the bracer goes on top of the long sleeve and takes the place of the cuff.
        if (sleeves.Bracer != "") DrawBracer();
        else DrawCuff();
    }

    void DrawLong(bool upper, bool fore)
    {
        var puffed = sleeves.Cut == Cut.Puffed;
        var more = puffed ? 15 : 5;
        var area = arm.Outline(upper, fore, more, puffed ? 20 : 6, 5);
        svg.Shape(area, cloth, 18 + more * 0.5, fade: upper ? 0.1 : 0.2, above: () =>
        {
            if (sleeves.Cut == Cut.Narrow) svg.Fill(area, SvgPainter.ClothPattern, sleeves.Pattern);
            if (upper) svg.Highlight(fraction => Curve.Through(arm.At(0, 50 * fraction - 25), arm.At(0.8, 50 * fraction - 25)), 7, 0.36, 8, cloth, sleeves.Fur);
            if (upper && sleeves.Armlet != "")
            {
                DrawBand(0.4, 12, sheet.Color(sleeves.Armlet));
                DrawBand(0.49, 4, sheet.Color(sleeves.Armlet));
            }
            if (puffed) DrawPuffFolds(upper, fore);
            if (!fore) return;
            // On the inner side of the elbow, cloth gathers in folds. On the outer side, it is tight.
            var bend = arm.Elbow - arm.ElbowDirection * (20 + more);
            // All three folds end at the same point, 25 units from the elbow on a narrow sleeve
            // and 35 on a puffed one.
            svg.Fold(Curve.Through(arm.At(0.62, 16 + more), arm.At(0.8, 2), bend), 17, cloth, 0.8);
            svg.Fold(Curve.Through(arm.At(0.88, 20 + more), arm.At(0.95, 4), bend), 11, cloth, 0.7);
            svg.Fold(Curve.Through(arm.At(1.34, 14 + more), arm.At(1.17, 0), bend), -15, cloth, 0.7);
            // Needs both parts of the arm, since a call without the forearm has already returned.
            if (upper) svg.Fold(Curve.Through(arm.At(0.66, -24), arm.At(0.38, -8), arm.At(0.08, 12)), 17, cloth, 0.55);
        });
    }

    /// <summary>Draws the folds of a puffed sleeve, which is gathered at the shoulder and at the wrist.</summary>
    void DrawPuffFolds(bool upper, bool fore)
    {
        // The factors put one fold on each side of the middle: at the widest point of the upper
        // arm, 40 gives -16 and 18.
        foreach (var side in new[] { -0.4, 0.45 })
        {
            if (upper) svg.Fold(Curve.Through(arm.At(0.06, 20 * side), arm.At(0.36, 40 * side), arm.At(0.66, 26 * side)), 22, cloth, 0.8);
            if (fore) svg.Fold(Curve.Through(arm.At(1.9, 14 * side), arm.At(1.66, 34 * side), arm.At(1.4, 24 * side)), 22, cloth, 0.8);
        }
    }

    void DrawShort() =>
        svg.Shape(arm.WithShoulder(5, arm.At(0.25, 37), arm.At(0.64, 35).Corner, arm.At(0.68, 0), arm.At(0.62, -34).Corner, arm.At(0.25, -32)), cloth, 18, fade: 0.12, above: () =>
        {
            svg.Fold(Curve.Through(arm.At(0.02, 2), arm.At(0.3, 10), arm.At(0.66, 9)), 17, cloth, 0.8);
            DrawBand(0.6, 11, hem);
        });

    /// <summary>
    /// The middle lies 0.03 further along than the ends, so the band curves around the arm.
    /// </summary>
    void DrawBand(double along, double width, MaterialColors color) =>
        svg.Band(Curve.Through(arm.At(along, 40), arm.At(along + 0.03, 0), arm.At(along, -40)), width, color.Base);

    void DrawCuff()
    {
        Curve Across(double along, double halfWidth) => Curve.Through(arm.At(along, -halfWidth), arm.At(along + 0.03, 0), arm.At(along, halfWidth));
        // The second edge gets the tufts, so they point toward the hand.
        if (sleeves.Fur) Fur.Draw(svg, Across(1.82, 32), Across(2.09, 29), 9, hem);
        else svg.Shape(Across(1.86, 19.5).Then(Across(2.07, 18).Reversed()), new MaterialColors(hem.Base, cloth.Shade, ""), 6, outlineWidth: 4);
    }

    void DrawBracer()
    {
        // Over a long sleeve, the bracer is 3 units wider on each side.
        var (leather, more) = (sheet.Color(sleeves.Bracer), sleeves.Cut == Cut.Short ? 0 : 3);
        Knot[] Side(int side) => [arm.At(1.32, side * (26 + more)).Corner, arm.At(1.62, side * (20 + more)), arm.At(1.94, side * (14 + more)).Corner];
        // One side runs down and the other is reversed to run back up, which keeps the points in
        // order around the outline.
        var area = new Area([.. Side(1), arm.At(1.97, 0), .. Side(-1).Reverse(), arm.At(1.29, 0)]);
        svg.Shape(area, leather, 8, outlineWidth: 4, lightWidth: 2.5, above: () =>
        {
            DrawBand(1.4, 5, hem);
            DrawBand(1.88, 5, hem);
        });
    }
}
