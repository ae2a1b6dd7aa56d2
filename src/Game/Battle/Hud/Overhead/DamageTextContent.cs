using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the damage of a hit: a number, or a mark such as "critical" beside it, that flies up from the target and fades out.</summary>
/// <param name="maxScale">Scale of the number after it has appeared, as a factor.</param>
/// <param name="number">For a mark, the number to which it belongs. Null if this object is itself a number.</param>
public sealed class DamageTextContent(SceneObject content, DamageTextUI panel, float maxScale, DamageTextContent? number = null)
{
    const float FinalScale = 0.8f, InitialScale = 1.4f, g = -9.8f;

    /// <summary>
    /// Free space around a damage number that has marks such as "critical", in canvas units at scale 1. It is measured from the middle of the number:
    /// <c>MarkedHeight</c> up and down, <c>MarkedWidth</c> to the left and right.
    /// </summary>
    const float MarkedHeight = 70, MarkedWidth = 66;

    /// <summary>
    /// Minimum space between the health bar and the panels above it, in canvas units. If there is less, the damage number is shown beside the health bar.
    /// </summary>
    const float MinSpaceAbove = 48;

    /// <summary>
    /// Free space around a damage number without marks, in canvas units at scale 1: <c>Height</c> above and below the middle of the number, <c>Gap</c> to the
    /// left and right of its digits.
    /// </summary>
    const float Height = 36, Gap = 28;

    /// <summary>The number starts this far below the health bar, in world units, so that it seems to come out of the target's body.</summary>
    const float StartOffset = 0.8f;

    /// <summary>
    /// Maximum scale of a number near the camera, as a factor. A larger number would hide the hit. Only the number of an ultimate can be larger.
    /// </summary>
    const float MaxScale = 2f;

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
    /// Area of the target's health bar on the canvas, measured from the position above the target's head, in canvas units. It keeps its last value while the
    /// bar is hidden.
    /// </summary>
    Rect barArea;

    Action? show;

    /// <summary>Position of the number on the canvas in this frame. <see cref="Rise"/> then moves it up if it would cover an earlier number.</summary>
    Vector2 position;

    /// <summary>Distance by which the number has moved up to avoid earlier numbers, in canvas units.</summary>
    float lift;

    /// <summary>Minimum distance between the middle of the number and the edges of the canvas, in canvas units.</summary>
    Vector2 margin;

    /// <summary>The damage number to which this mark belongs. If this object is itself a number, returns this object.</summary>
    public DamageTextContent Number => number ?? this;

    /// <summary>Area that the number needs on the canvas, before it moves up to avoid earlier numbers. Empty for marks such as "critical".</summary>
    public Rect Area { get; private set; }

    /// <summary>
    /// Time since the last frame, in seconds, multiplied by the battle speed that the player has selected. The numbers do not slow down in slow motion.
    /// </summary>
    static float DeltaTime => Clock.UnscaledDelta * GameTime.CurrentTimeScaleRecord;

    public void Hide() => content.ActiveSelf = false;

    /// <summary>Updates the number's position, size and opacity on the screen, because the camera may have moved since the last frame.</summary>
    public void Update() => show?.Invoke();

    /// <summary>
    /// Sets how far the number moves up to avoid earlier numbers, in canvas units. The number moves up at once, but down slowly, so that it does not jump when
    /// an earlier number disappears.
    /// </summary>
    public void SetLift(float wanted)
    {
        const float pace = 3;
        lift = MathF.Max(wanted, float.Lerp(lift, wanted, 1 - MathF.Exp(-pace * DeltaTime)));
    }

    /// <summary>Moves the number up so that it does not cover earlier numbers. Marks such as "critical" move together with their number.</summary>
    public void Rise() => content.Rect.AnchoredPosition = panel.KeepInside(position + Vector2.UnitY * Number.lift, margin);

