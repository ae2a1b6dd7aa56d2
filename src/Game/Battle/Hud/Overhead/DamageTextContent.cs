using System.Collections;

namespace Kelto.BattleScene;

/// <summary>A damage number, or a mark such as "critical", that flies up from the target and fades out.</summary>
/// <param name="maxScale">Scale of the number after it has appeared, as a factor.</param>
/// <param name="number">The number to which a mark belongs; null for the number itself.</param>
public sealed class DamageTextContent(SceneObject content, DamageTextUI panel, float maxScale, DamageTextContent? number = null)
{
    const float FinalScale = 0.8f, InitialScale = 1.4f, g = -9.8f;

    /// <summary>
    /// Space for a number with its marks at scale 1, in canvas units: <c>MarkedHeight</c> above and below the middle, <c>MarkedWidth</c> to the left and right of it.
    /// </summary>
    const float MarkedHeight = 70, MarkedWidth = 66;

    /// <summary>Minimum free height above the health bar, in canvas units. If there is less, the number moves to the side of the health bar.</summary>
    const float MinSpaceAbove = 48;

    /// <summary>
    /// Space for a number without marks at scale 1, in canvas units: <c>Height</c> above and below the middle, <c>Gap</c> to the left and right of the digits.
    /// </summary>
    const float Height = 36, Gap = 28;

    /// <summary>Distance from the health bar down to the start of the number, in world units. The number seems to come out of the target's body.</summary>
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

    /// <summary>Time in which a new number shrinks from its initial to its normal size, in seconds.</summary>
    const float SettlingTime = 0.15f;

    /// <summary>Time until a number begins to fade out, as a fraction (0 to 1) of its duration.</summary>
    public const float FadeStart = 0.5f;

    readonly Group group = content.GetOrAdd<Group>();

    /// <summary>Scale at the start of the animation, as a multiple of the normal scale. Numbers start larger than normal, marks do not.</summary>
    readonly float initialScale = content.Get<Figures>() is null ? 1 : InitialScale;

    /// <summary>Area of the target's health bar when the bar was last visible, relative to the position above the target's head, in canvas units.</summary>
    Rect barArea;

    Action? show;

    /// <summary>Position on the canvas in this frame, before <see cref="Rise"/> moves the number up.</summary>
    Vector2 position;

    /// <summary>Distance by which the number has moved up to avoid earlier numbers, in canvas units.</summary>
    float lift;

    /// <summary>Minimum distance from the middle of the number to the edges of the canvas, in canvas units.</summary>
    Vector2 margin;

    /// <summary>The number itself, or the number to which this mark belongs.</summary>
    public DamageTextContent Number => number ?? this;

    /// <summary>Area of a number on the canvas, before the number moves up to avoid earlier numbers. Empty for marks.</summary>
    public Rect Area { get; private set; }

    /// <summary>Time since the last frame at the selected battle speed, in seconds. A hit stop does not slow the numbers down.</summary>
    static float DeltaTime => Clock.UnscaledDelta * GameTime.CurrentTimeScaleRecord;

    public void Hide() => content.ActiveSelf = false;

    /// <summary>Updates position, size and opacity for the current view of the camera.</summary>
    public void Update() => show?.Invoke();

    /// <summary>
    /// Sets how far the number moves up, in canvas units. It rises at once, but sinks slowly, so that it does not jump when an earlier number disappears.
    /// </summary>
    public void SetLift(float wanted)
    {
        const float pace = 3;
        lift = MathF.Max(wanted, float.Lerp(lift, wanted, 1 - MathF.Exp(-pace * DeltaTime)));
    }

    /// <summary>Moves the number or mark up from its position in this frame. A mark moves as far as its number.</summary>
    public void Rise() => content.Rect.AnchoredPosition = panel.KeepInside(position + Vector2.UnitY * Number.lift, margin);

    /// <summary>Plays the animation of the number. The routine ends when the number has disappeared.</summary>
    /// <param name="delay">Time before the number appears, in seconds.</param>
    /// <param name="offset">
    /// Distance that the number flies, in world units. <c>X</c> is the distance along the X axis of the world, toward the target's back.
    /// </param>
    /// <param name="duration">Duration of the animation, in seconds.</param>
    /// <param name="size">Scale of this number, as a factor.</param>
    /// <param name="below">Space for marks below the middle of the number at scale 1, in canvas units.</param>
    /// <param name="findOffset">
    /// Receives the area that the number needs on the canvas, and true during a close-up. Returns the offset by which the number must move so that it covers no
    /// other number.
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
            // Delay the number if it does not belong to the close-up. A close-up of an attack shows only the numbers of the units in that attack. For an
            // ultimate, the numbers appear after the close-up of the strike.
            if (isClose && (isUltimate ? !isAlone : !character.Fight.Rules.roundAction.attackActions.Exists(action => action.underer == character || action.attacker == character)))
            {
                (group.Alpha, time) = (0, 0);
                return;
            }
            // After an ultimate, a close-up shows how the attacker lands. Hide the numbers of the targets in it.
            if (isUltimate && cameraSystem?.SingleUnit is { } shownUnit && shownUnit != character && shownUnit == character.Fight.nowActionCharacter)
            {
                group.Alpha = 0;
                return;
            }
            // In a close-up of two units, stop the number after it has appeared. It flies up when the whole battlefield is visible again.
            if (isClose && !isAlone) time = MathF.Min(time, SettlingTime);
            else if (!isUltimate) movement += (speed + Vector3.UnitY * (g * time)) * DeltaTime;
            // The target may move during the animation, for example in a knockback. The number follows it.
            if (character.Appearance.HasModel) from = character.Appearance.GetHpPosition();
            var worldPosition = from + movement;
            var fraction = time / duration;
            var normalScale = MathF.Min((isClose ? CloseUpScale : DamageTextUI.GetScale(worldPosition)) * size, MathF.Max(MaxScale, size));
            var (scale, fullScale) = (normalScale * GetScaleFactor(time, fraction), normalScale * maxScale);
            var at = GetPositionAbove(from, forward, worldPosition, fullScale, below * fullScale, character.Appearance.hpObject);
            // In a close-up, a number has a fixed position. Only the number of an ultimate follows its target, because the target moves across the whole
            // screen.
            if (isClose && !isUltimate) at = isAlone ? singlePosition : pairPosition;
            // Reserve free space around the number. Two numbers that touch would look like one.
            var half = (figures is null ? new Vector2(MarkedWidth, MarkedHeight) : new Vector2(MathF.Max(MarkedWidth, figures.PreferredWidth / 2) + Gap, Height)) * fullScale;
            at = panel.KeepInside(at + findOffset(new Rect(at - half, half * 2), isClose), half);
            if (figures is not null) Area = new Rect(at - half, half * 2);
            // Use the same distance from the upper edge for a number and its marks. Otherwise, they would move apart at the edge.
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
