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

    Area Shaft => new(OnShin(Rim, 36).Corner, OnShin(Rim + 0.3 * Top, 30), OnShin(0.84, 19), OnFoot(48, 76), OnFoot(70, 54), OnFoot(100, 38), OnFoot(126, 25), OnFoot(138, 9), OnFoot(134, 0).Corner,
        OnFoot(84, 0), OnFoot(38, 10), OnFoot(30, 0).Corner, OnFoot(-6, 0).Corner, OnFoot(-10, 22), OnFoot(-4, 50), OnShin(0.88, -16), OnShin(Rim + 0.56 * Top, -32), OnShin(Rim + 0.24 * Top, -46), OnShin(Rim, -41).Corner);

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
            ink.Brush(Curve.Through(Knee - Front * 34, Knee - Front * 8 + Thigh * 6, Knee + Front * 14 + Thigh * 2), 4, full: 0.2);
            ink.Brush(Curve.Through(Knee - Front * 34 - Thigh * 6, Knee - Front * 12 - Thigh * 22, Knee + Front * 4 - Thigh * 30), 3.6, full: 0.2);
            ink.Brush(Curve.Through(OnThigh(0.1, 10), OnThigh(0.4, Width * 0.2), OnThigh(0.72, Width * 0.25)), 3.6, opacity: 0.8);
        });
    }

    void DrawBoot(Sheet sheet, Lacquer boot)
    {
        var (ink, top) = (sheet.Ink, Rim);
        ink.Piece(Shaft, boot, 24, over: () =>
        {
            ink.Fill(new Area(OnFoot(150, 12), OnFoot(90, 20), OnFoot(40, 30), OnFoot(-20, 40), OnFoot(-20, -10).Corner, OnFoot(160, -10).Corner), boot.Shade, 0.6);
            for (var i = 0; i < Winds; i++)
            {
                var t = top + 0.9 * Top * (i + 0.9) / (Winds + 0.4);
                ink.Brush(Curve.Through(OnShin(t - 0.03, 46), OnShin(t + 0.02, 0), OnShin(t + 0.07, -48)), 4, boot.Shade, 0.5, 0.6, 0.6);
            }
            if (Shoe == "") ink.Band(Curve.Through(OnShin(0.86, 40), OnShin(0.9, 0), OnShin(0.86, -40)), 6, Ink.Gold);
            else
            {
                ink.Piece(new Area(OnFoot(70, 62), OnFoot(40, 74), OnFoot(10, 66), OnFoot(-20, 84), OnFoot(-20, -10).Corner, OnFoot(160, -10).Corner, OnFoot(160, 50).Corner), sheet.Color(Shoe), line: 4);
                ink.Band(Curve.Through(OnShin(top + 0.03, 48), OnShin(top + 0.06, 0), OnShin(top + 0.03, -50)), 9, Ink.Gold);
            }
            ink.Band(Curve.Through(OnFoot(-12, 4), OnFoot(30, 9), OnFoot(84, 4), OnFoot(150, 3)), 9, Ink.Gold);
            ink.Brush(Curve.Through(OnFoot(64, 62), OnFoot(42, 50), OnFoot(20, 54)), 4, full: 0.3);
            if (boot.Light != "") ink.Brush(Curve.Through(OnFoot(122, 20), OnFoot(96, 34), OnFoot(72, 46)), 6, boot.Light, opacity: 0.6);
            sheet.Draw(Inner);
        });
        if (Shoe == "") DrawCuff(ink, boot);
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
