using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the damage numbers of hits, with marks such as "critical" or "counter-attack".</summary>
public sealed class DamageTextUI : BattlePanel
{
    /// <summary>
    /// Scale of the numbers, as a factor. It is between <c>MinScale</c> and <c>MaxScale</c>. To <c>MinScale</c>, the damage is added as a fraction of the
    /// maximum health, multiplied by <c>ScaleByDamage</c>. An ultimate with a single target uses <c>UltimateScale</c>. A critical hit multiplies the scale by
    /// <c>CriticalFactor</c>.
    /// </summary>
    const float MinScale = 0.75f, MaxScale = 1.4f, ScaleByDamage = 2, CriticalFactor = 1.3f, UltimateScale = 2.3f;

    /// <summary>Duration of the number if an ultimate hits a single target, in seconds.</summary>
    const float UltimateSeconds = 1.1f;

    /// <summary>Areas on the canvas that numbers occupy until they begin to fade out. New numbers avoid these areas.</summary>
    readonly List<Rect> reservedAreas = [];

    readonly List<DamageTextContent> visibleContents = [];
    BattleFontSetting? fonts;

    static BattleConfig Settings => ConfigTools.GameConfig!.BattleConfig;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        ObjectPooling.RegisterObject(Settings.DamageText, 0);
        fonts = await AddressableTools.LoadAssetAsync<BattleFontSetting>("BattleFontSetting.asset");
        Core.GetSystem<BattleSystem>()!.HitShown += ShowDamageText;
    }

    public void ShowDamageText(ProcessedData hit)
    {
        if (ObjectPooling.GetObject(Settings.DamageText) is not { } display) return;
        display.Transform.SetParent(rootUI!.Transform, keepWorld: false);
        foreach (var part in display.Transform.Children) part.Object.ActiveSelf = false;

        var number = display.Child("DamageText")!.Get<Figures>()!;
        (number.Value, number.Font) = (hit.playMissAnimation ? "" : FormatDamage(hit.damage), GetFont(hit.damage, hit.conflict));
        Start(ShowNumber(display, hit.underer, [.. GetMarks(hit)], GetNumberScale(hit)));
    }

    public override void Update()
    {
        visibleContents.ForEach(static content => content.Update());
        foreach (var number in visibleContents.Where(static content => content.Number == content)) number.SetLift(GetLift(number));
        visibleContents.ForEach(static content => content.Rise());
    }

    /// <summary>
    /// Returns how far a number must move up to avoid earlier numbers, in canvas units. This is necessary when the camera moves away, because the numbers then
    /// come closer together.
    /// </summary>
    float GetLift(DamageTextContent number)
    {
        var area = number.Area;
        // Ignore a number that has no area yet. Its marks can appear before the number itself.
        if (area.Width == 0) return 0;
        return visibleContents.TakeWhile(content => content != number).Where(content => content.Area.Touches(area)).Select(content => (content.Area.Max.Y - area.Min.Y)
            * Math.Clamp((MathF.Min(content.Area.Max.X, area.Max.X) - MathF.Max(content.Area.Min.X, area.Min.X)) / (area.Width * 0.4f), 0, 1)).DefaultIfEmpty().Max();
    }

    /// <summary>Returns the damage as a whole number. Healing is negative damage and gets a plus sign.</summary>
    public static string FormatDamage(float damage) => MathF.Round(damage) is var whole && whole < 0 ? $"+{-whole}" : $"{whole}";

    IEnumerator ShowNumber(SceneObject display, Character underer, List<string> marks, float size)
    {
        const float markBelow = 76, nothingBelow = 32;
        var settings = Settings;
        // The mark of a critical hit is a star behind the number, so it needs no space below the number.
        var marksBelow = marks.Count(static mark => mark != "CriticalImage");
        var below = marksBelow > 0 ? markBelow : nothingBelow;
        var isUltimate = size >= UltimateScale;
        // <c>position</c> is the area that is reserved for the number and its marks; null before the first frame. <c>offset</c> is its distance from the wanted
        // position. <c>isAtFaces</c> is true if the area was reserved during a close-up.
        var (position, offset, isAtFaces) = ((Rect?)null, Vector2.Zero, false);
        // Hide the star behind the number of an ultimate. The number is large enough without it.
        display.Child("CriticalImage")!.Child("Burst")!.ActiveSelf = !isUltimate;
        var duration = isUltimate ? UltimateSeconds : settings.DamageTextDuration;
        var number = new DamageTextContent(display.Child("DamageText")!, this, settings.DamageTextMaxScale);
        for (var i = 0; i < marks.Count; i++)
            Start(Begin(new DamageTextContent(display.Child(marks[i])!, this, marks[i] == "CriticalImage" ? settings.DamageTextMaxScaleCritical : settings.DamageTextMaxScale, number), i));
        yield return Begin(number, marksBelow);
        display.OrNull()?.ActiveSelf = false;

        IEnumerator Begin(DamageTextContent content, int step)
        {
            visibleContents.Add(content);
            yield return content.Perform(underer, settings.DamageTextDelay * step, settings.DamageTextOffset, duration, size, below, FindOffset);
            visibleContents.Remove(content);
        }

        // Reserves an area for the number and its marks, which stay together. When a close-up begins or ends, their position on the screen changes, so they
        // need a new area.
        Vector2 FindOffset(Rect wantedArea, bool isClose)
        {
            if (position is not null && isClose == isAtFaces) return offset;
            if (position is { } left) reservedAreas.Remove(left);
            isAtFaces = isClose;
            // If the number is beside the health bar, it must not cover the bar.
            var isBeside = underer.Appearance.hpObject is { IsDestroyed: false, Object.ActiveSelf: true } bar && bar.Area.Max.Y > wantedArea.Center.Y;
            offset = FindFreePosition(wantedArea, isBeside ? [.. reservedAreas, underer.Appearance.hpObject!.Area] : reservedAreas, rootUI!.Rect.Rect) - wantedArea.Min;
            reservedAreas.Add((position = wantedArea with { Min = wantedArea.Min + offset }).Value);
            Start(Leave(position.Value));
            return offset;
        }

        IEnumerator Leave(Rect area)
        {
            yield return Wait.Seconds(duration * DamageTextContent.FadeStart);
            reservedAreas.Remove(area);
        }
    }

    /// <summary>
    /// Returns the lower left corner of the nearest area in which a number covers no other number and is completely visible. The area is never below another
    /// number, because the number would cover faces there. If there is no such area, returns the corner of the wanted area.
    /// </summary>
    /// <param name="wantedArea">The wanted area.</param>
    /// <param name="taken">Areas of other numbers.</param>
    /// <param name="canvasArea">Area of the canvas.</param>
    public static Vector2 FindFreePosition(Rect wantedArea, List<Rect> taken, Rect canvasArea)
    {
        Vector2[] positions =
        [
            Leave(static (own, other) => own.Min with { Y = other.Max.Y + 1 }),
            Leave(static (own, other) => own.Min with { X = other.Max.X + 1 }),
            Leave(static (own, other) => own.Min with { X = other.Min.X - own.Width - 1 }),
        ];
        return positions.Where(IsSeen).DefaultIfEmpty(wantedArea.Min).MinBy(position => Vector2.Distance(position, wantedArea.Min));

        bool IsSeen(Vector2 position) => position == wantedArea.Min || canvasArea.Contains(position) && canvasArea.Contains(position + wantedArea.Size);

        Vector2 Leave(Func<Rect, Rect, Vector2> pass)
        {
            var free = wantedArea;
            while (taken.Find(other => free.Touches(other)) is { Height: > 0 } other) free = free with { Min = pass(free, other) };
            return free.Min;
        }
    }

    /// <summary>Returns the object names of the marks for a hit.</summary>
    static IEnumerable<string> GetMarks(ProcessedData hit)
    {
        if (hit.playMissAnimation)
        {
            yield return "MissImage";
            yield break;
        }
        if (hit.counterAttackType == CounterAttackType.Intercept) yield return "InterceptImage";
        if (hit.counterAttackType == CounterAttackType.CounterAttack) yield return "CounterAttackImage";
        if (hit.isMoveBackHit) yield return "MoveBackHitImage";
        if (hit.isCri) yield return "CriticalImage";
    }

    /// <summary>
    /// Returns the sprite with the digits for a damage number. It depends on healing and on element advantages. Null if the sprites could not be loaded.
    /// </summary>
    public Sprite? GetFont(float damage, FiveElementConflict conflict) => damage < 0 ? fonts?.FontHeal : conflict switch
    {
        FiveElementConflict.Counter => fonts?.FontNorElemCounter,
        FiveElementConflict.IsCountered => fonts?.FontNorElemCountered,
        _ => fonts?.FontNorElemNone,
    };

    static float GetNumberScale(ProcessedData hit)
    {
        if (hit.playMissAnimation) return MinScale;
        // If an ultimate hits several targets, their numbers are smaller, because there is less room for each.
        var isSingleTargetUltimate = hit.damage > 0 && hit.underer.Fight is { nowActionCharacter.IsUseUlt: true, Rules.roundAction.attackActions: [{ damageActions.Count: 1 }, ..] };
        var size = isSingleTargetUltimate ? UltimateScale : Math.Clamp(MinScale + Math.Abs(hit.damage) / hit.underer.GetMaxHp() * ScaleByDamage, MinScale, MaxScale);
        return hit.isCri ? size * CriticalFactor : size;
    }
}
