using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the damage of a hit: a number, or a mark such as "critical" beside it, that flies up from the target and fades out.</summary>
/// <param name="character">The target of the hit.</param>
/// <param name="maxScale">Scale of the number after it has appeared, as a factor.</param>
/// <param name="number">For a mark, the number to which it belongs. Null if this object is itself a number.</param>
public sealed class DamageTextContent(Character character, SceneObject content, DamageTextUI panel, float maxScale, DamageTextContent? number = null)
{
    const float FinalScale = 0.8f, InitialScale = 1.4f, g = -9.8f;

    /// <summary>
    /// Free space around a damage number that has marks such as "critical", in canvas units at scale 1. It is measured from the middle of the number:
    /// <c>MarkedHeight</c> up and down, <c>MarkedWidth</c> to the left and right.
    /// </summary>
    const float MarkedHeight = 70, MarkedWidth = 66;

    /// <summary>
    /// Free space around a damage number without marks, in canvas units at scale 1: <c>Height</c> above and below the middle of the number, <c>Gap</c> to the
    /// left and right of its digits.
    /// </summary>
    const float Height = 36, Gap = 28;

    /// <summary>Half the height of the digits while the number appears and is larger than normal, in canvas units at scale 1.</summary>
    const float DigitHeight = 24 * InitialScale;

    /// <summary>
    /// Free space above and below the target's health bar when a position for the number is selected, in canvas units. While the camera moves, the bar and the
    /// number come a little nearer to each other.
    /// </summary>
    const float BarMargin = 15;

    /// <summary>The number starts this far below the health bar, in world units, so that it seems to come out of the target's body.</summary>
    const float StartOffset = 0.8f;

    /// <summary>
    /// Maximum scale of a number near the camera, as a factor. A larger number would hide the hit. Only the number of an ultimate can be larger.
    /// </summary>
    const float MaxScale = 2f;

    /// <summary>
    /// Maximum distance by which a number moves horizontally and vertically to avoid others, in canvas units. Farther away, it would seem to belong to another
    /// unit. If there is no room nearer to its target, only the digits of the numbers avoid each other. A number moves farther only if this is not enough.
    /// </summary>
    const float MaxDetour = 200;

    /// <summary>
    /// Positions of a number during a close-up of the camera, measured from the middle of the canvas, in canvas units: <c>pairPosition</c> if the close-up
    /// shows two units, <c>singlePosition</c> if it shows one. <c>CloseUpScale</c> is the scale of the number in both cases.
    /// </summary>
    static readonly Vector2 pairPosition = new(0, 260), singlePosition = new(480, 240);
    const float CloseUpScale = 1.5f;

    /// <summary>A new number appears larger than normal. This is the time in which it shrinks to its normal size, in seconds.</summary>
    const float SettlingTime = 0.15f;

    /// <summary>Time after which a number begins to fade out, as a fraction (0 to 1) of the time for which it is visible.</summary>
    public const float FadeStart = 0.5f;

    readonly Group group = content.GetOrAdd<Group>();

    /// <summary>
    /// Scale at the start of the animation, as a factor of the normal scale. A damage number appears larger than normal and then shrinks. A mark such as
    /// "critical" has its normal scale from the start.
    /// </summary>
    readonly float initialScale = content.Get<Figures>() is null ? 1 : InitialScale;

    /// <summary>
    /// Height of the upper edge of the target's health bar above the target's head, in canvas units. It keeps its last value while the bar is hidden.
    /// </summary>
    float barTop;

    Action? show;

    /// <summary>
    /// Distance between the wanted position and the position that was found for the number and its marks, in canvas units. Null before a position was found.
    /// </summary>
    Vector2? detour;

    /// <summary>True if the last frame was part of a close-up.</summary>
    bool wasClose;

    /// <summary>The damage number to which this mark belongs. If this object is itself a number, returns this object.</summary>
    public DamageTextContent Number => number ?? this;

    /// <summary>
    /// Area that the number or mark needs on the canvas, before it moves to avoid other numbers. It is reserved shortly before the number appears. Null while the
    /// number is hidden, for example by a close-up.
    /// </summary>
    public Rect? Area { get; private set; }

    /// <summary>
    /// Part of <see cref="Area"/> that contains the digits of a number, with half of the free space beside them, because a new number is larger than normal for
    /// a moment. Null while <see cref="Area"/> is null.
    /// </summary>
    public Rect? Digits
    {
        get
        {
            if (Area is not { } area) return null;
            var scale = area.Height / 2 / Height;
            var gap = new Vector2(Gap / 2, Height - DigitHeight) * scale;
            return new Rect(area.Min + gap, area.Size - 2 * gap);
        }
    }

