namespace Baker.Portraits;

/// <summary>A leg in trousers and a boot, bent as she stands. It is seen from its side; a foot that points at us is shorter. What is in it lies on the boot.</summary>
sealed class Leg : Mark
{
    public V Hip { get; set; }
    public V Knee { get; set; }

    /// <summary>Where the heel stands.</summary>
    public V Heel { get; set; }

    /// <summary>From the heel to the tip of the foot.</summary>
    public V Toe { get; set; } = new(-118, 16);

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

    /// <summary>Her ankle.</summary>
    V Ankle => Heel + Ahead * 22 + Up * 72;

    V Ahead => Toe.Unit;

    V Up => Ahead.Left * -Side;

    /// <summary>1 when she looks to the left.</summary>
    int Side => Toe.X < 0 ? 1 : -1;

    V Thigh => (Knee - Hip).Unit;

    V Shin => (Ankle - Knee).Unit;

    /// <summary>Where the boot begins on the shin.</summary>
    double Rim => 1 - Top;

    V Front => (Thigh + Shin).Unit.Left * -Side;

    Area Trousers
    {
        get
        {
            var (half, low) = (Width / 2, Math.Min(1, Rim + 0.15));
            return new(OnThigh(0, half), OnThigh(0.45, half * 0.94), OnThigh(0.86, 38), Knee + Front * 36, OnShin(0.12, 31), OnShin(low, 28),
                OnShin(low, -28), OnShin(low * 0.6, -40), Knee - Front * 29, OnThigh(0.5, half * -0.84), OnThigh(0, -half));
        }
    }

    /// <summary>A calf, a slender ankle, and a foot with its heel and sole.</summary>
    Area Shaft => new(OnShin(Rim, 40).Corner, OnShin(Rim + 0.3 * Top, 33), OnShin(0.8, 22), OnFoot(50, 84), OnFoot(74, 60), OnFoot(108, 45), OnFoot(140, 34), OnFoot(158, 18), OnFoot(152, 0).Corner,
        OnFoot(100, -4), OnFoot(52, 9), OnFoot(40, 0).Corner, OnFoot(-12, 0).Corner, OnFoot(-17, 28), OnFoot(-9, 58), OnShin(0.84, -17), OnShin(Rim + 0.56 * Top, -37), OnShin(Rim + 0.24 * Top, -51), OnShin(Rim, -45).Corner);

    Area Foot => new(OnFoot(12, 70), OnFoot(44, 80), OnFoot(78, 62), OnFoot(108, 47), OnFoot(141, 36), OnFoot(160, 19), OnFoot(154, -1).Corner,
        OnFoot(100, -5), OnFoot(52, 8), OnFoot(40, -1).Corner, OnFoot(-13, -1).Corner, OnFoot(-19, 28), OnFoot(-14, 70).Corner);

    /// <summary>Thick below the ball of the foot and under the heel.</summary>
    Area Sole => new(OnFoot(168, 14), OnFoot(110, 10), OnFoot(60, 20), OnFoot(30, 17), OnFoot(-24, 18).Corner, OnFoot(-24, -10).Corner, OnFoot(168, -14).Corner);

    public override Curve Outline => Curve.Around(Trousers, Shaft);

    public override void Draw(Sheet sheet)
    {
        DrawTrousers(sheet, sheet.Color(Color));
        DrawBoot(sheet, sheet.Color(Boot));
    }

    void DrawTrousers(Sheet sheet, Lacquer cloth)
    {
        var ink = sheet.Ink;
        ink.Piece(Trousers, cloth, 28, over: () =>
        {
            // Cloth is drawn tight over the knee, and gathers behind it.
            ink.Pleat(Curve.Through(Knee + Front * 30 - Thigh * 26, Knee - Front * 4 - Thigh * 14, Knee - Front * 40 + Thigh * 4), 20, cloth, 0.7);
            ink.Pleat(Curve.Through(Knee + Front * 26 + Thigh * 20, Knee - Front * 6 + Thigh * 22, Knee - Front * 40 + Thigh * 12), -16, cloth, 0.6);
            ink.Pleat(Curve.Through(OnThigh(0.1, 10), OnThigh(0.4, Width * 0.16), OnThigh(0.76, Width * 0.1)), 26, cloth, 0.5);
        });
    }

