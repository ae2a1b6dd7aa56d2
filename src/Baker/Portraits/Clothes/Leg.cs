namespace Baker.Portraits;

/// <summary>A leg in trousers and a boot, bent as she stands. It is seen from its side; a foot that points at us is shorter. What is in it lies on the boot.</summary>
sealed class Leg : Mark
{
    public V Hip { get; set; }
    public V Knee { get; set; }

    /// <summary>Where the heel stands.</summary>
    public V Heel { get; set; }

    /// <summary>From the heel to the tip of the foot.</summary>
    public V Toe { get; set; } = new(-120, 0);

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

    V At => Heel + Ahead * 22 + Up * 72;

    V Ahead => Toe.Unit;

    V Up => Ahead.Left * -Side;

    /// <summary>1 when she looks to the left.</summary>
    int Side => Toe.X < 0 ? 1 : -1;

    V Thigh => (Knee - Hip).Unit;

    V Shin => (At - Knee).Unit;

    public override void Draw(Sheet sheet)
    {
        var (ink, cloth, boot, shoe) = (sheet.Ink, sheet.Color(Color), sheet.Color(Boot), sheet.Color(Shoe == "" ? Boot : Shoe));
        var (front, half) = ((Thigh + Shin).Unit.Left * -Side, Width / 2);
        var (top, low) = (1 - Top, Math.Min(1, 1.15 - Top));
        var trousers = new Area(On(Hip, Thigh, 0, half), On(Hip, Thigh, 0.5, half * 0.88), Knee + front * 35, On(Knee, Shin, low * 0.6, 32), On(Knee, Shin, low, 28),
            On(Knee, Shin, low, -28), On(Knee, Shin, low * 0.6, -36), Knee - front * 32, On(Hip, Thigh, 0.5, half * -0.84), On(Hip, Thigh, 0, -half));
        ink.Piece(trousers, cloth, 22, edge: 4, on: () => sheet.Cast(Under, cloth.Shade), over: () =>
        {
            ink.Brush(Curve.Through(Knee - front * 34, Knee - front * 8 + Thigh * 6, Knee + front * 14 + Thigh * 2), 4, full: 0.2);
            ink.Brush(Curve.Through(Knee - front * 34 - Thigh * 6, Knee - front * 12 - Thigh * 22, Knee + front * 4 - Thigh * 30), 3.6, full: 0.2);
            ink.Brush(Curve.Through(On(Hip, Thigh, 0.1, 10), On(Hip, Thigh, 0.4, half * 0.4), On(Hip, Thigh, 0.72, half * 0.5)), 3.6, opacity: 0.8);
        });

        var shaft = new Area(On(Knee, Shin, top, 39).Corner, On(Knee, Shin, top + 0.3 * Top, 34), On(Knee, Shin, 0.84, 25), Foot(48, 78), Foot(70, 54), Foot(100, 38), Foot(126, 25), Foot(138, 9), Foot(134, 0).Corner,
            Foot(-6, 0).Corner, Foot(-10, 22), Foot(-5, 50), On(Knee, Shin, 0.88, -22), On(Knee, Shin, top + 0.4 * Top, -41), On(Knee, Shin, top, -43).Corner);
        ink.Piece(shaft, boot, 14, edge: 4, over: () =>
        {
            for (var i = 0; i < Winds; i++)
            {
                var t = top + 0.9 * Top * (i + 0.9) / (Winds + 0.4);
                ink.Brush(Curve.Through(On(Knee, Shin, t - 0.03, 46), On(Knee, Shin, t + 0.02, 0), On(Knee, Shin, t + 0.07, -48)), 4, boot.Shade, 0.5, 0.6, 0.6);
            }
            if (Shoe != "")
            {
                var foot = new Area(Foot(70, 62), Foot(40, 74), Foot(10, 66), Foot(-20, 84), Foot(-20, -10).Corner, Foot(160, -10).Corner, Foot(160, 50).Corner);
                ink.Piece(foot, shoe, line: 4);
            }
            ink.Brush(Curve.Through(On(Knee, Shin, top + 0.03, 48), On(Knee, Shin, top + 0.06, 0), On(Knee, Shin, top + 0.03, -50)), 15, Ink.Gold, 0.5, 1, 1);
            if (Shoe == "") ink.Brush(Curve.Through(On(Knee, Shin, 0.86, 40), On(Knee, Shin, 0.9, 0), On(Knee, Shin, 0.86, -40)), 6, Ink.Gold, 0.5, 1, 1);
            ink.Brush(Curve.Through(Foot(-12, 3), Foot(60, 3), Foot(150, 3)), 9, Ink.Gold, 0.5, 1, 1);
            ink.Brush(Curve.Through(Foot(64, 62), Foot(42, 50), Foot(20, 54)), 4, full: 0.3);
            sheet.Draw(Inner);
        });

        V On(V from, V way, double along, double ahead) => from + way * ((way == Thigh ? Knee - Hip : At - Knee).Length * along) + way.Left * (-Side * ahead);

        V Foot(double ahead, double up) => Heel + Ahead * (ahead * Toe.Length / 120) + Up * up;
    }
}
