namespace Kelto.DormScene;

/// <summary>Finds room for bubbles: above or beside the head of whoever speaks, within the picture, and over nobody's face, no sign and no other bubble.</summary>
sealed class BubbleRoom(Rect picture, List<Rect> taken)
{
    const float Step = 54;
    const int Steps = 5;

    /// <summary>From the outline of a head to the end of a tail.</summary>
    const float Gap = 6;

    /// <summary>Where its tail ends, seen from the middle of her head. What has room where it is stays there; null where there is none at all.</summary>
    public (Vector2 Tip, bool IsMirrored)? Find(TalkBubble bubble, Rect head, (Vector2 Tip, bool IsMirrored)? before)
    {
        // Toward the middle of the picture there is more room.
        var sides = (bool[])[head.Center.X > picture.Center.X, head.Center.X <= picture.Center.X];
        var places = Enumerable.Range(0, Steps).SelectMany(step => sides.SelectMany(isMirrored => Around(head, isMirrored ? -1 : 1).Select(tip => (Tip: tip + new Vector2(0, step * Step), IsMirrored: isMirrored))));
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
    static Vector2[] Around(Rect head, int side) => [new(side * head.Width / 4, head.Height / 2 + Gap), new(side * (head.Width / 2 + TalkBubble.Corner + Gap), 0)];

    bool IsFree(Rect area) => picture.Contains(area.Min) && picture.Contains(area.Max)
        && !taken.Exists(other => other.Min.X < area.Max.X && other.Max.X > area.Min.X && other.Min.Y < area.Max.Y && other.Max.Y > area.Min.Y);
}
