using System.Collections;

namespace Kelto.BattleScene;

/// <summary>A number or a mark that hops from somebody who is hit, stamped large, and fades.</summary>
/// <param name="number">The number to which a mark belongs. Null for the number itself.</param>
public sealed class DamageTextContent(SceneObject content, DamageTextUI panel, float maxScale, DamageTextContent? number = null)
{
    const float Smallest = 0.8f, Stamped = 1.4f, g = -9.8f;

    /// <summary>What a number takes above and below its middle with the marks round it, and to each side.</summary>
    const float Room = 70, Side = 66;

    /// <summary>With so much room above her bar to spare it begins to go aside.</summary>
    const float Way = 48;

    /// <summary>What a number alone takes above its middle, and what it keeps free beside it.</summary>
    const float Height = 36, Gap = 28;

    /// <summary>How far below the place of her bar it begins, to come out of her body.</summary>
    const float Shoulders = 0.8f;

    /// <summary>Right before the camera it would hide the blow, unless it is that of an ultimate.</summary>
    const float Largest = 2f;

    /// <summary>Where it stands in a picture of two faces, and of one alone, and how large it is there.</summary>
    static readonly Vector2 betweenFaces = new(0, 260), besideFace = new(480, 240);
    const float AtFaces = 1.5f;

    /// <summary>So soon it has its size.</summary>
    const float SettlingTime = 0.15f;

    /// <summary>Share of the time in which it flies.</summary>
    public const float Fading = 0.5f;

    readonly Group group = content.GetOrAdd<Group>();

    /// <summary>Beside its size, how large it begins. Marks stand still round their number.</summary>
    readonly float stamped = content.Get<Figures>() is null ? 1 : Stamped;

    /// <summary>What her bar took when it was seen last, counted from the place over her head.</summary>
    Rect taken;

    Action? show;

    /// <summary>Position on the canvas in this frame, before it rises over earlier numbers.</summary>
    Vector2 position;

    /// <summary>Distance that it keeps from the edges of the canvas.</summary>
    Vector2 margin;

    /// <summary>The number itself, or the number to which this mark belongs.</summary>
    public DamageTextContent Number => number ?? this;

    /// <summary>Area of a number on the canvas, before it rises over earlier numbers. Empty for marks.</summary>
    public Rect Area { get; private set; }

    /// <summary>It goes on while time all but stands still for a blow.</summary>
    static float Step => Clock.UnscaledDelta * GameTime.CurrentTimeScaleRecord;

    public void Hide() => content.ActiveSelf = false;

    /// <summary>Brings it to where it is seen from the camera's place in this frame.</summary>
    public void Update() => show?.Invoke();

    /// <summary>Moves it up from its position in this frame.</summary>
    public void Rise(float distance) => content.Rect.AnchoredPosition = panel.KeepInside(position + Vector2.UnitY * distance, margin);

