using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The numbers that fly from whoever is hit, with marks for what was special about it.</summary>
public sealed class DamageTextUI : BattlePanel
{
    /// <summary>The harder the blow, measured by her health, the larger the number.</summary>
    const float LightBlow = 0.75f, HeavyBlow = 1.4f, Growth = 2, CriticalBlow = 1.3f, GreatBlow = 2.3f;

    /// <summary>The number of an ultimate is read while everything comes to rest.</summary>
    const float GreatTime = 1.1f;

    /// <summary>Where those have begun that do not fade yet.</summary>
    readonly List<Rect> taken = [];

    readonly List<DamageTextContent> flying = [];
    BattleFontSetting? fonts;

    static BattleConfig Settings => ConfigTools.GameConfig!.BattleConfig;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        ObjectPooling.RegisterObject(Settings.DamageText, 0);
        fonts = await AddressableTools.LoadAssetAsync<BattleFontSetting>("BattleFontSetting.asset");
        Core.GetSystem<BattleSystem>()!.Struck += ShowDamageText;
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

    /// <summary>Returns how far a number must rise above earlier numbers. A camera that moves away brings them together.</summary>
    float LiftOver(DamageTextContent number)
    {
        var area = number.Area;
        // Its marks can appear before the number.
        if (area.Width == 0) return 0;
        return flying.TakeWhile(content => content != number).Where(content => content.Area.Touches(area)).Select(content => (content.Area.Max.Y - area.Min.Y)
            * Math.Clamp((MathF.Min(content.Area.Max.X, area.Max.X) - MathF.Max(content.Area.Min.X, area.Min.X)) / (area.Width * 0.4f), 0, 1)).DefaultIfEmpty().Max();
    }

    /// <summary>As whole numbers; halves go to the even one.</summary>
    public static string TextOf(float damage) => MathF.Round(damage) is var whole && whole < 0 ? $"+{-whole}" : $"{whole}";

    IEnumerator Fly(SceneObject display, Character underer, List<string> marks, float size)
    {
        const float markBelow = 76, nothingBelow = 32;
        var settings = Settings;
        // The star of a critical blow is the ground on which its number stands.
        var marksBelow = marks.Count(static mark => mark != "CriticalImage");
        var below = marksBelow > 0 ? markBelow : nothingBelow;
        var isGreat = size >= GreatBlow;
        // What all of it takes, how far it has given way for that, and whether that was in a picture of faces.
        var (place, way, isAtFaces) = ((Rect?)null, Vector2.Zero, false);
        // Its number is large enough to stand alone.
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

        // The number and its marks stay together. After a picture of faces they are elsewhere.
        Vector2 GiveWay(Rect wish, bool isClose)
        {
            if (place is not null && isClose == isAtFaces) return way;
            if (place is { } left) taken.Remove(left);
            isAtFaces = isClose;
            // What stands beside her bar does not make room for others behind it.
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

    /// <summary>The nearest place at which a number covers no other and is seen whole, but not below them, where faces are.</summary>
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

    /// <summary>What was special about it.</summary>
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

    /// <summary>The figures that tell damage, by how its element fares.</summary>
    public Sprite? FontOf(float damage, FiveElementConflict conflict) => damage < 0 ? fonts?.FontHeal : conflict switch
    {
        FiveElementConflict.Counter => fonts?.FontNorElemCounter,
        FiveElementConflict.IsCountered => fonts?.FontNorElemCountered,
        _ => fonts?.FontNorElemNone,
    };

    static float SizeOf(ProcessedData hit)
    {
        if (hit.playMissAnimation) return LightBlow;
        // Where an ultimate strikes several, their numbers need the room.
        var isGreat = hit.damage > 0 && hit.underer.Fight is { nowActionCharacter.IsUseUlt: true, Rules.roundAction.attackActions: [{ damageActions.Count: 1 }, ..] };
        var size = isGreat ? GreatBlow : Math.Clamp(LightBlow + Math.Abs(hit.damage) / hit.underer.GetMaxHp() * Growth, LightBlow, HeavyBlow);
        return hit.isCri ? size * CriticalBlow : size;
    }
}
