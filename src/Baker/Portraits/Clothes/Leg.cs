namespace Baker.Portraits;

/// <summary>A leg with trousers and a boot, seen from the side. Child elements are drawn on the boot.</summary>
sealed class Leg : Mark
{
    public V Hip { get; set; }
    public V Knee { get; set; }

    /// <summary>Position of the heel, in drawing units.</summary>
    public V Heel { get; set; }

    /// <summary>Vector from the heel to the tip of the foot. Only its direction has an effect.</summary>
    public V Toe { get; set; } = new(-118, 16);

    /// <summary>Color of the trousers.</summary>
    public string Color { get; set; } = "";

    /// <summary>Color of the boot.</summary>
    public string Boot { get; set; } = "boots";

    /// <summary>Color of a separate shoe. Empty if the boot also covers the foot.</summary>
    public string Shoe { get; set; } = "";

    /// <summary>Height of the boot, as a fraction (0 to 1) of the shin.</summary>
    public double Top { get; set; } = 0.72;

    /// <summary>How many times a bandage is wound around the shin; 0 for no bandage.</summary>
    public int Winds { get; set; }

    /// <summary>Color of the fur at the top of the boot; empty for none.</summary>
    public string Fur { get; set; } = "";

    /// <summary>Color of the laces; empty for none.</summary>
    public string Laces { get; set; } = "";

    /// <summary>Number of straps with buckles around the boot; 0 for none.</summary>
    public int Straps { get; set; }

    /// <summary>Width of the thigh, in drawing units.</summary>
    public double Width { get; set; } = 116;

    V Ankle => Heel + Ahead * 22 + Up * 72;

    V Ahead => Toe.Unit;

    V Up => Ahead.TurnedLeft * -Side;

    /// <summary>1 if the foot points to the left, -1 if it points to the right.</summary>
    int Side => Toe.X < 0 ? 1 : -1;

    V Thigh => (Knee - Hip).Unit;

    V Shin => (Ankle - Knee).Unit;

    /// <summary>Position of the boot's upper end between the knee (0) and the ankle (1).</summary>
    double BootTop => 1 - Top;

    V Front => (Thigh + Shin).Unit.TurnedLeft * -Side;

    Area Trousers
    {
        get
        {
            var halfWidth = Width / 2;
            return new(OnThigh(0, halfWidth), OnThigh(0.45, halfWidth * 0.94), OnThigh(0.86, 38), Knee + Front * 36, ShinFront(BootTop * 0.5), ShinFront(BootTop), OnShin(BootTop + 0.1, 14),
                OnShin(BootTop + 0.1, -14), ShinBack(BootTop), ShinBack(BootTop * 0.6), Knee - Front * 29, OnThigh(0.5, halfWidth * -0.84), OnThigh(0, -halfWidth));
        }
    }

    /// <summary>Outline of the boot with its foot. It is slightly wider than the shin.</summary>
    Area BootOutline => new([ShinFront(BootTop, 7).Corner, ShinFront(BootTop + 0.3 * Top, 4), ShinFront(0.84), .. Foot, ShinBack(0.86), ShinBack(BootTop + 0.6 * Top, 1),
        ShinBack(BootTop + 0.3 * Top, 4), ShinBack(BootTop, 7).Corner]);

    Area ShoeOutline => new([OnFoot(8, 60, 4, 60), .. Foot]);

    /// <summary>Outline of the foot: from the top of the foot around the toes and the heel to the ankle.</summary>
    Knot[] Foot =>
    [
        OnFoot(47, 82, 44, 84), OnFoot(68, 56, 54, 58), OnFoot(98, 38, 66, 30), OnFoot(123, 27, 72, 6), OnFoot(134, 14, 66, -17), OnFoot(128, 1, 48, -28),
        OnFoot(86, -2, 24, -25), OnFoot(50, 5, 6, -15), OnFoot(38, 0, -1, -6), OnFoot(-8, 0, -7, 2).Corner, OnFoot(-13, 26, -11, 26), OnFoot(-8, 56, -8, 56),
    ];

    Curve Sole => Curve.Through(Foot[4..10]);

    /// <summary>
    /// How far the foot points toward the viewer: 0 is a side view, 0.75 the maximum. If the character stands, the rear foot points more toward the viewer.
    /// </summary>
    double Facing => Math.Abs(Toe.Y) > 0.4 * Math.Abs(Toe.X) ? 0 : Math.Clamp((Heel.X - 517) * Side / 120, 0.15, 0.75);