    void DrawBoot(Sheet sheet, Lacquer boot)
    {
        var (ink, top) = (sheet.Ink, Rim);
        ink.Piece(Shaft, boot, 24, over: () =>
        {
            ink.Soft(5, () =>
            {
                ink.Brush(Curve.Through(OnShin(top, -30), OnShin(top + 0.4 * Top, -24), OnShin(0.86, -12), OnFoot(0, 40)), 30, boot.Deep, 0.4, 0.6, 0.5, 0.55);
                if (boot.Light != "") ink.Brush(Curve.Through(OnShin(top + 0.06, 18), OnShin(top + 0.4 * Top, 16), OnShin(0.84, 9)), 11, boot.Light, 0.3, 0.4, opacity: 0.6);
            });
            for (var i = 0; i < Winds; i++)
            {
                var t = top + 0.9 * Top * (i + 0.9) / (Winds + 0.4);
                ink.Brush(Curve.Through(OnShin(t - 0.03, 46), OnShin(t + 0.02, 0), OnShin(t + 0.07, -48)), 4, boot.Shade, 0.5, 0.6, 0.6);
            }
            if (Shoe == "") ink.Band(Curve.Through(OnShin(0.86, 40), OnShin(0.9, 0), OnShin(0.86, -40)), 6, Ink.Gold);
            else ink.Band(Curve.Through(OnShin(top + 0.03, 48), OnShin(top + 0.06, 0), OnShin(top + 0.03, -50)), 9, Ink.Gold);
            if (Shoe == "") DrawFoot(ink, boot);
            sheet.Draw(Inner);
        });
        if (Shoe == "") DrawCuff(ink, boot);
        else ink.Piece(Foot, sheet.Color(Shoe), 12, line: 4, over: () => DrawFoot(ink, sheet.Color(Shoe)));
    }

    void DrawFoot(Ink ink, Lacquer leather)
    {
        ink.Brush(Curve.Through(OnFoot(70, 64), OnFoot(46, 52), OnFoot(18, 58)), 4, full: 0.3);
        if (leather.Light != "") ink.Soft(1, () => ink.Brush(Curve.Through(OnFoot(142, 27), OnFoot(112, 38), OnFoot(76, 54)), 7, leather.Light, opacity: 0.75));
        ink.Fill(Sole, leather.Deep);
        ink.Band(Curve.Through(OnFoot(168, 14), OnFoot(110, 10), OnFoot(60, 20), OnFoot(30, 17), OnFoot(-24, 18)), 4, Ink.Gold);
    }

    /// <summary>Where the boot is turned over.</summary>
    void DrawCuff(Ink ink, Lacquer boot)
    {
        Curve hem = Curve.Through(OnShin(Rim + 0.07, 40), OnShin(Rim + 0.17, 18), OnShin(Rim + 0.1, -16), OnShin(Rim + 0.06, -50));
        ink.Piece(Curve.Through(OnShin(Rim - 0.03, -47), OnShin(Rim - 0.015, 0), OnShin(Rim - 0.03, 41)).Then(hem), boot, 8, edge: 3, over: () => ink.Band(hem, 12, Ink.Gold));
    }

    /// <summary>So far along it, from 0 to 1, and before its middle.</summary>
    V OnThigh(double along, double ahead) => Hip + Thigh * ((Knee - Hip).Length * along) + Thigh.Left * (-Side * ahead);

    V OnShin(double along, double ahead) => Knee + Shin * ((Ankle - Knee).Length * along) + Shin.Left * (-Side * ahead);

    V OnFoot(double ahead, double up) => Heel + Ahead * (ahead * Toe.Length / 120) + Up * up;
}
