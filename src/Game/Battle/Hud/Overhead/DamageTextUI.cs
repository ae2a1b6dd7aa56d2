using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the damage numbers of hits, with marks such as "critical" or "counter-attack".</summary>
public sealed class DamageTextUI : BattlePanel
{
    /// <summary>
    /// Scale of the numbers, as a factor. It grows with the fraction of the maximum health that the hit takes, multiplied by <c>Growth</c>, from
    /// <c>LightBlow</c> to <c>HeavyBlow</c>. An ultimate with a single target uses <c>GreatBlow</c>. A critical hit multiplies the scale by
    /// <c>CriticalBlow</c>.
    /// </summary>
    const float LightBlow = 0.75f, HeavyBlow = 1.4f, Growth = 2, CriticalBlow = 1.3f, GreatBlow = 2.3f;

    /// <summary>Duration of the number if an ultimate hits a single target, in seconds.</summary>
    const float GreatTime = 1.1f;

    /// <summary>Areas of all numbers that have not begun to fade out. New numbers avoid these areas.</summary>
    readonly List<Rect> taken = [];

    readonly List<DamageTextContent> flying = [];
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
        (number.Value, number.Font) = (hit.playMissAnimation ? "" : TextOf(hit.damage), FontOf(hit.damage, hit.conflict));
        Start(Fly(display, hit.underer, [.. MarksOf(hit)], SizeOf(hit)));
    }

    public override void Update()
    {
        flying.ForEach(static content => content.Update());
        flying.ForEach(content => content.Rise(LiftOver(content.Number)));
    }

    /// <summary>
    /// Returns how far a number must move up to avoid earlier numbers, in canvas units. Numbers come closer together when the camera moves away.
    /// </summary>
    float LiftOver(DamageTextContent number)
    {
        var area = number.Area;
        // Ignore a number that has no area yet. Its marks can appear before the number itself.
        if (area.Width == 0) return 0;
        return flying.TakeWhile(content => content != number).Where(content => content.Area.Touches(area)).Select(content => (content.Area.Max.Y - area.Min.Y)
            * Math.Clamp((MathF.Min(content.Area.Max.X, area.Max.X) - MathF.Max(content.Area.Min.X, area.Min.X)) / (area.Width * 0.4f), 0, 1)).DefaultIfEmpty().Max();
    }

    /// <summary>Returns the damage as a whole number. Half values are rounded to the even number. Healing is negative damage and gets a plus sign.</summary>
    public static string TextOf(float damage) => MathF.Round(damage) is var whole && whole < 0 ? $"+{-whole}" : $"{whole}";

    IEnumerator Fly(SceneObject display, Character underer, List<string> marks, float size)
    {
        const float markBelow = 76, nothingBelow = 32;
        var settings = Settings;
        // The mark of a critical hit is a star behind the number, so it needs no space below the number.
        var marksBelow = marks.Count(static mark => mark != "CriticalImage");
        var below = marksBelow > 0 ? markBelow : nothingBelow;
        var isGreat = size >= GreatBlow;
        // The area that is reserved for the number and its marks; null before the first frame. Also its distance from the wanted position, and whether it was
        // reserved during a close-up.
        var (place, way, isAtFaces) = ((Rect?)null, Vector2.Zero, false);
        // The number of an ultimate is so large that it needs no star behind it.
        display.Child("CriticalImage")!.Child("Burst")!.ActiveSelf = !isGreat;
        var duration = isGreat ? GreatTime : settings.DamageTextDuration;
        var number = new DamageTextContent(display.Child("DamageText")!, this, settings.DamageTextMaxScale);
        for (var i = 0; i < marks.Count; i++)
            Start(Begin(new DamageTextContent(display.Child(marks[i])!, this, marks[i] == "CriticalImage" ? settings.DamageTextMaxScaleCritical : settings.DamageTextMaxScale, number), i));
        yield return Begin(number, marksBelow);
        display.OrNull()?.ActiveSelf = false;

        IEnumerator Begin(DamageTextContent content, int step)
        {
            flying.Add(content);
            yield return content.Perform(underer, settings.DamageTextDelay * step, settings.DamageTextOffset, duration, size, below, GiveWay);
            flying.Remove(content);
        }

        // Reserves an area for the number and its marks, which stay together. When a close-up begins or ends, their position changes, and they need another
        // area.
        Vector2 GiveWay(Rect wish, bool isClose)
        {
            if (place is not null && isClose == isAtFaces) return way;
            if (place is { } left) taken.Remove(left);
            isAtFaces = isClose;
            // If the number is beside the health bar, it must not cover the bar.
            var isBeside = underer.Appearance.hpObject is { IsDestroyed: false, Object.ActiveSelf: true } bar && bar.Area.Max.Y > wish.Center.Y;
            way = FindRoom(wish, isBeside ? [.. taken, underer.Appearance.hpObject!.Area] : taken, rootUI!.Rect.Rect) - wish.Min;
            taken.Add((place = wish with { Min = wish.Min + way }).Value);
            Start(Leave(place.Value));
            return way;
        }

        IEnumerator Leave(Rect area)
        {
            yield return Wait.Seconds(duration * DamageTextContent.Fading);
            taken.Remove(area);
        }
    }

    /// <summary>
    /// Returns the lower left corner of the nearest area in which a number covers no other number and is completely visible. The area is never below another
    /// number, because the number would cover faces there. If there is no such area, returns the corner of the wanted area.
    /// </summary>
    /// <param name="wish">The wanted area.</param>
    /// <param name="taken">Areas of other numbers.</param>
    /// <param name="picture">Area of the canvas.</param>
    public static Vector2 FindRoom(Rect wish, List<Rect> taken, Rect picture)
    {
        Vector2[] places =
        [
            Leave(static (own, other) => own.Min with { Y = other.Max.Y + 1 }),
            Leave(static (own, other) => own.Min with { X = other.Max.X + 1 }),
            Leave(static (own, other) => own.Min with { X = other.Min.X - own.Width - 1 }),
        ];
        return places.Where(IsSeen).DefaultIfEmpty(wish.Min).MinBy(place => Vector2.Distance(place, wish.Min));

        bool IsSeen(Vector2 place) => place == wish.Min || picture.Contains(place) && picture.Contains(place + wish.Size);

        Vector2 Leave(Func<Rect, Rect, Vector2> pass)
        {
            var free = wish;
            while (taken.Find(other => free.Touches(other)) is { Height: > 0 } other) free = free with { Min = pass(free, other) };
            return free.Min;
        }
    }

    /// <summary>Returns the object names of the marks for a hit.</summary>
    static IEnumerable<string> MarksOf(ProcessedData hit)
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
    public Sprite? FontOf(float damage, FiveElementConflict conflict) => damage < 0 ? fonts?.FontHeal : conflict switch
    {
        FiveElementConflict.Counter => fonts?.FontNorElemCounter,
        FiveElementConflict.IsCountered => fonts?.FontNorElemCountered,
        _ => fonts?.FontNorElemNone,
    };

    static float SizeOf(ProcessedData hit)
    {
        if (hit.playMissAnimation) return LightBlow;
        // If an ultimate hits several targets, their numbers are smaller, because there is less room for each.
        var isGreat = hit.damage > 0 && hit.underer.Fight is { nowActionCharacter.IsUseUlt: true, Rules.roundAction.attackActions: [{ damageActions.Count: 1 }, ..] };
        var size = isGreat ? GreatBlow : Math.Clamp(LightBlow + Math.Abs(hit.damage) / hit.underer.GetMaxHp() * Growth, LightBlow, HeavyBlow);
        return hit.isCri ? size * CriticalBlow : size;
    }
}
