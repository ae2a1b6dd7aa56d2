using System.Text;
using SkiaSharp;

namespace Baker.Portraits;

/// <summary>A line on the paper.</summary>
class Curve
{
    /// <summary>How many pieces lie between two of its points.</summary>
    const int Steps = 14;

    readonly V[] points;
    readonly double[] along;

    public Curve(IEnumerable<V> points)
    {
        this.points = [.. points];
        along = new double[this.points.Length];
        for (var i = 1; i < along.Length; i++) along[i] = along[i - 1] + (this.points[i] - this.points[i - 1]).Length;
    }

    public double Length => along[^1];

    /// <summary>Its upper left and its lower right.</summary>
    public (V Low, V High) Bounds => (new(points.Min(static point => point.X), points.Min(static point => point.Y)), new(points.Max(static point => point.X), points.Max(static point => point.Y)));

    /// <summary>How it goes round what it encloses.</summary>
    public bool IsClockwise => points.Zip(points.Skip(1)).Sum(static pair => pair.First.X * pair.Second.Y - pair.Second.X * pair.First.Y) > 0;

    public static implicit operator Curve(string text) => Parse(text);

    public static Curve Parse(string text) => Through(Knot.ParseAll(text));

    /// <summary>A smooth line.</summary>
    public static Curve Through(params Knot[] knots) => new(Smooth(knots, isClosed: false));

    public static Curve Between(Curve a, Curve b, double share) => new(Enumerable.Range(0, 81).Select(i => V.Mix(a.At(i / 80.0), b.At(i / 80.0), share)));

    public static Curve Disc(V at, double across, double down) => new(Enumerable.Range(0, 41).Select(i => V.Toward(9 * i, 1)).Select(way => at + new V(way.X * across, way.Y * down)));

    /// <summary>The line round two shapes that overlap. It begins where the first one does.</summary>
    public static Curve Around(Curve a, Curve b)
    {
        using var first = SKPath.ParseSvgPathData(a.ToString());
        using var second = SKPath.ParseSvgPathData(b.ToString());
        using var both = first.Op(second, SKPathOp.Union);
        using var outline = new SKPathMeasure(both, true);
        V[] round = [];
        var longest = 0f;
        do
            if (outline.Length > longest)
            {
                longest = outline.Length;
                round = [.. Enumerable.Range(0, 200).Select(i => outline.GetPosition(longest * i / 200)).Select(static point => new V(point.X, point.Y))];
            }
        while (outline.NextContour());
        var start = Enumerable.Range(0, 200).MinBy(i => (round[i] - a.points[0]).Length);
        return new([.. round[start..], .. round[..(start + 1)]]);
    }

    /// <param name="t">From 0 at its beginning to 1 at its end; what lies beyond goes straight on.</param>
    public V At(double t)
    {
        var wanted = Math.Clamp(t, 0, 1) * Length;
        var i = Array.BinarySearch(along, wanted);
        i = Math.Clamp(i < 0 ? ~i : i, 1, points.Length - 1);
        var piece = along[i] - along[i - 1];
        var at = V.Mix(points[i - 1], points[i], piece < 1e-9 ? 0 : (wanted - along[i - 1]) / piece);
        return at + (t < 0 ? (points[1] - points[0]).Unit * (t * Length) : t > 1 ? (points[^1] - points[^2]).Unit * ((t - 1) * Length) : default);
    }

    /// <summary>Away from it to its left.</summary>
    public V Normal(double t) => (At(Math.Min(1, t + 0.012)) - At(Math.Max(0, t - 0.012))).Unit.Left;

    public Curve Part(double from, double to, int steps = 60) => new(Enumerable.Range(0, steps + 1).Select(i => At(from + (to - from) * i / steps)));

    public Curve Beside(Func<double, double> far)
    {
        var steps = (int)Math.Clamp(Length / 5, 40, 160);
        return new(Enumerable.Range(0, steps + 1).Select(i => (double)i / steps).Select(t => At(t) + Normal(t) * far(t)));
    }

    public Curve Then(Curve other) => new(points.Concat(other.points));

    public Curve Back() => new(points.Reverse());

    public Curve Map(Func<V, V> move) => new(points.Select(move));

    protected static IEnumerable<V> Smooth(Knot[] knots, bool isClosed)
    {
        var count = knots.Length;
        if (count < 2) throw new FormatException();
        for (var i = 0; i < (isClosed ? count : count - 1); i++)
        {
            var next = (i + 1) % count;
            var (a, d) = (knots[i].At, knots[next].At);
            var third = (d - a).Length * 0.36;
            var (b, c) = (a + WayAt(i) * third, d - WayAt(next) * third);
            for (var step = 0; step < Steps; step++)
            {
                var (t, s) = ((double)step / Steps, 1 - (double)step / Steps);
                yield return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
            }
        }
        yield return isClosed ? knots[0].At : knots[^1].At;

        V WayAt(int i) => knots[i].IsCorner || !isClosed && (i == 0 || i == count - 1) ? default : (knots[(i + 1) % count].At - knots[(i + count - 1) % count].At).Unit;
    }

    /// <summary>How far a drawn piece may be beside the line: corners show sooner on what is small.</summary>
    double Tolerance => Math.Clamp(Length * 0.001, 0.08, 0.35);

    /// <summary>What it goes round, as drawings write it: only with the points that one would miss.</summary>
    public override string ToString()
    {
        var (kept, tolerance) = (new bool[points.Length], Tolerance);
        (kept[0], kept[^1]) = (true, true);
        var open = new Stack<(int From, int To)>([(0, points.Length - 1)]);
        while (open.TryPop(out var piece))
        {
            var (farthest, distance) = (0, tolerance);
            var (from, way) = (points[piece.From], (points[piece.To] - points[piece.From]).Unit);
            for (var i = piece.From + 1; i < piece.To; i++)
            {
                var off = points[i] - from;
                var far = way == default ? off.Length : Math.Abs(off.X * way.Y - off.Y * way.X);
                if (far > distance) (farthest, distance) = (i, far);
            }
            if (farthest == 0) continue;
            kept[farthest] = true;
            open.Push((piece.From, farthest));
            open.Push((farthest, piece.To));
        }
        var text = new StringBuilder("M");
        for (var i = 0; i < points.Length; i++)
            if (kept[i]) text.Append(text.Length > 1 ? "L" : "").Append(points[i]);
        return text.Append('Z').ToString();
    }
}