    /// <summary>Plays the animation of the number. The routine ends when the number has disappeared.</summary>
    /// <param name="delay">Time before the number appears, in seconds.</param>
    /// <param name="offset">
    /// Distance that the number flies sideways, in world units. <c>X</c> is measured along the X axis of the world, toward the target's back.
    /// </param>
    /// <param name="duration">Duration of the animation, in seconds.</param>
    /// <param name="size">Scale of this number, as a factor.</param>
    /// <param name="below">Space for marks below the middle of the number at scale 1, in canvas units.</param>
    /// <param name="findOffset">
    /// Receives the area that the number needs on the canvas, and true during a close-up. Returns how far the number must move so that it covers no other
    /// number.
    /// </param>
    public IEnumerator Perform(Character character, float delay, Vector2 offset, float duration, float size, float below, Func<Rect, bool, Vector2> findOffset)
    {
        for (; delay > 0; delay -= DeltaTime) yield return null;
        var forward = character.model?.CharacterGameObject.OrNull()?.Transform.Forward ?? character.Forward;
        var speed = new Vector3(-forward.X * offset.X / duration, -g / 2 * duration - forward.Y * offset.Y / duration, 0);
        var (from, movement) = (character.Appearance.GetHpPosition(), Vector3.Zero);
        var (figures, isUltimate) = (content.Get<Figures>(), character.Fight.nowActionCharacter is { IsUseUlt: true });
        content.ActiveSelf = true;
        var time = 0f;
        show = Show;
        for (; time < duration; time += DeltaTime) yield return null;
        show = null;
        Hide();

        void Show()
        {
            var cameraSystem = Core.GetSystem<BattleCameraSystem>();
            var (isClose, isAlone) = (cameraSystem is { IsCloseUp: true }, cameraSystem is { SingleUnit: not null });
            // Some numbers must wait until the close-up is over. A close-up of a normal attack shows only the numbers of the units in that attack. During an
            // ultimate, a close-up of two units shows no numbers.
            if (isClose && (isUltimate ? !isAlone : !character.Fight.Rules.roundAction.attackActions.Exists(action => action.underer == character || action.attacker == character)))
            {
                (group.Alpha, time) = (0, 0);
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
            else if (!isUltimate) movement += (speed + Vector3.UnitY * (g * time)) * DeltaTime;
            // The target may move during the animation, for example in a knockback. The number follows it.
            if (character.Appearance.HasModel) from = character.Appearance.GetHpPosition();
            var worldPosition = from + movement;
            var fraction = time / duration;
            var normalScale = MathF.Min((isClose ? CloseUpScale : DamageTextUI.GetScale(worldPosition)) * size, MathF.Max(MaxScale, size));
            var (scale, fullScale) = (normalScale * GetScaleFactor(time, fraction), normalScale * maxScale);
            var at = GetPositionAbove(from, forward, worldPosition, fullScale, below * fullScale, character.Appearance.hpObject);
            // In a close-up, a number has a fixed position on the screen. During an ultimate, it follows its target instead, because the target moves across
            // the whole screen.
            if (isClose && !isUltimate) at = isAlone ? singlePosition : pairPosition;
            // Reserve free space around the number. Two numbers that touch would look like one.
            var half = (figures is null ? new Vector2(MarkedWidth, MarkedHeight) : new Vector2(MathF.Max(MarkedWidth, figures.PreferredWidth / 2) + Gap, Height)) * fullScale;
            at = panel.KeepInside(at + findOffset(new Rect(at - half, half * 2), isClose), half);
            if (figures is not null) Area = new Rect(at - half, half * 2);
            // Use the same space to the upper edge of the screen for a number and its marks. Otherwise, the edge would stop them at different heights, and they
            // would no longer be side by side.
            (position, margin) = (at, half with { Y = MarkedHeight * fullScale });
            content.Transform.LocalScale = new Vector3(scale, scale, 1);
            group.Alpha = Math.Min(1, (1 - fraction) / (1 - FadeStart));
        }
    }

    /// <summary>
    /// Returns the position of the number on the canvas. Normally, the number is above the health bar, so that the remaining health stays visible. If there is
    /// little space above the health bar, the number moves beside it: to the side of the target's back, or to the other side if it would leave the screen
    /// there.
    /// </summary>
    Vector2 GetPositionAbove(Vector3 from, Vector3 forward, Vector3 worldPosition, float size, float below, HpObject? bar)
    {
        var at = panel.ToCanvas(worldPosition - Vector3.UnitY * StartOffset);
        at.X = panel.KeepInside(at.X, MarkedWidth * size);
        var highest = Core.GetUI<FunctionUI>()!.GetTopLimit(at.X, MarkedWidth * size) - MarkedHeight * size;
        var head = panel.ToCanvas(from);
        if (bar is { IsDestroyed: false, Object.ActiveSelf: true, Area: var area }) barArea = area with { Min = area.Min - head };
        var lowest = head.Y + barArea.Max.Y + below;
        var (left, right) = (head.X + barArea.Min.X - MarkedWidth * size, head.X + barArea.Max.X + MarkedWidth * size);
        var (behind, before) = panel.ToCanvas(from - forward).X < head.X ? (left, right) : (right, left);
        var beside = panel.KeepInside(behind, MarkedWidth * size) == behind ? behind : before;
        at.X = float.Lerp(at.X, beside, Math.Clamp(1 - (highest - lowest) / MinSpaceAbove, 0, 1));
        return new Vector2(panel.KeepInside(at.X, MarkedWidth * size), MathF.Min(MathF.Max(at.Y, lowest), highest));
    }

    float GetScaleFactor(float time, float fraction) => time < SettlingTime ? maxScale * float.Lerp(initialScale, 1, time / SettlingTime)
        : fraction < FadeStart ? maxScale : float.Lerp(maxScale, FinalScale, (fraction - FadeStart) / (1 - FadeStart));
}