    /// <summary>
    /// Time since the last frame, in seconds, multiplied by the battle speed that the player has selected. The numbers do not slow down in slow motion.
    /// </summary>
    static float DeltaTime => Clock.UnscaledDelta * GameTime.CurrentTimeScaleRecord;

    /// <summary>Updates the wanted area, size and opacity of the number, because the camera may have moved since the last frame.</summary>
    public void Update()
    {
        Area = null;
        show?.Invoke();
    }

    /// <summary>
    /// Returns the area of a unit's health bar on the canvas; null while the bar is hidden. During a <see cref="Nightfall"/>, when all panels are transparent, the
    /// area stays reserved.
    /// </summary>
    public static Rect? GetBar(Character unit) => unit.Appearance.hpObject is { IsDestroyed: false, Object.ActiveSelf: true } bar ? bar.Area : null;

    /// <summary>
    /// Returns the area of a number with its marks, moved so that no panel and no other number covers its digits. If there is enough room near its target, a
    /// new number also avoids all health bars and the marks of other numbers. Later, it keeps its distance from the target until a panel or another number
    /// covers its digits, because the player would have to follow each move.
    /// </summary>
    /// <param name="area">Area that the number and its marks need.</param>
    /// <param name="digits">Part of <paramref name="area"/> that contains the digits.</param>
    /// <param name="bars">Areas of all health bars.</param>
    /// <param name="numbers">Areas of the other numbers.</param>
    public Rect Avoid(Rect area, Rect digits, List<Rect> panels, List<Rect> bars, List<(Rect Area, Rect Digits)> numbers, Rect canvas)
    {
        List<Rect> ownBar = GetBar(character) is { } bar ? [bar] : [];
        var widerBar = ownBar.Select(static bar => new Rect(bar.Min - new Vector2(0, BarMargin), bar.Size + new Vector2(0, 2 * BarMargin)));
        List<Rect> panelsAndDigits = [.. panels, .. numbers.Select(static other => other.Digits)];
        var offset = digits.Min - area.Min;
        var start = FreeArea.KeepInside(area with { Min = area.Min + detour.GetValueOrDefault() }, canvas);
        digits = digits with { Min = start.Min + offset };
        if (detour is not null && !panelsAndDigits.Exists(digits.Touches)) return start;

        var inside = FreeArea.KeepInside(area, canvas);
        var lowest = Vector2.Max(canvas.Min, inside.Min - new Vector2(MaxDetour));
        var nearTarget = new Rect(lowest, Vector2.Min(canvas.Max, inside.Max + new Vector2(MaxDetour)) - lowest);
        var free = detour is null ? FindForAll(nearTarget, bars) ?? FindForAll(nearTarget, []) : null;
        // If there is no other room near the target, cover its health bar. Farther away, the number would seem to belong to another unit.
        free ??= FindForDigits(ownBar) ?? FindForDigits([]) ?? FindForAll(canvas, []) ?? inside.Min;
        detour = free - area.Min;
        return area with { Min = free.Value };

        Vector2? FindForAll(Rect room, List<Rect> others)
            => FreeArea.FindNearest(start, [.. panels, .. widerBar, .. others, .. numbers.Select(static other => other.Area)], room)?.Min;

        // The room for the digits is smaller, so that the marks around them are inside the canvas, too.
        Vector2? FindForDigits(List<Rect> others)
            => FreeArea.FindNearest(digits, [.. panelsAndDigits, .. others], new Rect(nearTarget.Min + offset, nearTarget.Size - area.Size + digits.Size))?.Min - offset;
    }

    /// <summary>Moves the number or mark to its position in this frame.</summary>
    /// <param name="shift">Distance from the wanted area, in canvas units. It is the same for a number and its marks.</param>
    public void Place(Vector2 shift) => content.Rect.AnchoredPosition = Area!.Value.Center + shift;

