namespace Baker.Portraits;

/// <summary>A boot seen from its side, whose sole is where it stands.</summary>
sealed class Boot : Mark
{
    public V At { get; set; }

    /// <summary>How far the leg leans; 0.1 is a little to the left at its top.</summary>
    public double Lean { get; set; }

    public override Curve Outline => Area.Parse("-36,-300! -30,-190 -22,-100 -34,-60 -74,-26 -104,-10 -108,0! -58,0 -18,-10 -10,0! 24,0! 22,-44 26,-100 46,-210 42,-300!").Map(Put);

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer) = (sheet.Ink, sheet.Color("boots"));
        ink.Piece(Outline, lacquer, 14, edge: 4, over: () =>
        {
            ink.Band(On("-40,-290 4,-280 50,-290"), 16, Ink.Gold);
            ink.Band(On("-108,-2 -58,-4 -10,-9 30,-3"), 8, Ink.Gold);
            ink.Band(On("-26,-92 2,-80 30,-92"), 5, Ink.Gold);
            ink.Brush(On("-26,-66 -8,-50 14,-54"), 4);
            ink.Brush(On("28,-120 10,-112 -6,-118"), 4, full: 0.3);
        });
    }

    Curve On(string line) => ((Curve)line).Map(Put);

    V Put(V point) => At + new V(point.X + Lean * point.Y, point.Y);
}
