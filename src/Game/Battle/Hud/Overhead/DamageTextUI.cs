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

    /// <summary>Numbers and marks that are visible or about to appear, in the order of their hits.</summary>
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

    /// <summary>
    /// Places all numbers so that none covers another one, and no panel covers them. This is done in each frame, because the camera and the targets may move.
    /// Earlier numbers have precedence.
    /// </summary>
    public override void Update()
    {
        visibleContents.ForEach(static content => content.Update());
        var (panels, numbers) = (Core.GetUI<FunctionUI>()!.UpperPanels.ToList(), new List<(Rect Area, Rect Digits)>());
        var bars = Core.GetSystem<CharacterSystem>()!.GetAllCharacter().Select(DamageTextContent.GetBar).OfType<Rect>().ToList();
        foreach (var parts in visibleContents.Where(static content => content.Area is not null).GroupBy(static content => content.Number))
        {
            var wanted = parts.Select(static part => part.Area!.Value).Aggregate(static (all, area) => all.Including(area));
            var digits = parts.Key.Digits ?? wanted;
            var free = parts.Key.Avoid(wanted, digits, panels, bars, numbers, rootUI!.Rect.Rect);
            var shift = free.Min - wanted.Min;
            foreach (var part in parts) part.Place(shift);
            numbers.Add((free, digits with { Min = digits.Min + shift }));
        }
    }

    /// <summary>Returns whether a point of the battlefield is behind the camera, or far to the left or right of the screen.</summary>
    /// <param name="distance">Distance from the left or right edge of the screen at which "far" begins, in canvas units.</param>
    public bool IsFarOutside(Vector3 point, float distance)
        => Vector3.Dot(ViewCamera.Transform.Forward, point - ViewCamera.Transform.Position) <= 0 || MathF.Abs(ToCanvas(point).X) > rootUI!.Rect.Width / 2 + distance;

    /// <summary>Returns the damage as a rounded number. Negative damage is healing and is shown with a plus sign.</summary>
    public static string FormatDamage(float damage) => MathF.Round(damage) is var whole && whole < 0 ? $"+{-whole}" : $"{whole}";

    IEnumerator ShowNumber(SceneObject display, Character underer, List<string> marks, float size)
    {
        const float markBelow = 76, nothingBelow = 36;
        var settings = Settings;
        // The mark of a critical hit is behind the number. Only the other marks need space below it.
        var marksBelow = marks.Count(static mark => mark != "CriticalImage");
        var below = marksBelow > 0 ? markBelow : nothingBelow;
        var isUltimate = size >= UltimateScale;
        // A critical hit is normally marked by a star behind the number. Hide it for an ultimate, because that number is large enough without it.
        display.Child("CriticalImage")!.Child("Burst")!.ActiveSelf = !isUltimate;
        var duration = isUltimate ? UltimateSeconds : settings.DamageTextDuration;
        var number = new DamageTextContent(underer, display.Child("DamageText")!, this, settings.DamageTextMaxScale);
        for (var i = 0; i < marks.Count; i++)
            Start(Begin(new DamageTextContent(underer, display.Child(marks[i])!, this, marks[i] == "CriticalImage" ? settings.DamageTextMaxScaleCritical : settings.DamageTextMaxScale, number), i));
        yield return Begin(number, marksBelow);
        display.OrNull()?.ActiveSelf = false;

        IEnumerator Begin(DamageTextContent content, int step)
        {
            visibleContents.Add(content);
            yield return content.Perform(settings.DamageTextDelay * step, settings.DamageTextOffset, duration, size, below);
            visibleContents.Remove(content);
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
