namespace Kelto.BattleScene;

/// <summary>The health bars above all units.</summary>
public sealed partial class HpUI : BattlePanel
{
    const int EffectsPerPage = 3;

    /// <summary>Width of a health bar at scale 1, in canvas units.</summary>
    public const float Width = 168;

    /// <summary>Opacity of a health bar if the planned attack does not concern its unit, as a fraction (0 to 1).</summary>
    const float UninvolvedOpacity = 0.85f;

    /// <summary>Scale of a health bar while the planned attack concerns its unit, as a factor of the normal size.</summary>
    const float InvolvedScale = 1.2f;

    /// <summary>Width of the tab at the left edge of the screen that controls the camera, in canvas units. Health bars stay to the right of it.</summary>
    const float CameraButtonWidth = 88;

    /// <summary>Width and height of the panel with the circle of elements in the upper right corner, in canvas units.</summary>
    const float ElementWheelSize = 246;

    /// <summary>Size of a unit's head on the screen, in canvas units, if the head is ten world units away from the camera.</summary>
    static readonly Vector2 headSize = new(110, 96);

    readonly List<BarPosition> bars = [];
    SceneObject hpTemplate = null!;

    /// <summary>
    /// Data of one health bar in this frame. <c>Place</c> is the position of the bar on the canvas, <c>Top</c> the position above the unit, and <c>Face</c> the
    /// position of its face. <c>Face</c> can be far below <c>Top</c>, because some enemies hold their heads low.
    /// </summary>
    readonly record struct BarPosition(HpObject Bar, float Distance, Vector2 Place, float Scale, Vector2 Top, Vector2 Head, Vector2 Face);

    static FunctionUI Commands => Core.GetUI<FunctionUI>()!;

