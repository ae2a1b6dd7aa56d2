namespace Baker.Portraits;

/// <summary>A length of cloth that hangs between two edges: hem, folds, pattern and border follow them. What is in it is embroidered on it.</summary>
sealed class Cloth : Mark
{
    /// <summary>From above to the hem.</summary>
    public required Curve Left { get; set; }
    public required Curve Right { get; set; }
    public string Color { get; set; } = "robe";
    public int Folds { get; set; } = 4;

    /// <summary>Another number, other folds.</summary>
    public double Sway { get; set; }

    /// <summary>How deep the hem waves.</summary>
    public double Wave { get; set; } = 10;

    /// <summary>Height of the border, and its colour.</summary>
    public double Border { get; set; } = 13;
    public string Edged { get; set; } = "gold";

    /// <summary>The colour of a band above the border, woven with rhombs of gold.</summary>
    public string Woven { get; set; } = "";

    /// <summary>How far up from the hem the pattern reaches, from 0 to 1.</summary>
    public double Pattern { get; set; } = 0.3;
    public double Deep { get; set; } = 26;

    /// <summary>Whether its right edge, or its left one, has a border too.</summary>
    public bool TrimRight { get; set; }
    public bool TrimLeft { get; set; }

    /// <summary>The colour of a hem of fur.</summary>
    public string Fur { get; set; } = "";

    /// <summary>How much of the light thin silk lets through; 0 is dense cloth.</summary>
    public double Sheer { get; set; }

    public override Curve Outline => Left.Part(0, Hem(0)).Then(Along(0)).Then(Right.Part(0, Hem(1)).Back());

    double Length => (Left.Length + Right.Length) / 2;

    /// <summary>A line that runs with the hem, so far above it.</summary>
    public Curve Along(double up)
        => new(Enumerable.Range(0, 61).Select(i => i / 60.0).Select(u => V.Mix(Left.At(Hem(u) - up / Length), Right.At(Hem(u) - up / Length), u)));

    public override void Draw(Sheet sheet)
    {
        if (Sheer == 0)
        {
            DrawDense(sheet);
            return;
        }
        var ink = sheet.Ink;
        ink.Veil(Sheer, () => DrawDense(sheet));
        // Its edges are as bright as those of any other.
        ink.Inside(Outline, () => Trim(ink, sheet.Color(Edged).Color));
    }

    void DrawDense(Sheet sheet)
    {
        var (ink, lacquer) = (sheet.Ink, sheet.Color(Color));
        // Where the hem rises one sees the other side of the cloth.
        if (Wave > 0 && Folds > 1 && Fur == "") ink.Piece(Along(50).Part(0.04, 0.96)
            .Then(new Curve(Enumerable.Range(2, 27).Select(i => At(i / 30.0, Even(i / 30.0) - 0.9 * Wave / Length))).Back()), new Lacquer(lacquer.Shade, Ink.Dusk, ""), 8, 4);
        ink.Piece(Outline, lacquer, Deep, edge: 4, on: () =>
        {
            if (Pattern > 0) Print(ink);
        }, over: () =>
        {
            ink.Shine(share => Ray(share * Folds, 0), 3 * Folds, 0.34, 0.24 * Width / Folds, lacquer, Fur != "");
            Fold(ink, lacquer, 1);
            foreach (var leg in sheet.Legs) Press(ink, lacquer, leg);
            if (Inner.Length > 0)
            {
                Embroider(sheet);
                Fold(ink, new Lacquer(Ink.Dusk, Ink.Dusk, ""), 0.2);
            }
            Trim(ink, sheet.Color(Edged).Color);
            if (Woven != "") Weave(ink, sheet.Color(Woven));
        });
        if (Fur != "") Portraits.Fur.Draw(ink, Along(40), Along(-10), 22, sheet.Color(Fur));
    }