    public override Curve Outline => Curve.Union(Trousers, BootOutline);

    public override void Draw(Sheet sheet)
    {
        DrawTrousers(sheet, sheet.Color(Color));
        DrawBoot(sheet, sheet.Color(Boot));
    }

    void DrawTrousers(Sheet sheet, MaterialColors cloth)
    {
        var svg = sheet.Svg;
        svg.Shape(Trousers, cloth, 28, above: () =>
        {
            if (cloth.Light != "")
                svg.Blurred(1, () =>
                {
                    var light = MaterialColors.Mix(cloth.Lit, cloth.Light, 0.3);
                    svg.Brush(Curve.Through(OnThigh(0.2, Width * 0.2), OnThigh(0.55, Width * 0.24), OnThigh(0.98, 22)), 17, light, 0.6, opacity: 0.75);
                    svg.Brush(Curve.Through(OnShin(0.06, 20), OnShin(0.3, 18), OnShin(0.7, 10)), 11, light, 0.3, opacity: 0.75);
                });
            // In front of the knee, cloth is tight. Behind the knee, it gathers in folds.
            svg.Fold(Curve.Through(Knee + Front * 30 - Thigh * 26, Knee - Front * 4 - Thigh * 14, Knee - Front * 40 + Thigh * 4), 20, cloth, 0.7);
            svg.Fold(Curve.Through(Knee + Front * 26 + Thigh * 20, Knee - Front * 6 + Thigh * 22, Knee - Front * 40 + Thigh * 12), -16, cloth, 0.6);
            svg.Fold(Curve.Through(OnThigh(0.1, 10), OnThigh(0.4, Width * 0.16), OnThigh(0.76, Width * 0.1)), 26, cloth, 0.5);
        });
    }

    void DrawBoot(Sheet sheet, MaterialColors boot)
    {
        var (svg, top) = (sheet.Svg, BootTop);
        svg.Shape(BootOutline, boot, 24, above: () =>
        {
            svg.Blurred(5, () =>
            {
                svg.Brush(Curve.Through(OnShin(top, -30), OnShin(top + 0.4 * Top, -24), OnShin(0.98, -10)), 30, boot.UnlitShadow, 0.4, 0.6, 0.5, 0.55);
                if (boot.Light != "") svg.Brush(Curve.Through(OnShin(top + 0.06, 18), OnShin(top + 0.4 * Top, 16), OnShin(0.84, 9)), 11, boot.Light, 0.3, 0.4, opacity: 0.6);
            });
            for (var i = 0; i < Winds; i++)
            {
                var t = top + 0.9 * Top * (i + 0.9) / (Winds + 0.4);
                svg.Brush(Curve.Through(OnShin(t - 0.03, 46), OnShin(t + 0.02, 0), OnShin(t + 0.07, -48)), 4, boot.Shade, 0.5, 0.6, 0.6);
            }
            if (Laces != "") DrawLaces(svg, sheet.Color(Laces).Base);
            for (var i = 0; i < Straps; i++) DrawStrap(svg, boot, 0.92 - 0.24 * i);
            if (Shoe != "") svg.Band(Curve.Through(OnShin(top + 0.03, 48), OnShin(top + 0.06, 0), OnShin(top + 0.03, -50)), 9, SvgPainter.Gold);
            if (Shoe == "") DrawFoot(svg, boot);
            sheet.Draw(Children);
        });
        if (Fur != "") Portraits.Fur.Draw(svg, AcrossShin(BootTop - 0.04), AcrossShin(BootTop + 0.14), 12, sheet.Color(Fur));
        else if (Shoe == "") DrawCuff(svg, boot);
        else svg.Shape(ShoeOutline, sheet.Color(Shoe), 12, outlineWidth: 4, above: () => DrawFoot(svg, sheet.Color(Shoe)));
    }

    /// <summary>Draws crossed laces on the front of the boot.</summary>
    void DrawLaces(SvgPainter svg, string color)
    {
        const int rows = 6;
        for (var i = 0; i < rows; i++)
        {
            var (from, to) = (BootTop + 0.2 + (0.96 - BootTop - 0.2) * i / rows, BootTop + 0.2 + (0.96 - BootTop - 0.2) * (i + 1) / rows);
            svg.Band(Curve.Through(OnShin(from, 26 - 2 * i), OnShin(to, -2)), 4.5, color);
            svg.Band(Curve.Through(OnShin(from, -2), OnShin(to, 24 - 2 * i)), 4.5, color);
        }
    }

