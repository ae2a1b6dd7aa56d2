namespace Kelto.BattleScene;

/// <summary>The bars over all heads.</summary>
public sealed partial class HpUI : BattlePanel
{
    const int StatesAPage = 3;

    /// <summary>How wide a bar is at full size.</summary>
    public const float Width = 168;

    /// <summary>How much is seen of the bars of those with whom a planned attack has nothing to do.</summary>
    const float Quiet = 0.85f;

    /// <summary>How much larger the bars are of whom it is about.</summary>
    const float Emphasis = 1.2f;

    /// <summary>So wide is the tab at the left edge that turns the camera, under which no bar hides.</summary>
    const float Tab = 88;

    /// <summary>And so much of the upper right corner the wheel of elements.</summary>
    const float Wheel = 246;

    /// <summary>Below her bar is somebody's head, so large at ten units from the camera.</summary>
    static readonly Vector2 head = new(110, 96);

    readonly List<Spot> placed = [];
    SceneObject hpTemplate = null!;

    /// <summary>Where somebody's bar belongs, where her head ends and how large it is seen, and where her face is, which some foes carry far before them.</summary>
    readonly record struct Spot(HpObject Bar, float Distance, Vector2 Place, float Scale, Vector2 Top, Vector2 Head, Vector2 Face);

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
        FindPlaces(isAnnounced);
        Arrange();
        Fade();
    }

    /// <summary>Shows the bars of all who are seen, and finds out where they belong.</summary>
    /// <param name="isAnnounced">A great word lies over the field, and nothing else.</param>
    void FindPlaces(bool isAnnounced)
    {
        placed.Clear();
        var (eye, reference, battle) = (Eye.Transform, ConfigTools.GameConfig!.UIConfig.HPUIReferenceDistance, BattleManager.GetInstance()!);
        var fight = battle.Fight;
        var pointed = fight.RaycastAllCharacter(Eye, Input.Pointer).Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault();
        foreach (var unit in Core.GetSystem<CharacterSystem>()!.OrderingList)
        {
            if (unit.Appearance.hpObject is not { IsDestroyed: false } bar || unit.model is null) continue;
            var anchor = unit.Appearance.GetHpPosition();
            var isInPicture = Vector3.Dot(eye.Forward, anchor - eye.Position) >= 0 && Layers.Includes(Eye.Mask, unit.Appearance.SceneObject!.Layer);
            var isSeen = !isAnnounced && Fighters?.Contains(unit) != false && unit.model is { IsFaded: false, IsDrawn: true } && isInPicture;
            bar.SetActive(isSeen);
            if (!isSeen) continue;
            // Whose turn it is and her target have portraits that tell the rest.
            var isTold = Fighters is null && unit != fight.nowActionCharacter && !fight.clickTargets.Contains(unit);
            bar.ShowSigns(isTold, isMore: isTold && unit == pointed);
            var (top, scale) = (PlaceOf(anchor), SizeAt(anchor, reference) * (battle.IsConcerned(unit) ? Emphasis : 1));
            var place = KeepClear(top, Width / 2 * scale, bar.OwnHeight * scale);
            placed.Add(new Spot(bar, Vector3.Distance(eye.Position, anchor), place, scale, top, head * SizeAt(anchor), PlaceOf(unit.model.GetEffectPosition(BodyParts.Head))));
        }
    }

    /// <summary>Where nothing that stands at the edges hides a bar. Whoever is beside the picture takes hers along.</summary>
    Vector2 KeepClear(Vector2 place, float halfWidth, float height)
    {
        var edge = rootUI!.Rect.Size / 2;
        var isBeside = MathF.Abs(place.X) >= edge.X;
        if (!isBeside) place.X = MathF.Max(place.X, Tab + halfWidth - edge.X);
        place.Y = MathF.Min(place.Y, Commands.Ceiling(place.X, halfWidth) - height);
        // Below the wheel it would hide her face, so it stands beside it.
        var hidden = place + new Vector2(halfWidth, height) - edge + new Vector2(Wheel);
        if (!isBeside && Core.GetUI<ElementsUI>() is { IsVisible: true } && hidden is { X: > 0, Y: > 0 }) place.X -= hidden.X;
        return place;
    }

    /// <summary>They fade close to the camera, and step back a little while an attack on others is planned.</summary>
    void Fade()
    {
        var (settings, battle) = (ConfigTools.GameConfig!.UIConfig, BattleManager.GetInstance()!);
        var isPlanned = Fighters is null && battle.Fight.clickTargets.Count > 0;
        foreach (var spot in placed)
        {
            var share = isPlanned && !battle.IsConcerned(spot.Bar.ownerCharacter!) ? Quiet : 1;
            spot.Bar.SetAlpha(AlphaAt(spot.Distance, settings.HPUIMinBlendDistance, settings.HPUIMaxBlendDistance) * share);
        }
    }

    /// <summary>What comes close to the camera would cover everything.</summary>
    public static float AlphaAt(float distance, float minBlendDistance, float maxBlendDistance)
    {
        var (min, max) = (Math.Max(minBlendDistance, 0), Math.Max(maxBlendDistance, 0));
        return distance < min ? 0 : distance >= max || max == min ? 1 : (distance - min) / (max - min);
    }
}
