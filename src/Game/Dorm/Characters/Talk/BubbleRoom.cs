namespace Kelto.DormScene;

/// <summary>
/// Finds room for bubbles: above or beside the head of whoever speaks, within the picture, over nobody's face, no sign and no other bubble, and rather
/// beside what hangs on the walls.
/// </summary>
sealed class BubbleRoom(Rect picture, List<Rect> taken, List<Rect> hung)
{
    const float Step = 54;
    const int Steps = 5;

    /// <summary>So many steps farther it goes to cover nothing that hangs there.</summary>
    const int Detour = 2;

    /// <summary>From the outline of a head to the end of a tail.</summary>
    const float Gap = 6;

    /// <summary>Where its tail ends, seen from the middle of her head. What has room where it is stays there; null where there is none at all.</summary>
    public (Vector2 Tip, bool IsMirrored)? Find(TalkBubble bubble, Rect head, (Vector2 Tip, bool IsMirrored)? before)
    {
        // Toward the middle of the picture there is more room.
        var sides = (bool[])[head.Center.X > picture.Center.X, head.Center.X <= picture.Center.X];
        var places = from step in Enumerable.Range(0, Steps)
            from isMirrored in sides
            from tip in Around(head, isMirrored ? -1 : 1)
            let place = (Tip: tip + new Vector2(0, step * Step), IsMirrored: isMirrored)
            orderby step + (Covers(bubble.AreaAt(head.Center + place.Tip, isMirrored), hung) ? Detour : 0)
            select place;
        if (before is { } kept) places = places.Prepend(kept);
        foreach (var place in places)
        {
            var area = bubble.AreaAt(head.Center + place.Tip, place.IsMirrored);
            if (!IsFree(area)) continue;
            taken.Add(area);
            return place;
        }
        return null;
    }

    /// <summary>Above her head, and beside it.</summary>
    static Vector2[] Around(Rect head, int side)
        => [new(side * head.Width / 4, head.Height / 2 + Gap), new(side * (head.Width / 2 + TalkBubble.Corner + Gap), 0)];

    bool IsFree(Rect area) => picture.Contains(area.Min) && picture.Contains(area.Max) && !Covers(area, taken);

    static bool Covers(Rect area, List<Rect> others)
        => others.Exists(other => other.Min.X < area.Max.X && other.Max.X > area.Min.X && other.Min.Y < area.Max.Y && other.Max.Y > area.Min.Y);
}