    /// <summary>Plays the animation of the number. The routine ends when the number has disappeared.</summary>
    /// <param name="delay">Time before the number appears, in seconds.</param>
    /// <param name="flight">
    /// Distance that the number flies sideways, in world units. <c>X</c> is measured along the X axis of the world, toward the target's back.
    /// </param>
    /// <param name="duration">Duration of the animation, in seconds.</param>
    /// <param name="size">Scale of this number, as a factor.</param>
    /// <param name="below">Space for marks below the middle of the number at scale 1, in canvas units.</param>
    public IEnumerator Perform(float delay, Vector2 flight, float duration, float size, float below)
    {
        var forward = character.model?.CharacterGameObject.OrNull()?.Transform.Forward ?? character.Forward;
        var speed = new Vector3(-forward.X * flight.X / duration, -g / 2 * duration - forward.Y * flight.Y / duration, 0);
        var (from, movement) = (character.Appearance.GetHpPosition(), Vector3.Zero);
        var (figures, isUltimate) = (content.Get<Figures>(), character.Fight.nowActionCharacter is { IsUseUlt: true });
        content.ActiveSelf = true;
        // Reserve the space for the number before it appears. Otherwise, marks that appear earlier would have to move for it.
        var time = -delay;
        show = Show;
        for (; time < duration; time += DeltaTime) yield return null;
        show = null;
        content.ActiveSelf = false;

        void Show()
        {
            var cameraSystem = Core.GetSystem<BattleCameraSystem>();
            var (isClose, isAlone) = (cameraSystem is { IsCloseUp: true }, cameraSystem is { SingleUnit: not null });
            // Some numbers must wait until the close-up is over. A close-up of a normal attack shows only the numbers of the units in that attack. During an
            // ultimate, a close-up of two units shows no numbers.
            if (isClose && (isUltimate ? !isAlone : !character.Fight.Rules.roundAction.attackActions.Exists(action => action.underer == character || action.attacker == character)))
            {
                (group.Alpha, time) = (0, MathF.Min(time, 0));
                return;
            }
            // When the attacker lands after its ultimate, a close-up shows only the attacker. Hide the damage numbers of its targets during this time.
            if (isUltimate && cameraSystem?.SingleUnit is { } shownUnit && shownUnit != character && shownUnit == character.Fight.nowActionCharacter)
            {
                group.Alpha = 0;
                return;
            }
            // In a close-up of two units, keep the number at its place. It flies up after the close-up, when the whole battlefield is visible again.
            if (isClose && !isAlone) time = MathF.Min(time, SettlingTime);
            else if (!isUltimate && time > 0) movement += (speed + Vector3.UnitY * (g * time)) * DeltaTime;
            // The target may move during the animation, for example in a knockback. The number follows it.
            if (character.Appearance.HasModel) from = character.Appearance.GetHpPosition();
            // The camera does not show the target any more. At the edge of the screen, the number would seem to belong to another unit.
            if (!isClose && panel.IsFarOutside(from, MaxDetour))
            {
                group.Alpha = 0;
                return;
            }
            var worldPosition = from + movement;
            var fraction = time / duration;
            var normalScale = MathF.Min((isClose ? CloseUpScale : DamageTextUI.GetScale(worldPosition)) * size, MathF.Max(MaxScale, size));
            var (scale, fullScale) = (normalScale * GetScaleFactor(time, fraction), normalScale * maxScale);
            var at = GetPositionAbove(from, worldPosition, below * fullScale);
            // In a close-up, a number has a fixed position on the screen. During an ultimate, it follows its target instead, because the target moves across
            // the whole screen.
            if (isClose && !isUltimate) at = isAlone ? singlePosition : pairPosition;
            // Reserve free space around the number. Two numbers that touch would look like one.
            var half = (figures is null ? new Vector2(MarkedWidth, MarkedHeight) : new Vector2(MathF.Max(MarkedWidth, figures.PreferredWidth / 2) + Gap, Height)) * fullScale;
            Area = new Rect(at - half, half * 2);
            // The number has another position on the screen during a close-up, where it may have more room.
            if (isClose != wasClose) (detour, wasClose) = (null, isClose);
            content.Transform.LocalScale = new Vector3(scale, scale, 1);
            group.Alpha = time < 0 ? 0 : Math.Min(1, (1 - fraction) / (1 - FadeStart));
        }
    }

    /// <summary>Returns the position of the number on the canvas. It is above the health bar, so that the remaining health stays visible.</summary>
    Vector2 GetPositionAbove(Vector3 from, Vector3 worldPosition, float below)
    {
        var (at, head) = (panel.ToCanvas(worldPosition - Vector3.UnitY * StartOffset), panel.ToCanvas(from));
        if (GetBar(character) is { } bar) barTop = bar.Max.Y - head.Y;
        return at with { Y = MathF.Max(at.Y, head.Y + barTop + below) };
    }

    float GetScaleFactor(float time, float fraction) => time < SettlingTime ? maxScale * float.Lerp(initialScale, 1, time / SettlingTime)
        : fraction < FadeStart ? maxScale : float.Lerp(maxScale, FinalScale, (fraction - FadeStart) / (1 - FadeStart));
}