    /// <summary>
    /// Units that take part in the current attack. Only their health bars are visible. Null between attacks, when the bars of all units are visible.
    /// </summary>
    public HashSet<Character>? UnitsInAction { get; set; }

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
        if (!IsCreateHpObject(character) || character.Appearance.hpObject.Exists()) return;
        if (character.Faction is not (Faction.Sabrel or Faction.Monster))
        {
            Log.Warning("No Faction. Can't create HpObject.");
            return;
        }
        var bar = hpTemplate.Copy(rootUI);
        bar.Name = character.Name;
        bar.ActiveSelf = true;
        bar.Get<HpObject>()!.Show(character, EffectsPerPage);
    }

    /// <summary>
    /// Returns whether a unit has a health bar above its head. Some enemies, such as bosses, have a large bar at the edge of the screen instead. Others have
    /// none, because the player must not know their health.
    /// </summary>
    public static bool IsCreateHpObject(Character character)
        => character.Faction == Faction.Sabrel || !character.Has(EnemyTag.NoBlood) && !character.Has(EnemyTag.BigBlood);

    public override void Update()
    {
        var isAnnounced = Core.GetUI<StartUI>() is { IsBannerVisible: true };
        Material.Globals.Set("_RingsSides", IsVisible && !isAnnounced ? 1 : 0);
        if (!IsVisible) return;
        FindPositions(isAnnounced);
        AvoidOverlaps();
        Fade();
    }

    /// <summary>Shows the bars of all visible units and calculates their positions.</summary>
    /// <param name="isAnnounced">True while a large title such as the number of the wave is shown. Then all bars are hidden.</param>
    void FindPositions(bool isAnnounced)
    {
        bars.Clear();
        var (cameraTransform, reference, battle) = (ViewCamera.Transform, ConfigTools.GameConfig!.UIConfig.HPUIReferenceDistance, BattleManager.GetInstance()!);
        var fight = battle.Fight;
        var pointed = fight.RaycastAllCharacter(ViewCamera, Input.Pointer).Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault();
        foreach (var unit in Core.GetSystem<CharacterSystem>()!.OrderingList)
        {
            if (unit.Appearance.hpObject is not { IsDestroyed: false } bar || unit.model is null) continue;
            var anchor = unit.Appearance.GetHpPosition();
            var isOnScreen = Vector3.Dot(cameraTransform.Forward, anchor - cameraTransform.Position) >= 0 && Layers.Includes(ViewCamera.Mask, unit.Appearance.SceneObject!.Layer);
            var isSeen = !isAnnounced && UnitsInAction?.Contains(unit) != false && unit.model is { IsFaded: false, IsDrawn: true } && isOnScreen;
            bar.SetActive(isSeen);
            if (!isSeen) continue;
            // Do not show status effects and morale above the current unit and its target, because the large portraits at the lower edge already show them.
            var isInfoShown = UnitsInAction is null && unit != fight.nowActionCharacter && !fight.clickTargets.Contains(unit);
            bar.SelectIcons(isInfoShown, isMore: isInfoShown && unit == pointed);
            var (top, scale) = (ToCanvas(anchor), GetScale(anchor, reference) * (battle.IsInvolved(unit) ? InvolvedScale : 1));
            var position = AvoidPanels(top, Width / 2 * scale, bar.FullHeight * scale);
            bars.Add(new BarPosition(bar, Vector3.Distance(cameraTransform.Position, anchor), position, scale, top, headSize * GetScale(anchor),
                ToCanvas(unit.model.GetEffectPosition(BodyParts.Head))));
        }
    }

    /// <summary>
    /// Returns a position for a health bar at which no button and no instruction covers it. If the unit is to the left or right of the screen, the bar stays
    /// there, too.
    /// </summary>
    Vector2 AvoidPanels(Vector2 position, float halfWidth, float height)
    {
        var edge = rootUI!.Rect.Size / 2;
        var isBeside = MathF.Abs(position.X) >= edge.X;
        if (!isBeside) position.X = MathF.Max(position.X, CameraButtonWidth + halfWidth - edge.X);
        position.Y = MathF.Min(position.Y, Commands.GetTopLimit(position.X, halfWidth) - height);
        // Move the bar to the left of the circle of elements in the upper right corner. Below this circle, the bar would cover the unit's face.
        var hidden = position + new Vector2(halfWidth, height) - edge + new Vector2(ElementWheelSize);
        if (!isBeside && Core.GetUI<ElementsUI>() is { IsVisible: true } && hidden is { X: > 0, Y: > 0 }) position.X -= hidden.X;
        return position;
    }

    /// <summary>
    /// Sets the opacity of all health bars. The bars of units that are very near to the camera are transparent. So are the bars of units that the planned
    /// attack does not affect.
    /// </summary>
    void Fade()
    {
        var (settings, battle) = (ConfigTools.GameConfig!.UIConfig, BattleManager.GetInstance()!);
        var isPlanned = UnitsInAction is null && battle.Fight.clickTargets.Count > 0;
        foreach (var spot in bars)
        {
            var fraction = isPlanned && !battle.IsInvolved(spot.Bar.ownerCharacter!) ? UninvolvedOpacity : 1;
            spot.Bar.SetAlpha(GetAlpha(spot.Distance, settings.HPUIMinBlendDistance, settings.HPUIMaxBlendDistance) * fraction);
        }
    }

    /// <summary>
    /// Returns the opacity of a bar, as a fraction (0 to 1). It depends on the distance from the camera, because a very near bar would cover the whole screen.
    /// </summary>
    /// <param name="distance">Distance of the unit from the camera, in world units.</param>
    /// <param name="minBlendDistance">Distance up to which the bar is invisible, in world units.</param>
    /// <param name="maxBlendDistance">Distance from which the bar is opaque, in world units.</param>
    public static float GetAlpha(float distance, float minBlendDistance, float maxBlendDistance)
    {
        var (min, max) = (Math.Max(minBlendDistance, 0), Math.Max(maxBlendDistance, 0));
        return distance < min ? 0 : distance >= max || max == min ? 1 : (distance - min) / (max - min);
    }
}
