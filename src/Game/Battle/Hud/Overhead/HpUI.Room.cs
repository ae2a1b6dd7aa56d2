namespace Kelto.BattleScene;

// How bars make room for each other, and for the faces behind them.
public sealed partial class HpUI
{
    /// <summary>How far a bar gives way, and how fast.</summary>
    const float MostLift = 70, DetourSpeed = 10, Gap = 24;

    readonly List<Rect> taken = [];

    /// <summary>The nearer one lies over the others, and keeps its place.</summary>
    void Arrange()
    {
        placed.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        for (var i = 0; i < placed.Count; i++) placed[i].Bar.Transform.SiblingIndex = i;
        taken.Clear();
        for (var i = placed.Count - 1; i >= 0; i--)
        {
            var (bar, _, place, scale, top, head, _) = placed[i];
            var way = StepAside(i);
            var aside = new Vector2(way + PassOthers(i, way), 0);
            var detour = aside with { Y = Math.Min(FindFreeHeight(place + aside, new Vector2(Width, bar.OwnHeight) * scale) - place.Y, MostLift) };
            taken.Add(new Rect(place - new Vector2(head.X / 2, head.Y), head));
            var change = detour - bar.Detour;
            bar.Place(place, scale, change.Length() < 0.5f ? detour : bar.Detour + change * Math.Min(1, DetourSpeed * Clock.UnscaledDelta), top);
        }
    }

    /// <summary>Its half of the way on which it and those that it would cover part.</summary>
    float StepAside(int index)
    {
        var (bar, _, place, scale, _, _, _) = placed[index];
        var way = 0f;
        for (var i = 0; i < placed.Count; i++)
        {
            var other = placed[i];
            var (between, lower) = (place - other.Place, place.Y < other.Place.Y ? bar.OwnHeight * scale : other.Bar.OwnHeight * other.Scale);
            var missing = Width * (scale + other.Scale) / 2 + Gap - MathF.Abs(between.X);
            if (i == index || missing <= 0 || MathF.Abs(between.Y) >= lower) continue;
            way += missing / 2 * (between.X > 0 || between.X == 0 && index > i ? 1 : -1);
        }
        return Math.Clamp(way, -Width * scale, Width * scale);
    }

    /// <summary>How far it gives way beside that to the faces of those behind, with what stands at its end.</summary>
    float PassOthers(int index, float aside)
    {
        var (bar, _, place, scale, _, _, _) = placed[index];
        var area = new Rect(place + new Vector2(aside - Width / 2 * scale, 0), new Vector2(Width + bar.AnswerWidth, bar.OwnHeight) * scale);
        foreach (var other in placed.Take(index))
        {
            // As wide as her head, as faces look to one side of its middle.
            var face = new Rect(other.Face - other.Head * new Vector2(0.5f, 0.35f), other.Head * new Vector2(1, 0.7f));
            // It stays on the side to which it has gone.
            if (face.Touches(area)) return area.Center.X + bar.Detour.X > face.Center.X ? face.Max.X - area.Min.X : face.Min.X - area.Max.X;
        }
        return 0;
    }

    /// <summary>Above the heads and bars of all who are nearer, where those stand in the way.</summary>
    float FindFreeHeight(Vector2 place, Vector2 size)
    {
        var area = new Rect(place - new Vector2(size.X / 2, 0), size);
        for (var i = 0; i < taken.Count; i++)
        {
            if (!taken[i].Touches(area)) continue;
            area = area with { Min = area.Min with { Y = taken[i].Max.Y } };
            i = -1;
        }
        taken.Add(area);
        return area.Min.Y;
    }
}
