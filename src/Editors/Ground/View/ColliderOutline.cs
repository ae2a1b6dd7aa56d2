namespace Kelto.Editors;

/// <summary>Draws the solid that something is for the rules of a battle, for one frame: <c>ColliderOutline.Draw(piece, color)</c>.</summary>
public static class ColliderOutline
{
    const int Corners = 36, Uprights = 4;

    /// <summary>What has been told not to be drawn is not.</summary>
    /// <param name="only">The one camera that sees it, if not all do.</param>
    public static void Draw(BattleCollider collider, Color color, Camera? only = null)
    {
        if (!collider.IsDrawWireframe || !collider.Object.ActiveInHierarchy) return;
        var (round, height) = collider switch
        {
            BoxBattleCollider box => (box.boxCollider.rectangle.corner, box.size.Y),
            CylinderBattleCollider cylinder => (Circle(cylinder.cylinderCollider.circle), cylinder.height),
            _ => ([], 0),
        };
        var top = collider.GetHeight();
        for (var i = 0; i < round.Length; i++)
        {
            var (start, end) = (round[i], round[(i + 1) % round.Length]);
            Sketch.Line(start with { Y = top }, end with { Y = top }, color, only: only);
            Sketch.Line(start with { Y = top - height }, end with { Y = top - height }, color, only: only);
            if (i % (round.Length / Uprights) == 0) Sketch.Line(start with { Y = top }, start with { Y = top - height }, color, only: only);
        }
    }

    static Vector3[] Circle(Circle circle)
    {
        var points = new Vector3[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Corners);
            points[i] = circle.center + new Vector3(sin, 0, cos) * circle.radius;
        }
        return points;
    }
}
