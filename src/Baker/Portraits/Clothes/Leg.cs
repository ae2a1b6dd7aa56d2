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

    /// <summary>The colour of the fur in which the boot ends, and that of the laces that close it, if it has any.</summary>
    public string Fur { get; set; } = "";
    public string Laces { get; set; } = "";

    /// <summary>How many straps with buckles lie round the boot.</summary>
    public int Straps { get; set; }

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
            var half = Width / 2;
            return new(OnThigh(0, half), OnThigh(0.45, half * 0.94), OnThigh(0.86, 38), Knee + Front * 36, Before(Rim * 0.5), Before(Rim), OnShin(Rim + 0.1, 14),
                OnShin(Rim + 0.1, -14), Behind(Rim), Behind(Rim * 0.6), Knee - Front * 29, OnThigh(0.5, half * -0.84), OnThigh(0, -half));
        }
    }

    /// <summary>It is a little wider than her shin, down to the foot.</summary>
    Area Shaft => new([Before(Rim, 7).Corner, Before(Rim + 0.3 * Top, 4), Before(0.84), .. Foot, Behind(0.86), Behind(Rim + 0.6 * Top, 1), Behind(Rim + 0.3 * Top, 4), Behind(Rim, 7).Corner]);

    Area Slipper => new([OnFoot(8, 60, 4, 60), .. Foot]);

    /// <summary>From the instep round the toes and the heel to the ankle.</summary>
    Knot[] Foot =>
    [
        OnFoot(47, 82, 44, 84), OnFoot(68, 56, 54, 58), OnFoot(98, 38, 66, 30), OnFoot(123, 27, 72, 6), OnFoot(134, 14, 66, -17), OnFoot(128, 1, 48, -28),
        OnFoot(86, -2, 24, -25), OnFoot(50, 5, 6, -15), OnFoot(38, 0, -1, -6), OnFoot(-8, 0, -7, 2).Corner, OnFoot(-13, 26, -11, 26), OnFoot(-8, 56, -8, 56),
    ];

    Curve Sole => Curve.Through(Foot[4..10]);

    /// <summary>How far the foot is turned toward us, as that does on which she doesn't look, if it stands.</summary>
    double Facing => Math.Abs(Toe.Y) > 0.4 * Math.Abs(Toe.X) ? 0 : Math.Clamp((Heel.X - 517) * Side / 120, 0.15, 0.75);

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
            if (cloth.Light != "")
                ink.Soft(1, () =>
                {
                    var light = Lacquer.Mix(cloth.Lit, cloth.Light, 0.3);
                    ink.Brush(Curve.Through(OnThigh(0.2, Width * 0.2), OnThigh(0.55, Width * 0.24), OnThigh(0.98, 22)), 17, light, 0.6, opacity: 0.75);
                    ink.Brush(Curve.Through(OnShin(0.06, 20), OnShin(0.3, 18), OnShin(0.7, 10)), 11, light, 0.3, opacity: 0.75);
                });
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
                ink.Brush(Curve.Through(OnShin(top, -30), OnShin(top + 0.4 * Top, -24), OnShin(0.98, -10)), 30, boot.Deep, 0.4, 0.6, 0.5, 0.55);
                if (boot.Light != "") ink.Brush(Curve.Through(OnShin(top + 0.06, 18), OnShin(top + 0.4 * Top, 16), OnShin(0.84, 9)), 11, boot.Light, 0.3, 0.4, opacity: 0.6);
            });
            for (var i = 0; i < Winds; i++)
            {
                var t = top + 0.9 * Top * (i + 0.9) / (Winds + 0.4);
                ink.Brush(Curve.Through(OnShin(t - 0.03, 46), OnShin(t + 0.02, 0), OnShin(t + 0.07, -48)), 4, boot.Shade, 0.5, 0.6, 0.6);
            }
            if (Laces != "") DrawLaces(ink, sheet.Color(Laces).Color);
            for (var i = 0; i < Straps; i++) DrawStrap(ink, boot, 0.92 - 0.24 * i);
            if (Shoe != "") ink.Band(Curve.Through(OnShin(top + 0.03, 48), OnShin(top + 0.06, 0), OnShin(top + 0.03, -50)), 9, Ink.Gold);
            if (Shoe == "") DrawFoot(ink, boot);
            sheet.Draw(Inner);
        });
        if (Fur != "") Portraits.Fur.Draw(ink, AcrossShin(Rim - 0.04), AcrossShin(Rim + 0.14), 12, sheet.Color(Fur));
        else if (Shoe == "") DrawCuff(ink, boot);
        else ink.Piece(Slipper, sheet.Color(Shoe), 12, line: 4, over: () => DrawFoot(ink, sheet.Color(Shoe)));
    }

    /// <summary>Crosswise down the front.</summary>
    void DrawLaces(Ink ink, string color)
    {
        const int rows = 6;
        for (var i = 0; i < rows; i++)
        {
            var (from, to) = (Rim + 0.2 + (0.96 - Rim - 0.2) * i / rows, Rim + 0.2 + (0.96 - Rim - 0.2) * (i + 1) / rows);
            ink.Band(Curve.Through(OnShin(from, 26 - 2 * i), OnShin(to, -2)), 4.5, color);
            ink.Band(Curve.Through(OnShin(from, -2), OnShin(to, 24 - 2 * i)), 4.5, color);
        }
    }

    void DrawStrap(Ink ink, Lacquer leather, double along)
    {
        var strap = AcrossShin(along);
        ink.Band(strap, 19, leather.Line);
        ink.Band(strap, 14, leather.Color);
        ink.Band(strap.Part(0.26, 0.44), 20, Ink.Gold);
        ink.Band(strap.Part(0.31, 0.39), 10, leather.Deep);
    }

    Curve AcrossShin(double along) => Curve.Through(Before(along, 9), OnShin(along + 0.04, 0), Behind(along, 9));

    void DrawFoot(Ink ink, Lacquer leather)
    {
        ink.Brush(Curve.Through(OnFoot(62, 62, 52, 62), OnFoot(40, 52, 30, 50), OnFoot(14, 58, 8, 58)), 4, full: 0.3);
        if (leather.Light != "") ink.Soft(1, () => ink.Brush(Curve.Through(OnFoot(120, 21, 60, -4), OnFoot(96, 31, 54, 22), OnFoot(66, 50, 46, 50)), 7, leather.Light, opacity: 0.75));
        ink.Band(Sole, 16, leather.Deep);
        ink.Band(Sole.Beside(_ => 9 * Side), 2.5, Ink.Gold);
    }

    /// <summary>Where the boot is turned over.</summary>
    void DrawCuff(Ink ink, Lacquer boot)
    {
        Curve hem = Curve.Through(Before(Rim + 0.07, 8), OnShin(Rim + 0.17, 18), OnShin(Rim + 0.1, -16), Behind(Rim + 0.06, 8));
        ink.Piece(Curve.Through(Behind(Rim - 0.03, 9), OnShin(Rim - 0.015, 0), Before(Rim - 0.03, 9)).Then(hem), boot, 8, edge: 3, over: () => ink.Band(hem, 12, Ink.Gold));
    }

    /// <summary>So far along it, from 0 to 1, and before its middle. A thigh bows forward, and a shin back.</summary>
    V OnThigh(double along, double ahead) => Hip + Thigh * ((Knee - Hip).Length * along) + Thigh.Left * (-Side * (ahead + 10 * Math.Sin(Math.PI * along)));

    /// <summary>The line of her shin, and that of her calf, which is full below the knee and slender at the ankle.</summary>
    V Before(double along, double more = 0) => OnShin(along, 36 - 17 * along + 4 * Math.Sin(Math.PI * along) + more);

    V Behind(double along, double more = 0) => OnShin(along, -34 + 20 * along - 24 * Math.Exp(-Math.Pow((along - 0.34) / 0.2, 2)) - more);

    V OnShin(double along, double ahead) => Knee + Shin * ((Ankle - Knee).Length * along) + Shin.Left * (-Side * (ahead - 12 * Math.Sin(Math.PI * Math.Clamp(along, 0, 1))));

    /// <summary>Before the heel and above it: of a foot seen from its side, and of one that points at us.</summary>
    V OnFoot(double ahead, double up, double facingAhead, double facingUp)
    {
        var at = V.Mix(new(ahead, up), new(facingAhead, facingUp), Facing);
        return Heel + Ahead * at.X + Up * at.Y;
    }
}
