namespace Kelto.DormScene;

/// <summary>
/// Finds room for bubbles: above or beside the head of whoever speaks, within the picture, over nobody's face, no sign and no other bubble, and rather
/// beside what hangs on the walls.
/// </summary>
sealed class BubbleRoom(Rect picture, List<Rect> taken, List<Rect> hung)
{
    const float Step = 54;
    const int Steps = 5;

    /// <summary>So many steps farther it goes rather than hide all of something that hangs there.</summary>
    const float Detour = 6;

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
            orderby step + Detour * HiddenShare(bubble.AreaAt(head.Center + place.Tip, isMirrored))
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

    bool IsFree(Rect area) => picture.Contains(area.Min) && picture.Contains(area.Max) && taken.TrueForAll(other => Shared(area, other) == 0);

    /// <summary>How much it hides of what hangs there; 1 is one thing as a whole.</summary>
    float HiddenShare(Rect area) => hung.Sum(thing => Shared(area, thing) / (thing.Width * thing.Height));

    static float Shared(Rect one, Rect other)
    {
        var common = Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min);
        return MathF.Max(common.X, 0) * MathF.Max(common.Y, 0);
    }
}
