namespace Kelto.DormScene;

/// <summary>Finds room for bubbles: above or beside the head of whoever speaks, within the picture, and over nobody's face, no sign and no other bubble.</summary>
sealed class BubbleRoom(Rect picture, List<Rect> taken)
{
    const float Step = 54;
    const int Steps = 5;

    /// <summary>From the outline of a head to the end of a tail.</summary>
    const float Gap = 6;

    /// <summary>Null where there is none.</summary>
    public (Vector2 Tip, bool IsMirrored)? Find(TalkBubble bubble, Rect head, bool wasMirrored)
    {
        for (var step = 0; step < Steps; step++)
            foreach (var isMirrored in (bool[])[wasMirrored, !wasMirrored])
            {
                var side = isMirrored ? -1 : 1;
                var (above, beside) = (new Vector2(head.Center.X + side * head.Width / 4, head.Max.Y + Gap), new Vector2(head.Center.X + side * (head.Width / 2 + 28 + Gap), head.Center.Y));
                foreach (var place in (Vector2[])[above, beside])
                {
                    var tip = place + new Vector2(0, step * Step);
                    var area = bubble.AreaAt(tip, isMirrored);
                    if (!IsFree(area)) continue;
                    taken.Add(area);
                    return (tip, isMirrored);
                }
            }
        return null;
    }

    bool IsFree(Rect area) => picture.Contains(area.Min) && picture.Contains(area.Max)
        && !taken.Exists(other => other.Min.X < area.Max.X && other.Max.X > area.Min.X && other.Min.Y < area.Max.Y && other.Max.Y > area.Min.Y);
}
