/*
 * Draws an easing function as a strip of quads and moves a bead along it. The strip and the bead
 * both get their positions from PointAt, so they follow the same curve. The bead's tween repeats
 * until the component is disabled.
 */
namespace Kelto.Editors;

/// <summary>Draws the curve of an easing function, and a bead that moves along it.</summary>
public sealed class EaseCurve : Graphic
{
    const int Steps = 48;
    const float Thickness = 4;

    [Authored] public Ease ease;
    [Authored] public RectTransform bead = null!;

    public override Texture? Texture => Texture.White;

    public override void Build(TriangleList triangles)
    {
        var color = Color.ToBytes();
        for (var i = 0; i <= Steps; i++)
        {
            var point = PointAt((float)i / Steps);
            // Direction of the curve, measured from half a step before the point to half a step
            // after it. At both ends the range is cut to 0 and 1.
            var way = PointAt(MathF.Min((i + 0.5f) / Steps, 1)) - PointAt(MathF.Max((i - 0.5f) / Steps, 0));
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * Thickness / 2;
            var first = triangles.AddVertex(new Vector3(point + side, 0), Vector2.Zero, color);
            triangles.AddVertex(new Vector3(point - side, 0), Vector2.Zero, color);
            if (i == 0) continue;
            // Joins this pair of vertices to the previous one: with first = 2, the triangles are
            // 0, 2, 1 and 1, 2, 3.
            triangles.AddTriangle(first - 2, first, first - 1);
            triangles.AddTriangle(first - 1, first, first + 1);
        }
    }

    /// <summary>Starts the movement of the bead, which repeats with a pause at the end.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        var run = new Sequence();
        // Linear, because PointAt already applies the easing; another ease here would distort the
        // bead's timing.
        run.Append(Tweens.Value(0, 1, 1.4f, Place).With(Ease.Linear)).Pause(0.6f).For(this).Repeat();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Tweens.Stop(this);
    }

    void Place(float time) => bead.LocalPosition = new Vector3(PointAt(time), 0);

    Vector2 PointAt(float time) => Rect.Rect.Min + Rect.Size * new Vector2(time, ease.At(time));
}