    void DrawStrap(SvgPainter svg, MaterialColors leather, double along)
    {
        var strap = AcrossShin(along);
        svg.Band(strap, 19, leather.Outline);
        svg.Band(strap, 14, leather.Base);
        svg.Band(strap.Part(0.26, 0.44), 20, SvgPainter.Gold);
        svg.Band(strap.Part(0.31, 0.39), 10, leather.UnlitShadow);
    }

    Curve AcrossShin(double along) => Curve.Through(ShinFront(along, 9), OnShin(along + 0.04, 0), ShinBack(along, 9));

    void DrawFoot(SvgPainter svg, MaterialColors leather)
    {
        svg.Brush(Curve.Through(OnFoot(62, 62, 52, 62), OnFoot(40, 52, 30, 50), OnFoot(14, 58, 8, 58)), 4, widest: 0.3);
        if (leather.Light != "") svg.Blurred(1, () => svg.Brush(Curve.Through(OnFoot(120, 21, 60, -4), OnFoot(96, 31, 54, 22), OnFoot(66, 50, 46, 50)), 7, leather.Light, opacity: 0.75));
        svg.Band(Sole, 16, leather.UnlitShadow);
        svg.Band(Sole.Beside(_ => 9 * Side), 2.5, SvgPainter.Gold);
    }

    /// <summary>Draws the upper end of the boot, which is folded outward.</summary>
    void DrawCuff(SvgPainter svg, MaterialColors boot)
    {
        Curve hem = Curve.Through(ShinFront(BootTop + 0.07, 8), OnShin(BootTop + 0.17, 18), OnShin(BootTop + 0.1, -16), ShinBack(BootTop + 0.06, 8));
        svg.Shape(Curve.Through(ShinBack(BootTop - 0.03, 9), OnShin(BootTop - 0.015, 0), ShinFront(BootTop - 0.03, 9)).Then(hem), boot, 8, lightWidth: 3,
            above: () => svg.Band(hem, 12, SvgPainter.Gold));
    }

    /// <summary>Returns a point of the thigh, in drawing units. The thigh curves forward, and the shin backward.</summary>
    /// <param name="along">0 is the hip, 1 the knee.</param>
    /// <param name="ahead">Distance in front of the middle of the thigh, in drawing units.</param>
    V OnThigh(double along, double ahead) => Hip + Thigh * ((Knee - Hip).Length * along) + Thigh.TurnedLeft * (-Side * (ahead + 10 * Math.Sin(Math.PI * along)));

    /// <summary>Returns a point on the front line of the shin.</summary>
    /// <param name="along">0 is the knee, 1 the ankle.</param>
    /// <param name="more">Additional distance in front of that line, in drawing units.</param>
    V ShinFront(double along, double more = 0) => OnShin(along, 36 - 17 * along + 4 * Math.Sin(Math.PI * along) + more);

    /// <summary>Returns a point on the line of the calf, which is wide below the knee and narrow at the ankle.</summary>
    V ShinBack(double along, double more = 0) => OnShin(along, -34 + 20 * along - 24 * Math.Exp(-Math.Pow((along - 0.34) / 0.2, 2)) - more);

    V OnShin(double along, double ahead) => Knee + Shin * ((Ankle - Knee).Length * along) + Shin.TurnedLeft * (-Side * (ahead - 12 * Math.Sin(Math.PI * Math.Clamp(along, 0, 1))));

    /// <summary>
    /// Returns a point of the foot, relative to the heel. Mixes the positions in a side view and in a front view, depending on how far the foot points toward
    /// the viewer.
    /// </summary>
    /// <param name="ahead">Distance in front of the heel in a side view, in drawing units.</param>
    /// <param name="up">Height above the heel in a side view, in drawing units.</param>
    /// <param name="facingAhead">The same as <paramref name="ahead"/> in a front view.</param>
    /// <param name="facingUp">The same as <paramref name="up"/> in a front view.</param>
    V OnFoot(double ahead, double up, double facingAhead, double facingUp)
    {
        var at = V.Mix(new(ahead, up), new(facingAhead, facingUp), Facing);
        return Heel + Ahead * at.X + Up * at.Y;
    }
}
