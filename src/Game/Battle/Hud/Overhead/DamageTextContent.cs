using System.Collections;

namespace Kelto.BattleScene;

/// <summary>A number or a mark that hops from somebody who is hit, swells and fades.</summary>
public sealed class DamageTextContent(SceneObject content, DamageTextUI panel, float maxScale)
{
    const float Smallest = 0.8f, g = -9.8f;

    /// <summary>What a number takes above its middle, with the mark round it.</summary>
    const float Room = 70;

    /// <summary>What it takes to each side.</summary>
    const float Side = 66;

    /// <summary>What a number alone takes above its middle, and what it keeps free beside it.</summary>
    const float Height = 36, Gap = 28;

    /// <summary>Right before the camera it would hide the blow.</summary>
    const float Largest = 2.2f;

    // Shares of the time in which it flies.
    const float Swollen = 0.2f, Fading = 0.5f;

    readonly Group group = content.GetOrAdd<Group>();

    public void Hide() => content.ActiveSelf = false;

    /// <param name="size">Beside the usual one.</param>
    /// <param name="offset">How far it flies along the world's first axis, away from where she looks.</param>
    /// <param name="giveWay">Gets what it would take of the canvas at first, and tells how far it has to fly beside that.</param>
    public IEnumerator Perform(Character character, float delay, Vector2 offset, float duration, float size = 1, Func<Rect, Vector2>? giveWay = null)
    {
        yield return Wait.Seconds(delay);
        var forward = character.model?.CharacterGameObject.OrNull()?.Transform.Forward ?? character.Forward;
        var speed = new Vector3(-forward.X * offset.X / duration, -g / 2 * duration - forward.Y * offset.Y / duration, 0);
        var (from, way) = (character.Appearance.GetHpPosition(), Vector3.Zero);
        var (bar, number) = (character.Appearance.hpObject, content.Get<Figures>());
        var isRight = panel.PlaceOf(from + speed with { Y = 0 }).X >= panel.PlaceOf(from).X;
        if (IsTaken(isRight) && !IsTaken(!isRight)) isRight = !isRight;
        Vector2? aside = null;
        content.ActiveSelf = true;
        for (var time = 0f; time < duration; time += Clock.Delta)
        {
            way += (speed + Vector3.UnitY * (g * time)) * Clock.Delta;
            // Whoever is thrown takes it along.
            if (!character.IsDead) from = character.Appearance.GetHpPosition();
            var place = from + way;
            var share = time / duration;
            var full = MathF.Min(DamageTextUI.SizeAt(place) * size, Largest);
            var scale = full * SwellingAt(share);
            var at = panel.PlaceOf(place, Room * scale);
            // It rises beside her bar, which shows what she has left.
            if (bar is { IsDestroyed: false }) at.X = panel.KeepInside(isRight ? Math.Max(at.X, bar.Area.Max.X + Side * scale) : Math.Min(at.X, bar.Area.Min.X - Side * scale), Side * scale);
            at.Y = MathF.Min(at.Y, Core.GetUI<FunctionUI>()!.Ceiling(at.X, Side * scale) - Room * scale);
            // Two numbers that touch would be read as one, and the camera may still bring them together.
            var half = (number is null ? new Vector2(Side, Room) : new Vector2(MathF.Max(Side, number.WishedWidth / 2) + Gap, Height)) * (full * maxScale);
            // While one sees two faces it is not drawn, and afterwards it is elsewhere.
            if (aside is null && Core.GetSystem<BattleCameraSystem>() is not { IsClose: true }) aside = giveWay?.Invoke(new Rect(at - half, half * 2)) ?? Vector2.Zero;
            content.Rect.AnchoredPosition = at + (aside ?? Vector2.Zero);
            content.Transform.LocalScale = new Vector3(scale, scale, 1);
            group.Alpha = aside is null ? 0 : Math.Min(1, (1 - share) / (1 - Fading));
            yield return null;
        }
        Hide();

        // Beside the bar of somebody else it would be hers.
        bool IsTaken(bool onRight) => bar is { IsDestroyed: false, Area: var own } && character.Fight.Characters.AliveList.Exists(other => other != character
            && other.Appearance.hpObject is { IsDestroyed: false, Object.ActiveSelf: true, Area: var area }
            && HpUI.Overlap(new Rect(own.Min + new Vector2(onRight ? own.Width : -own.Width, 0), own.Size + new Vector2(0, Room * 2)), area));
    }

    float SwellingAt(float share) => share < Swollen ? float.Lerp(Smallest, maxScale, share / Swollen)
        : share < Fading ? maxScale : float.Lerp(maxScale, Smallest, (share - Fading) / (1 - Fading));
}
