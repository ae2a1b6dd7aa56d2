using System.Text;
using SkiaSharp;

namespace Baker.Portraits;

/// <summary>A line through many points, in drawing units.</summary>
class Curve
{
    /// <summary>Number of straight segments that form the curve between two of its given points.</summary>
    const int SegmentsPerKnot = 14;

    readonly V[] points;
    readonly double[] distances;

    public Curve(IEnumerable<V> points)
    {
        this.points = [.. points];
        distances = new double[this.points.Length];
        for (var i = 1; i < distances.Length; i++) distances[i] = distances[i - 1] + (this.points[i] - this.points[i - 1]).Length;
    }

    public double Length => distances[^1];

    /// <summary>Upper left and lower right corner of the smallest rectangle around the line.</summary>
    public (V Low, V High) Bounds => (new(points.Min(static point => point.X), points.Min(static point => point.Y)), new(points.Max(static point => point.X), points.Max(static point => point.Y)));

    /// <summary>True if the points go clockwise around the enclosed area.</summary>
    public bool IsClockwise => points.Zip(points.Skip(1)).Sum(static pair => pair.First.X * pair.Second.Y - pair.Second.X * pair.First.Y) > 0;

    public static implicit operator Curve(string text) => Parse(text);

    public static Curve Parse(string text) => Through(Knot.ReadAll(text));

    /// <summary>Returns a smooth curve through the given points.</summary>
    public static Curve Through(params Knot[] knots) => new(Smooth(knots, isClosed: false));

    public static Curve Between(Curve a, Curve b, double fraction) => new(Enumerable.Range(0, 81).Select(i => V.Mix(a.At(i / 80.0), b.At(i / 80.0), fraction)));

    public static Curve Ellipse(V at, double across, double down)
        => new(Enumerable.Range(0, 41).Select(i => V.FromDirection(9 * i, 1)).Select(direction => at + new V(direction.X * across, direction.Y * down)));

    /// <summary>Returns the outline around two shapes that overlap. It starts near the start of the first shape's outline.</summary>
    public static Curve Union(Curve a, Curve b)
    {
        using var first = SKPath.ParseSvgPathData(a.ToString());
        using var second = SKPath.ParseSvgPathData(b.ToString());
        using var union = first.Op(second, SKPathOp.Union);
        using var outline = new SKPathMeasure(union, true);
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

    /// <summary>Returns a point of the line.</summary>
    /// <param name="t">0 is the start, 1 the end. Below 0 and above 1, the line continues straight.</param>
    public V At(double t)
    {
        var wanted = Math.Clamp(t, 0, 1) * Length;
        var i = Array.BinarySearch(distances, wanted);
        i = Math.Clamp(i < 0 ? ~i : i, 1, points.Length - 1);
        var piece = distances[i] - distances[i - 1];
        var at = V.Mix(points[i - 1], points[i], piece < 1e-9 ? 0 : (wanted - distances[i - 1]) / piece);
        return at + (t < 0 ? (points[1] - points[0]).Unit * (t * Length) : t > 1 ? (points[^1] - points[^2]).Unit * ((t - 1) * Length) : default);
    }

    /// <summary>Returns the direction to the left of the line, as a unit vector.</summary>
    /// <param name="t">0 is the start, 1 the end.</param>
    public V Normal(double t) => (At(Math.Min(1, t + 0.012)) - At(Math.Max(0, t - 0.012))).Unit.TurnedLeft;

    public Curve Part(double from, double to, int steps = 60) => new(Enumerable.Range(0, steps + 1).Select(i => At(from + (to - from) * i / steps)));

    public Curve Beside(Func<double, double> distance)
    {
        var steps = (int)Math.Clamp(Length / 5, 40, 160);
        return new(Enumerable.Range(0, steps + 1).Select(i => (double)i / steps).Select(t => At(t) + Normal(t) * distance(t)));
    }

    public Curve Then(Curve other) => new(points.Concat(other.points));

    public Curve Reversed() => new(points.Reverse());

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
            for (var step = 0; step < SegmentsPerKnot; step++)
            {
                var (t, s) = ((double)step / SegmentsPerKnot, 1 - (double)step / SegmentsPerKnot);
                yield return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
            }
        }
        yield return isClosed ? knots[0].At : knots[^1].At;

        V WayAt(int i) => knots[i].IsCorner || !isClosed && (i == 0 || i == count - 1) ? default : (knots[(i + 1) % count].At - knots[(i + count - 1) % count].At).Unit;
    }

    /// <summary>
    /// Precision of the curve in the SVG file, in drawing units: points are left out if the curve then moves by less than this. Short curves are more exact,
    /// because their corners are easier to see.
    /// </summary>
    double Tolerance => Math.Clamp(Length * 0.001, 0.08, 0.35);

    /// <summary>Returns the line as SVG path data, with its end joined to its start. Points that hardly change the shape are left out.</summary>
    public override string ToString()
    {
        var (kept, tolerance) = (new bool[points.Length], Tolerance);
        (kept[0], kept[^1]) = (true, true);
        var open = new Stack<(int From, int To)>([(0, points.Length - 1)]);
        while (open.TryPop(out var piece))
        {
            var (farthest, distance) = (0, tolerance);
            var (from, direction) = (points[piece.From], (points[piece.To] - points[piece.From]).Unit);
            for (var i = piece.From + 1; i < piece.To; i++)
            {
                var off = points[i] - from;
                var far = direction == default ? off.Length : Math.Abs(off.X * direction.Y - off.Y * direction.X);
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
