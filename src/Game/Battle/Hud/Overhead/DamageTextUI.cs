using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the damage numbers of hits, with marks such as "critical" or "counter-attack".</summary>
public sealed class DamageTextUI : BattlePanel
{
    /// <summary>
    /// Scale of the damage numbers, as a factor. The more health a hit takes, the larger is its number. It starts at <c>MinScale</c> and grows by
    /// <c>ScaleByDamage</c> for the whole health of the target, up to <c>MaxScale</c>. If an ultimate hits only one target, the scale is <c>UltimateScale</c>.
    /// A critical hit multiplies it by <c>CriticalFactor</c>.
    /// </summary>
    const float MinScale = 0.75f, MaxScale = 1.4f, ScaleByDamage = 2, CriticalFactor = 1.3f, UltimateScale = 2.3f;

    /// <summary>Time for which the damage number of an ultimate with a single target is visible, in seconds.</summary>
    const float UltimateSeconds = 1.1f;

    /// <summary>Areas on the canvas where damage numbers are shown. New numbers avoid them. An area becomes free when its number begins to fade out.</summary>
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
    /// Returns how far a number must move up so that it does not cover earlier numbers, in canvas units. Numbers that were apart can overlap when the camera
    /// moves away from the units.
    /// </summary>
    float GetLift(DamageTextContent number)
    {
        var area = number.Area;
        // A mark such as "critical" can appear before its number. The number then has no area yet and does not need to move.
        if (area.Width == 0) return 0;
        return visibleContents.TakeWhile(content => content != number).Where(content => content.Area.Touches(area)).Select(content => (content.Area.Max.Y - area.Min.Y)
            * Math.Clamp((MathF.Min(content.Area.Max.X, area.Max.X) - MathF.Max(content.Area.Min.X, area.Min.X)) / (area.Width * 0.4f), 0, 1)).DefaultIfEmpty().Max();
    }

    /// <summary>Returns the damage as a rounded number. Negative damage is healing and is shown with a plus sign.</summary>
    public static string FormatDamage(float damage) => MathF.Round(damage) is var whole && whole < 0 ? $"+{-whole}" : $"{whole}";

    IEnumerator ShowNumber(SceneObject display, Character underer, List<string> marks, float size)
    {
        const float markBelow = 76, nothingBelow = 32;
        var settings = Settings;
        // The mark of a critical hit is behind the number. Only the other marks need space below it.
        var marksBelow = marks.Count(static mark => mark != "CriticalImage");
        var below = marksBelow > 0 ? markBelow : nothingBelow;
        var isUltimate = size >= UltimateScale;
        // <c>position</c> is the area that is reserved for the number and its marks; null before the first frame. <c>offset</c> is how far the number has moved
        // to avoid other numbers. <c>isAtFaces</c> is true if the area was reserved during a close-up.
        var (position, offset, isAtFaces) = ((Rect?)null, Vector2.Zero, false);
        // A critical hit is normally marked by a star behind the number. Hide it for an ultimate, because that number is large enough without it.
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

        // Finds a free area for the number and its marks. Called in every frame, but only searches again when a close-up begins or ends, because the number
        // then has another position on the screen.
        Vector2 FindOffset(Rect wantedArea, bool isClose)
        {
            if (position is not null && isClose == isAtFaces) return offset;
            if (position is { } left) reservedAreas.Remove(left);
            isAtFaces = isClose;
            // If the number is beside the health bar instead of above it, it must not cover the bar.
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
    /// Returns the lower left corner of the nearest free area for a number. The area is above or beside the other numbers, but not below them, because the
    /// number would cover faces there. If there is no free area on the canvas, returns the corner of the wanted area.
    /// </summary>
    /// <param name="wantedArea">Area that the number would have without other numbers.</param>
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

    /// <summary>Returns the names of the objects that show marks such as "missed" or "critical" beside the damage number.</summary>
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
    /// Returns the sprite with the digits for a damage number. Its colour shows healing, and whether one element beats the other. Null if the sprites could not
    /// be loaded.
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