    /// <summary>The pattern of her cloth, from the hem up to a line that sways. It hangs as each fold does, and breaks between them.</summary>
    void Print(Ink ink)
    {
        var top = new Curve(Enumerable.Range(0, 61).Select(i => At(i / 60.0, 1 - Pattern - 0.05 * Math.Sin(i * 0.16 + Sway * 2) - 0.1 * i / 60)));
        ink.Inside(Along(0).Then(top.Back()), () =>
        {
            for (var i = 0; i < Folds; i++)
            {
                var (from, to) = (i == 0 ? Left : Ray(i, 0), i == Folds - 1 ? Right : Ray(i + 1, 0));
                var (high, low) = (Middle(0.6), Middle(1));
                var turn = Math.Atan2(high.X - low.X, low.Y - high.Y) * 180 / Math.PI;
                ink.Inside(from.Part(0, 1.2).Then(to.Part(0, 1.2).Back()), () => ink.Apart(low, turn, () => ink.Fill(Curve.Disc(default, 1500, 1500), Ink.Cloth)));

                V Middle(double down) => ink.Bend(V.Mix(from.At(down), to.At(down), 0.5));
            }
        });
    }

    /// <summary>Needlework rises and sinks with the folds.</summary>
    void Embroider(Sheet sheet)
    {
        var (ink, body) = (sheet.Ink, sheet.Ink.Bend);
        foreach (var mark in Inner)
        {
            // What has a place of its own keeps its shape, however long her legs are.
            var place = mark as Place;
            ink.Bend = place == null
                ? point => body(point) + Fallen(point)
                : point => body(place.At) + place.Put(point) - place.At + Fallen(place.Put(point));
            sheet.Draw(place?.Inner ?? [mark]);
        }
        ink.Bend = body;
    }

    /// <summary>How far a point of it is moved by the fold in which it lies.</summary>
    V Fallen(V point)
    {
        var (above, below) = (0.0, 1.2);
        for (var i = 0; i < 12; i++)
        {
            var middle = (above + below) / 2;
            var (left, across) = (Left.At(middle), Right.At(middle) - Left.At(middle));
            if ((point - left).X * across.Y - (point - left).Y * across.X < 0) above = middle;
            else below = middle;
        }
        var (from, way) = (Left.At(above), Right.At(above) - Left.At(above));
        var u = Math.Clamp(((point - from).X * way.X + (point - from).Y * way.Y) / Math.Max(1, way.Length * way.Length), 0, 1);
        return new V(0, 1.5 * (Hem(u) - Even(u)) * Length * above);
    }

    /// <summary>Lets one see the leg below: light lies along her thigh, behind it the cloth sinks in, and from her knee it falls free.</summary>
    void Press(Ink ink, Lacquer lacquer, Leg leg)
    {
        var (hip, knee, half) = (leg.Hip, leg.Knee, leg.Width / 2);
        var aside = (knee - hip).Unit.Left * -half;
        ink.Soft(1, () => ink.Brush(Curve.Through(V.Mix(hip, knee, 0.1) - aside * 0.2, V.Mix(hip, knee, 0.6) - aside * 0.1, knee, knee + new V(0, 120)), half * 0.9, lacquer.Lit, 0.5, opacity: 0.55));
        ink.Pleat(Curve.Through(V.Mix(hip, knee, 0.15) - aside, V.Mix(hip, knee, 0.6) - aside, knee - aside * 0.8, knee - aside * 0.9 + new V(0, 240)), 46, lacquer, isOpen: true);
    }