    /// <param name="size">Beside the usual one.</param>
    /// <param name="offset">How far it flies along the world's first axis, away from where she looks.</param>
    /// <param name="below">What it takes below its middle.</param>
    /// <param name="giveWay">Gets what it would take of the canvas, and whether that shows faces alone, and tells how far it has to fly beside that.</param>
    public IEnumerator Perform(Character character, float delay, Vector2 offset, float duration, float size, float below, Func<Rect, bool, Vector2> giveWay)
    {
        for (; delay > 0; delay -= Step) yield return null;
        var forward = character.model?.CharacterGameObject.OrNull()?.Transform.Forward ?? character.Forward;
        var speed = new Vector3(-forward.X * offset.X / duration, -g / 2 * duration - forward.Y * offset.Y / duration, 0);
        var (from, way) = (character.Appearance.GetHpPosition(), Vector3.Zero);
        var (figures, isUltimate) = (content.Get<Figures>(), character.Fight.nowActionCharacter is { IsUseUlt: true });
        content.ActiveSelf = true;
        var time = 0f;
        show = Show;
        for (; time < duration; time += Step) yield return null;
        show = null;
        Hide();

        void Show()
        {
            var eyes = Core.GetSystem<BattleCameraSystem>();
            var (isClose, isAlone) = (eyes is { IsClose: true }, eyes is { Portrayed: not null });
            // Between two faces there are no numbers of others whom the blow reaches, and what an ultimate has done to all of them is told once one has seen it.
            if (isClose && (isUltimate ? !isAlone : !character.Fight.Rules.roundAction.attackActions.Exists(action => action.underer == character || action.attacker == character)))
            {
                (group.Alpha, time) = (0, 0);
                return;
            }
            // Whoever has struck an ultimate lands alone.
            if (isUltimate && eyes?.Portrayed is { } portrayed && portrayed != character && portrayed == character.Fight.nowActionCharacter)
            {
                group.Alpha = 0;
                return;
            }
            // It leaves her when one sees the field again.
            if (isClose && !isAlone) time = MathF.Min(time, SettlingTime);
            else if (!isUltimate) way += (speed + Vector3.UnitY * (g * time)) * Step;
            // Whoever is thrown takes it along.
            if (character.Appearance.IsThere) from = character.Appearance.GetHpPosition();
            var place = from + way;
            var share = time / duration;
            var usual = MathF.Min((isClose ? AtFaces : DamageTextUI.SizeAt(place)) * size, MathF.Max(Largest, size));
            var (scale, swollen) = (usual * SwellingAt(time, share), usual * maxScale);
            var at = PlaceOver(from, forward, place, swollen, below * swollen, character.Appearance.hpObject);
            // Whoever an ultimate throws is all over the picture.
            if (isClose && !isUltimate) at = isAlone ? besideFace : betweenFaces;
            // Two numbers that touch would be read as one, and the camera may still bring them together.
            var half = (figures is null ? new Vector2(Side, Room) : new Vector2(MathF.Max(Side, figures.PreferredWidth / 2) + Gap, Height)) * swollen;
            at = panel.KeepInside(at + giveWay(new Rect(at - half, half * 2), isClose), half);
            if (figures is not null) Area = new Rect(at - half, half * 2);
            // Marks and numbers keep the same distance from the upper edge, so that they stay together there.
            (position, margin) = (at, half with { Y = Room * swollen });
            content.Transform.LocalScale = new Vector3(scale, scale, 1);
            group.Alpha = Math.Min(1, (1 - share) / (1 - Fading));
        }
    }

    /// <summary>
    /// It rises from behind her bar, which shows what she has left. The less room there is above that, the farther it goes aside, behind her back if it is
    /// seen whole there, so that it stands beside the bar before that would cover it.
    /// </summary>
    Vector2 PlaceOver(Vector3 from, Vector3 forward, Vector3 place, float size, float below, HpObject? bar)
    {
        var at = panel.PlaceOf(place - Vector3.UnitY * Shoulders);
        at.X = panel.KeepInside(at.X, Side * size);
        var highest = Core.GetUI<FunctionUI>()!.Ceiling(at.X, Side * size) - Room * size;
        var head = panel.PlaceOf(from);
        if (bar is { IsDestroyed: false, Object.ActiveSelf: true, Area: var area }) taken = area with { Min = area.Min - head };
        var lowest = head.Y + taken.Max.Y + below;
        var (left, right) = (head.X + taken.Min.X - Side * size, head.X + taken.Max.X + Side * size);
        var (behind, before) = panel.PlaceOf(from - forward).X < head.X ? (left, right) : (right, left);
        var beside = panel.KeepInside(behind, Side * size) == behind ? behind : before;
        at.X = float.Lerp(at.X, beside, Math.Clamp(1 - (highest - lowest) / Way, 0, 1));
        return new Vector2(panel.KeepInside(at.X, Side * size), MathF.Min(MathF.Max(at.Y, lowest), highest));
    }

    float SwellingAt(float time, float share) => time < SettlingTime ? maxScale * float.Lerp(stamped, 1, time / SettlingTime)
        : share < Fading ? maxScale : float.Lerp(maxScale, Smallest, (share - Fading) / (1 - Fading));
}
