namespace Kelto.BattleScene;

// How bars make room for each other, and for those behind them.
public sealed partial class HpUI
{
    /// <summary>How far a bar gives way, and how fast.</summary>
    const float MostLift = 70, DetourSpeed = 10, Gap = 6;

    readonly List<Rect> taken = [];

    /// <summary>The nearer one lies over the others, and keeps its place.</summary>
    void Arrange()
    {
        placed.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        for (var i = 0; i < placed.Count; i++) placed[i].Bar.Transform.SiblingIndex = i;
        taken.Clear();
        for (var i = placed.Count - 1; i >= 0; i--)
        {
            var (bar, _, place, scale, face) = placed[i];
            var way = StepAside(i);
            var aside = new Vector2(way + PassOthers(i, way), 0);
            var detour = aside with { Y = Math.Min(FindFreeHeight(place + aside, new Vector2(Width, bar.OwnHeight) * scale) - place.Y, MostLift) };
            taken.Add(new Rect(place - new Vector2(face.X / 2, face.Y), face));
            var change = detour - bar.Detour;
            bar.Place(place, scale, change.Length() < 0.5f ? detour : bar.Detour + change * Math.Min(1, DetourSpeed * Clock.UnscaledDelta));
        }
    }

    /// <summary>The part of the canvas that somebody takes below her bar.</summary>
    Rect BodyBelow(Character unit, Vector2 bar)
    {
        var (feet, side) = (PlaceOf(unit.Position), PlaceOf(unit.Position + Eye.Transform.Right * unit.ColliderRadius));
        return new Rect(feet * 2 - side, new Vector2((side.X - feet.X) * 2, bar.Y - feet.Y));
    }

    /// <summary>Its half of the way on which it and those that it would cover part.</summary>
    float StepAside(int index)
    {
        var (bar, _, place, scale, _) = placed[index];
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

    /// <summary>How far it gives way beside that to those behind: always to their faces, and to the rest of them where a few steps are enough.</summary>
    float PassOthers(int index, float aside)
    {
        var (bar, _, place, scale, _) = placed[index];
        var size = new Vector2(Width, bar.OwnHeight) * scale;
        var area = new Rect(place + new Vector2(aside - size.X / 2, 0), size);
        foreach (var (owner, _, other, _, head) in placed.Take(index))
        {
            var face = new Rect(other - head * new Vector2(0.3f, 0.9f), head * new Vector2(0.6f, 0.7f));
            if (Overlap(face, area)) return Pass(face);
            // What would be too far is not begun, and little by little, or it would leap back and forth.
            if (BodyBelow(owner.ownerCharacter!, other) is var body && Overlap(body, area) && Pass(body) is var way) return MathF.CopySign(Math.Clamp(size.X - MathF.Abs(way), 0, MathF.Abs(way)), way);
        }
        return 0;

        // It stays on the side to which it has gone.
        float Pass(Rect other) => area.Center.X + bar.Detour.X > other.Center.X ? other.Max.X - area.Min.X : other.Min.X - area.Max.X;
    }

    /// <summary>Above the heads and bars of all who are nearer, where those stand in the way.</summary>
    float FindFreeHeight(Vector2 place, Vector2 size)
    {
        var area = new Rect(place - new Vector2(size.X / 2, 0), size);
        for (var i = 0; i < taken.Count; i++)
        {
            if (!Overlap(taken[i], area)) continue;
            area = area with { Min = area.Min with { Y = taken[i].Max.Y } };
            i = -1;
        }
        taken.Add(area);
        return area.Min.Y;
    }
}
