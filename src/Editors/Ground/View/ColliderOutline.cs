namespace Kelto.Editors;

/// <summary>Draws the outline of a battle collider for one frame: <c>ColliderOutline.Draw(piece, color)</c>.</summary>
public static class ColliderOutline
{
    const int Corners = 36, Uprights = 4;
    const float Width = 2.5f, DarkWidth = 5.5f;

    static readonly Color dark = Color.Parse("#120d1b99");

    /// <summary>Draws the outline, unless the object is inactive or the outline of this collider is switched off.</summary>
    /// <param name="only">Camera in which the outline is visible; null for all cameras.</param>
    public static void Draw(BattleCollider collider, Color color, Camera? only = null)
    {
        if (!collider.IsDrawWireframe || !collider.Object.ActiveInHierarchy) return;
        if (collider is CylinderBattleCollider round) Draw(round.cylinderCollider, color, only);
        else if (collider is BoxBattleCollider box) Draw(box.boxCollider.rectangle.corner, box.GetHeight(), box.size.Y, color, only);
    }

    public static void Draw(Cylinder solid, Color color, Camera? only = null)
    {
        var corners = new Vector3[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Corners);
            corners[i] = solid.center + new Vector3(sin, 0, cos) * solid.radius;
        }
        Draw(corners, solid.center.Y + solid.height / 2, solid.height, color, only);
    }

    /// <summary>Draws the lines on wider dark lines, so that they are visible on bright and on dark ground.</summary>
    static void Draw(Vector3[] corners, float top, float height, Color color, Camera? only)
    {
        Draw(corners, top, height, dark, DarkWidth, only);
        Draw(corners, top, height, color, Width, only);
    }

    static void Draw(Vector3[] corners, float top, float height, Color color, float width, Camera? only)
    {
        for (var i = 0; i < corners.Length; i++)
        {
            var (start, end) = (corners[i], corners[(i + 1) % corners.Length]);
            TemporaryShapes.Line(start with { Y = top }, end with { Y = top }, color, only: only, pixels: width);
            TemporaryShapes.Line(start with { Y = top - height }, end with { Y = top - height }, color, only: only, pixels: width);
            if (i % (corners.Length / Uprights) == 0)
                TemporaryShapes.Line(start with { Y = top }, start with { Y = top - height }, color, only: only, pixels: width);
        }
    }
}
