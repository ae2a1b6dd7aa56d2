namespace Kelto.DormScene;

/// <summary>
/// Finds free positions for speech bubbles, above or next to the speaker's head. A bubble never covers a face, an icon or another bubble, and if possible no
/// decoration on the wall.
/// </summary>
sealed class BubblePlacement(Rect picture, List<Rect> takenAreas, List<Rect> decorations)
{
    /// <summary>Vertical distance between two positions that are tried for a bubble, in UI units.</summary>
    const float Step = 54;

    const int Steps = 5;

    /// <summary>
    /// Importance of not hiding decorations on the wall. A bubble that would hide a whole decoration moves up to this many steps away from the head instead.
    /// The length of a step is <see cref="Step"/>.
    /// </summary>
    const float DecorationPenalty = 6;

    /// <summary>Distance between the outline of a head and the tip of a bubble, in UI units.</summary>
    const float HeadDistance = 6;

    /// <summary>
    /// Returns the position of the bubble's tip, relative to the center of the head. A bubble keeps its previous position if that is still free. Returns null
    /// if there is no space.
    /// </summary>
    /// <param name="previous">Previous position; null for a new bubble.</param>
    public (Vector2 Tip, bool IsMirrored)? Find(TalkBubble bubble, Rect head, (Vector2 Tip, bool IsMirrored)? previous)
    {
        // Try the side toward the middle of the screen first, because there is more space.
        var sides = (bool[])[head.Center.X > picture.Center.X, head.Center.X <= picture.Center.X];
        var positions = from step in Enumerable.Range(0, Steps)
            from isMirrored in sides
            from tip in GetPositions(head, isMirrored ? -1 : 1)
            let place = (Tip: tip + new Vector2(0, step * Step), IsMirrored: isMirrored)
            orderby step + DecorationPenalty * GetHiddenDecorations(bubble.GetArea(head.Center + place.Tip, isMirrored))
            select place;
        if (previous is { } oldPosition) positions = positions.Prepend(oldPosition);
        foreach (var position in positions)
        {
            var area = bubble.GetArea(head.Center + position.Tip, position.IsMirrored);
            if (!IsFree(area)) continue;
            takenAreas.Add(area);
            return position;
        }
        return null;
    }

    /// <summary>
    /// Returns the positions for the tip of a bubble: above the head, and next to it. They are relative to the center of the head, in UI units.
    /// </summary>
    static Vector2[] GetPositions(Rect head, int side)
        => [new(side * head.Width / 4, head.Height / 2 + HeadDistance), new(side * (head.Width / 2 + TalkBubble.TipOffset + HeadDistance), 0)];

    bool IsFree(Rect area) => picture.Contains(area.Min) && picture.Contains(area.Max) && takenAreas.TrueForAll(other => GetOverlap(area, other) == 0);

    /// <summary>Returns how much of the decorations an area hides. One whole hidden decoration counts as 1.</summary>
    float GetHiddenDecorations(Rect area) => decorations.Sum(decoration => GetOverlap(area, decoration) / (decoration.Width * decoration.Height));

    static float GetOverlap(Rect first, Rect second)
    {
        var common = Vector2.Min(first.Max, second.Max) - Vector2.Max(first.Min, second.Min);
        return MathF.Max(common.X, 0) * MathF.Max(common.Y, 0);
    }
}