    /// <summary>Large folds from the hip, no two as long, and between them small ones at the hem, so that there is calm cloth. Above, it is gathered.</summary>
    void Fold(Ink ink, Lacquer lacquer, double strength)
    {
        for (var i = 1; i < Folds; i++)
        {
            var (top, wide, deep) = i % 2 == 0 ? (0.76, 0.34, 0.5) : i % 4 == 1 ? (0.02, 1.3, 1) : (0.3, 0.9, 0.9);
            ink.Pleat(Ray(i, top), wide * Width / Folds, lacquer, lacquer.Depth * strength * deep, isOpen: true);
        }
        var gathered = 0.4 * (Left.At(0) - Right.At(0)).Length / Folds;
        for (var i = 1.5; i < Folds; i += 2) ink.Brush(Ray(i, 0).Part(0, 0.14 + 0.4 * Math.Abs(Stray(i))), gathered, lacquer.Night, 0.1, 0.8, opacity: 0.6 * lacquer.Depth * strength);
    }

    /// <summary>How wide it is at the hem.</summary>
    double Width => (Left.At(1) - Right.At(1)).Length;

    /// <summary>The edge of a fold, from so far down to the hem. It comes from where her weight pulls at the cloth.</summary>
    Curve Ray(double fold, double top)
    {
        var pull = 0.5 + 0.3 * Math.Sin(Sway * 2);
        return new(Enumerable.Range(0, 31).Select(k => top + (1 - top) * k / 30)
            .Select(v => At(pull + (Across(fold) - pull) * (0.35 + 0.65 * Math.Sqrt(v)) + 0.05 * Math.Sin(Math.PI * v) * Math.Sin(4 * v + 2 * fold), v)));
    }

    void Trim(Ink ink, string color)
    {
        foreach (var edge in new[] { TrimLeft ? Left : null, TrimRight ? Right : null }.OfType<Curve>())
        {
            ink.Band(edge, 20, color);
            foreach (var side in new[] { -11, 11 }) ink.Band(edge.Beside(_ => side), 2.5, Lacquer.Gold.Line);
        }
        if (Border == 0) return;
        ink.Fill(Along(-30).Then(Along(Border).Back()), color);
        ink.Band(Along(Border * 0.5), Border, color);
        ink.Band(Along(Border + 9), 3, Ink.Gold);
        ink.Band(Along(Border), 3, Lacquer.Gold.Line);
    }

    void Weave(Ink ink, Lacquer lacquer)
    {
        var (low, high, middle) = (Along(Border + 18), Along(Border + 50), Along(Border + 34));
        ink.Fill(low.Then(high.Back()), lacquer.Color);
        foreach (var edge in new[] { low, high }) ink.Band(edge, 3, Lacquer.Gold.Line);
        var rhombs = (int)(middle.Length / 26);
        for (var i = 0; i < rhombs; i++)
        {
            var (at, up) = (middle.At((i + 0.5) / rhombs), middle.Normal((i + 0.5) / rhombs) * 10);
            ink.Fill(new([at + up, at + up.Left * 0.8, at - up, at - up.Left * 0.8, at + up]), Ink.Gold);
        }
    }

    /// <summary>So far from its left edge to the right one, and from above to below.</summary>
    V At(double u, double v) => V.Mix(Left.At(v), Right.At(v), u);

    /// <summary>Where a fold lies between the edges. No two are equally wide.</summary>
    double Across(double fold) => (fold + Stray(fold)) / Folds;

    double Stray(double fold) => 0.34 * Math.Sin(fold * 2.2 + Sway * 3);

    /// <summary>How far down its length the hem is, so far across. It rises where a large fold turns away.</summary>
    double Hem(double u)
    {
        var fold = u * Folds;
        for (var i = 0; i < 4; i++) fold = u * Folds - Stray(fold);
        var past = (fold + 1) / 2 % 1;
        var high = Wave == 0 ? 0 : past < 0.2 ? Math.Sin(past / 0.2 * Math.PI / 2) : Math.Cos((past - 0.2) / 0.8 * Math.PI / 2);
        return Even(u) - 2.2 * Wave * high * high / Length;
    }

    /// <summary>The hem without its waves. One sees it from above, so it bows toward us.</summary>
    double Even(double u) => 1 + 0.24 * Width * u * (1 - u) / Length;
}
