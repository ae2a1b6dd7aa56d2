namespace Kelto.BattleScene;

/// <summary>The bars over all heads.</summary>
public sealed class HpUI : BattlePanel
{
    const int StatesAPage = 3;

    /// <summary>How wide a bar is at full size.</summary>
    public const float Width = 152;

    /// <summary>How far it gives way to others.</summary>
    const float MostLift = 70, DetourSpeed = 10, Gap = 6;

    /// <summary>How much is seen of a bar that lies on somebody whom the player may choose, and of those with whom a planned attack has nothing to do.</summary>
    const float Pale = 0.3f, Quiet = 0.6f;

    /// <summary>How much larger the bars are of whom it is about.</summary>
    const float Emphasis = 1.2f;

    /// <summary>Below her bar is somebody's head, so large at ten units from the camera.</summary>
    static readonly Vector2 head = new(110, 96);

    readonly List<Spot> placed = [];
    readonly List<Rect> taken = [];
    readonly List<(Rect Body, float Distance)> aims = [];
    SceneObject hpTemplate = null!;

    /// <summary>Where somebody's bar belongs, and how large her head is seen below it.</summary>
    readonly record struct Spot(HpObject Bar, float Distance, Vector2 Place, float Scale, Vector2 Head);

    static FunctionUI Commands => Core.GetUI<FunctionUI>()!;

    /// <summary>Whose bars alone are seen while they fight; null for everybody's.</summary>
    public HashSet<Character>? Fighters { get; set; }

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        hpTemplate = rootUI!.Child("HpTemplate")!;
        hpTemplate.ActiveSelf = false;
        Core.GetSystem<CharacterSystem>()!.OrderingList.ForEach(CreateHpObjectForCharacter);
        Hide(false);
    }

    public void CreateHpObjectForCharacter(Character character)
    {
        if (!IsCreateHpObject(character) || character.Appearance.hpObject != null) return;
        if (character.Faction is not (Faction.Sabrel or Faction.Monster))
        {
            Log.Warning("No Faction. Can't create HpObject.");
            return;
        }
        var bar = hpTemplate.Copy(rootUI);
        bar.Name = character.Name;
        bar.ActiveSelf = true;
        bar.Get<HpObject>()!.Show(character, StatesAPage);
    }

    /// <summary>Chiefs have the large gauge, and some foes keep it to themselves how they are.</summary>
    public static bool IsCreateHpObject(Character character)
        => character.Faction == Faction.Sabrel || !character.Has(EnemyTag.NoBlood) && !character.Has(EnemyTag.BigBlood);

    public override void Update()
    {
        var isAnnounced = Core.GetUI<StartUI>() is { IsSignSeen: true };
        Material.Globals.Set("_RingsSides", IsVisible && !isAnnounced ? 1 : 0);
        if (!IsVisible) return;
        placed.Clear();
        var (eye, settings, battle) = (Eye.Transform, ConfigTools.GameConfig!.UIConfig, BattleManager.GetInstance()!);
        var fight = battle.Fight;
        var pointed = fight.RaycastAllCharacter(Eye, Input.Pointer).Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault();
        foreach (var unit in Core.GetSystem<CharacterSystem>()!.OrderingList)
        {
            if (unit.Appearance.hpObject is not { IsDestroyed: false } bar || unit.model is null) continue;
            // From above one sees the far side of a broad foe over the middle of her head.
            var anchor = unit.Appearance.GetHpPosition() - eye.Up * (eye.Forward.Y * (unit.Faction == Faction.Monster ? unit.ColliderRadius * 0.6f : 0));
            var isSeen = !isAnnounced && Fighters?.Contains(unit) != false && unit.model is { IsFaded: false, IsDrawn: true } && Vector3.Dot(eye.Forward, anchor - eye.Position) >= 0 && Layers.Includes(Eye.Mask, unit.Appearance.SceneObject!.Layer);
            bar.SetActive(isSeen);
            if (!isSeen) continue;
            // Whose turn it is and her target have portraits that tell the rest.
            bar.ShowMore(Fighters is null && unit == pointed && unit != fight.nowActionCharacter && !fight.clickTargets.Contains(unit));
            var distance = Vector3.Distance(eye.Position, anchor);
            var (place, scale) = (PlaceOf(anchor), SizeAt(anchor, settings.HPUIReferenceDistance) * (battle.IsConcerned(unit) ? Emphasis : 1));
            placed.Add(new Spot(bar, distance, place with { Y = MathF.Min(place.Y, Commands.Ceiling(place.X, Width / 2 * scale) - bar.OwnHeight * scale) }, scale, head * SizeAt(anchor)));
        }
        // The nearer one lies over the others.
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
        Fade();
    }

    /// <summary>They fade close to the camera, and those of all others where they lie on somebody whom the player may choose. Whose turn it is keeps hers.</summary>
    void Fade()
    {
        var (settings, battle) = (ConfigTools.GameConfig!.UIConfig, BattleManager.GetInstance()!);
        var fight = battle.Fight;
        var isPlanned = Fighters is null && fight.clickTargets.Count > 0;
        aims.Clear();
        foreach (var (bar, distance, place, _, _) in placed)
            if (battle.CanChoose(bar.ownerCharacter!)) aims.Add((BodyBelow(bar.ownerCharacter!, place), distance));
        foreach (var (bar, distance, _, _, _) in placed)
        {
            var isInTheWay = bar.ownerCharacter!.model!.IsSeenThrough || bar.ownerCharacter != fight.nowActionCharacter && !battle.CanChoose(bar.ownerCharacter) && aims.Exists(aim => aim.Distance > distance && Overlap(aim.Body, bar.Area));
            bar.SetAlpha(AlphaAt(distance, settings.HPUIMinBlendDistance, settings.HPUIMaxBlendDistance) * (isInTheWay ? Pale : isPlanned && !battle.IsConcerned(bar.ownerCharacter!) ? Quiet : 1));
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

    public static bool Overlap(Rect a, Rect b) => a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Min.Y < b.Max.Y && b.Min.Y < a.Max.Y;

    /// <summary>What comes close to the camera would cover everything.</summary>
    public static float AlphaAt(float distance, float minBlendDistance, float maxBlendDistance)
    {
        var (min, max) = (Math.Max(minBlendDistance, 0), Math.Max(maxBlendDistance, 0));
        return distance < min ? 0 : distance >= max || max == min ? 1 : (distance - min) / (max - min);
    }
}
