namespace Baker.Portraits;

/// <summary>A wide sleeve: cloth that falls from the forearm, and slides to the elbow when the hand is raised.</summary>
sealed class HangingSleeve(Sheet sheet, Bones arm)
{
    public void Draw(bool upper, Action hand)
    {
        var (ink, lacquer, raised) = (sheet.Ink, sheet.Color(sheet.Sleeves.Color), arm.Raised);
        var opening = 1.96 - 0.5 * raised;
        var (top, middle) = (arm.At(opening, -14 - 8 * raised), arm.At((1 + opening) / 2, -28));
        var end = top + (new V(0, 1) + arm.Under * (0.55 + 0.4 * raised)).Unit * (240 - 80 * raised);
        var crease = V.Mix(arm.Elbow - arm.Point * 22, V.Mix(arm.At(0.5, -30), middle, 0.5), raised);
        var (point, behind) = (arm.Elbow + arm.Point * (34 + 22 * raised), arm.Elbow + (arm.Elbow - arm.Wrist).Unit * 20);
        var cloth = upper
            ? Hang([arm.Top, arm.At(0.04, -23), arm.At(0.5, -30), crease, middle, top], [arm.Top, arm.At(0.04, 25), arm.At(0.5, 34), point, end])
            : Hang([behind - arm.Under * 16, arm.At(1.08, -25), middle, top], [behind + arm.Under * 12, point, end]);

        // The far edge of the opening, and the dark between.
        var hem = cloth.Along(0);
        ink.Piece(hem.Then(Curve.Through(hem.At(1), hem.At(0.6) - hem.Normal(0.5) * (arm.Side * 30), hem.At(0))), new Lacquer(lacquer.Shade, Lacquer.Times(lacquer.Shade, "#806c88"), ""), 10);
        // Nothing of the arm shows beyond the cloth that covers it.
        var from = opening - 0.2 - 0.12 * raised;
        ink.Inside(new Area(arm.At(from, 60).Corner, arm.At(3, 90).Corner, arm.At(3, -90).Corner, arm.At(from, -19).Corner), hand);
        cloth.Draw(sheet);
    }

    Cloth Hang(V[] over, V[] under) => new() { Root = 0.06, Left = Curve.Through([.. over]), Right = Curve.Through([.. under]), Color = sheet.Sleeves.Color, Sway = 0.4, Wave = 4, Border = 13, Edged = sheet.Sleeves.Hem, Pattern = sheet.Sleeves.Pattern, Deep = 20 };
}
