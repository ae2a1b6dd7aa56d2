namespace Kelto.BattleScene;

// This part of the class moves health bars so that they cover neither each other nor the faces of other units.
public sealed partial class HpUI
{
    /// <summary>Maximum distance by which a health bar moves up so that it does not cover other bars and heads, in canvas units.</summary>
    const float MaxLift = 70;

    /// <summary>Speed at which a health bar moves aside for other bars, per second. With a higher value, the bar moves faster.</summary>
    const float AvoidanceSpeed = 10;

    /// <summary>Minimum horizontal distance between two bars, in canvas units.</summary>
    const float Gap = 24;

    readonly List<Rect> occupiedAreas = [];

    /// <summary>
    /// Moves all health bars so that they do not overlap. The bars of near units are in front of the others, and select their positions first.
    /// </summary>
    void AvoidOverlaps()
    {
        bars.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        for (var i = 0; i < bars.Count; i++) bars[i].Bar.Transform.SiblingIndex = i;
        occupiedAreas.Clear();
        for (var i = bars.Count - 1; i >= 0; i--)
        {
            var spot = bars[i];
            var (bar, position, scale) = (spot.Bar, spot.Place, spot.Scale);
            var offset = GetSidewaysOffset(i);
            var aside = new Vector2(offset + AvoidFaces(i, offset), 0);
            var detour = aside with { Y = Math.Min(FindFreeHeight(position + aside, new Vector2(Width, bar.FullHeight) * scale) - position.Y, MaxLift) };
            occupiedAreas.Add(new Rect(position - new Vector2(spot.Head.X / 2, spot.Head.Y), spot.Head));
            var change = detour - bar.AvoidanceOffset;
            bar.SetPosition(position, scale, change.Length() < 0.5f ? detour : bar.AvoidanceOffset + change * Math.Min(1, AvoidanceSpeed * Clock.UnscaledDelta), spot.Top);
        }
    }

    /// <summary>
    /// Returns how far a health bar must move sideways so that it does not cover other bars, in canvas units; negative to the left. If two bars overlap, each
    /// of them moves half of the distance.
    /// </summary>
    float GetSidewaysOffset(int index)
    {
        var (own, offset) = (bars[index], 0f);
        for (var i = 0; i < bars.Count; i++)
        {
            var other = bars[i];
            var (between, lower) = (own.Place - other.Place, own.Place.Y < other.Place.Y ? own.Bar.FullHeight * own.Scale : other.Bar.FullHeight * other.Scale);
            var missing = Width * (own.Scale + other.Scale) / 2 + Gap - MathF.Abs(between.X);
            if (i == index || missing <= 0 || MathF.Abs(between.Y) >= lower) continue;
            offset += missing / 2 * (between.X > 0 || between.X == 0 && index > i ? 1 : -1);
        }
        return Math.Clamp(offset, -Width * own.Scale, Width * own.Scale);
    }

    /// <summary>
    /// Returns how far a health bar must move sideways so that it does not cover the faces of units behind it, in canvas units; negative to the left.
    /// </summary>
    /// <param name="aside">Distance by which the bar already moves sideways to avoid other bars, in canvas units.</param>
    float AvoidFaces(int index, float aside)
    {
        var own = bars[index];
        var area = new Rect(own.Place + new Vector2(aside - Width / 2 * own.Scale, 0), new Vector2(Width + own.Bar.AdditionalWidth, own.Bar.FullHeight) * own.Scale);
        foreach (var other in bars.Take(index))
        {
            // Keep a part of the whole head free, because the face is not exactly in its middle.
            var face = new Rect(other.Face - other.Head * new Vector2(0.5f, 0.35f), other.Head * new Vector2(1, 0.7f));
            // If the bar has already moved to one side of the face, keep it on that side. Otherwise, it would jump from side to side.
            if (face.Touches(area)) return area.Center.X + own.Bar.AvoidanceOffset.X > face.Center.X ? face.Max.X - area.Min.X : face.Min.X - area.Max.X;
        }
        return 0;
    }

    /// <summary>
    /// Returns the lowest vertical position on the canvas at which a health bar covers no head and no bar of a unit that is nearer to the camera, in canvas
    /// units.
    /// </summary>
    float FindFreeHeight(Vector2 position, Vector2 size)
    {
        var area = new Rect(position - new Vector2(size.X / 2, 0), size);
        for (var i = 0; i < occupiedAreas.Count; i++)
        {
            if (!occupiedAreas[i].Touches(area)) continue;
            area = area with { Min = area.Min with { Y = occupiedAreas[i].Max.Y } };
            i = -1;
        }
        occupiedAreas.Add(area);
        return area.Min.Y;
    }
}
