namespace Baker.Portraits;

/// <summary>A leg in trousers and a boot, bent as she stands. It is seen from its side; a foot that points at us is shorter. What is in it lies on the boot.</summary>
sealed class Leg : Mark
{
    public string Hip { get; set; } = "0 0";
    public string Knee { get; set; } = "0 0";

    /// <summary>Where the heel stands.</summary>
    public string Heel { get; set; } = "0 0";

    /// <summary>From the heel to the tip of the foot.</summary>
    public string Toe { get; set; } = "-120 0";

    /// <summary>Of the trousers.</summary>
    public string Color { get; set; } = "";
    public string Boot { get; set; } = "boots";

    /// <summary>Of the foot, when a shoe and something else cover it and the shin.</summary>
    public string Shoe { get; set; } = "";

    /// <summary>How far up the shin the boot reaches, from 0 to 1.</summary>
    public double Top { get; set; } = 0.72;

    /// <summary>How often a binding is wound round the shin.</summary>
    public int Winds { get; set; }

    /// <summary>How wide the thigh is.</summary>
    public double Width { get; set; } = 116;
    public string Under { get; set; } = "";

    V At => V.Parse(Heel) + Ahead * 22 + Up * 72;

    V Ahead => V.Parse(Toe).Unit;

    V Up => Ahead.Left * -Side;

    /// <summary>1 when she looks to the left.</summary>
    int Side => V.Parse(Toe).X < 0 ? 1 : -1;

    V Thigh => (V.Parse(Knee) - V.Parse(Hip)).Unit;

    V Shin => (At - V.Parse(Knee)).Unit;

    public override void Draw(Sheet sheet)
    {
        var (ink, cloth, boot, shoe) = (sheet.Ink, sheet.Color(Color), sheet.Color(Boot), sheet.Color(Shoe == "" ? Boot : Shoe));
        var (hip, knee, front, half) = (V.Parse(Hip), V.Parse(Knee), (Thigh + Shin).Unit.Left * -Side, Width / 2);
        var (top, low) = (1 - Top, Math.Min(1, 1.15 - Top));
        var trousers = Round(On(hip, Thigh, 0, half), On(hip, Thigh, 0.5, half * 0.88), knee + front * 35, On(knee, Shin, low * 0.6, 32), On(knee, Shin, low, 28),
            On(knee, Shin, low, -28), On(knee, Shin, low * 0.6, -36), knee - front * 32, On(hip, Thigh, 0.5, half * -0.84), On(hip, Thigh, 0, -half));
        ink.Piece(trousers, cloth.Color, cloth.Shade, 22, () => sheet.Cast(Under, cloth.Shade), 5, cloth.Light, 4, () =>
        {
            ink.Brush(Line(knee - front * 34, knee - front * 8 + Thigh * 6, knee + front * 14 + Thigh * 2), 4, full: 0.2);
            ink.Brush(Line(knee - front * 34 - Thigh * 6, knee - front * 12 - Thigh * 22, knee + front * 4 - Thigh * 30), 3.6, full: 0.2);
            ink.Brush(Line(On(hip, Thigh, 0.1, 10), On(hip, Thigh, 0.4, half * 0.4), On(hip, Thigh, 0.72, half * 0.5)), 3.6, opacity: 0.8);
        });

        var shaft = Curve.Closed(Text("!", On(knee, Shin, top, 39)) + Text("", On(knee, Shin, top + 0.3 * Top, 34), On(knee, Shin, 0.84, 25), Foot(48, 78), Foot(70, 54), Foot(100, 38), Foot(126, 25), Foot(138, 9)) + Text("!", Foot(134, 0), Foot(-6, 0))
            + Text("", Foot(-10, 22), Foot(-5, 50), On(knee, Shin, 0.88, -22), On(knee, Shin, top + 0.4 * Top, -41)) + Text("!", On(knee, Shin, top, -43)));
        ink.Piece(shaft, boot.Color, boot.Shade, 14, null, 5, boot.Light, 4, () =>
        {
            for (var i = 0; i < Winds; i++)
            {
                var t = top + 0.9 * Top * (i + 0.9) / (Winds + 0.4);
                ink.Brush(Line(On(knee, Shin, t - 0.03, 46), On(knee, Shin, t + 0.02, 0), On(knee, Shin, t + 0.07, -48)), 4, boot.Shade, 0.5, 0.6, 0.6);
            }
            if (Shoe != "")
            {
                var foot = Curve.Closed(Text("", Foot(70, 62), Foot(40, 74), Foot(10, 66), Foot(-20, 84)) + Text("!", Foot(-20, -10), Foot(160, -10), Foot(160, 50)));
                ink.Piece(foot, shoe.Color, shoe.Shade, 0, null, 4, shoe.Light, 3);
            }
            ink.Brush(Line(On(knee, Shin, top + 0.03, 48), On(knee, Shin, top + 0.06, 0), On(knee, Shin, top + 0.03, -50)), 15, Ink.Gold, 0.5, 1, 1);
            if (Shoe == "") ink.Brush(Line(On(knee, Shin, 0.86, 40), On(knee, Shin, 0.9, 0), On(knee, Shin, 0.86, -40)), 6, Ink.Gold, 0.5, 1, 1);
            ink.Brush(Line(Foot(-12, 3), Foot(60, 3), Foot(150, 3)), 9, Ink.Gold, 0.5, 1, 1);
            ink.Brush(Line(Foot(64, 62), Foot(42, 50), Foot(20, 54)), 4, full: 0.3);
            sheet.Draw(Inner);
        });

        V On(V from, V way, double along, double ahead) => from + way * ((way == Thigh ? knee - hip : At - knee).Length * along) + way.Left * (-Side * ahead);

        V Foot(double ahead, double up) => V.Parse(Heel) + Ahead * (ahead * V.Parse(Toe).Length / 120) + Up * up;
    }

    static Curve Round(params V[] at) => Curve.Closed(Text("", at));

    static Curve Line(params V[] at) => Text("", at);

    static string Text(string corner, params V[] at) => string.Concat(at.Select(point => FormattableString.Invariant($"{point.X:0.#},{point.Y:0.#}{corner} ")));
}
