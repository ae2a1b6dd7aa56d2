using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Shows the five elements in a circle, with arrows to the element that each one beats. Also shows whether the attacker or the target has the advantage.
/// </summary>
public sealed class ElementsUI : BattlePanel
{
    const float arrowYMovement = 10, SwaySeconds = 1;

    /// <summary>
    /// Position of the icon that shows which element beats the other, measured from the lower left corner of the target's health bar, in canvas units.
    /// </summary>
    static readonly Vector2 advantagePosition = new(-24, 12);

    readonly Dictionary<FiveElements, RectTransform> elementIcons = [];
    RectTransform Sabrel = null!, Monster = null!, Both = null!, conflictGroup = null!;
    SceneObject BgBlue = null!, BgRed = null!, BgWhite = null!, conflictCounterImage = null!, conflictCounteredImage = null!;
    Routine? swayRoutine;

    public override async Task Initialize(SceneObject setRootUI)
    {
        await base.Initialize(setRootUI);
        var wheel = rootUI!.Child("Rect")!;
        foreach (var element in Enum.GetValues<FiveElements>())
            if (element != FiveElements.Null) elementIcons[element] = wheel.Child($"{element}".ToLowerInvariant())!.Rect;
        (Sabrel, Monster, Both) = (wheel.Child("circle/green")!.Rect, wheel.Child("circle/red")!.Rect, wheel.Child("circle/half")!.Rect);
        (BgBlue, BgRed, BgWhite) = (wheel.Child("background/blue")!, wheel.Child("background/red")!, wheel.Child("background/white")!);
        AddArrows(wheel.Child("arrow/red")!);
        conflictGroup = rootUI.Child("ConflictStatus")!.Rect;
        (conflictCounterImage, conflictCounteredImage) = (conflictGroup.Object.Child("Counter")!, conflictGroup.Object.Child("Countered")!);
        Hide(false);
        ResetElementConflictArrow();
    }

    /// <summary>Marks the elements of the attacker and of its target in the circle of elements.</summary>
    /// <param name="charTarget">The target; null before the player has selected one.</param>
    public void ShowElement(Character charAttack, Character? charTarget)
    {
        var (own, other) = (charAttack.FiveElements, charTarget?.FiveElements ?? FiveElements.Null);
        var isShared = own == other && own != FiveElements.Null;
        Mark(Both, isShared ? own : FiveElements.Null);
        Mark(Sabrel, isShared ? FiveElements.Null : own);
        Mark(Monster, isShared ? FiveElements.Null : other);
        var relation = Tools.IsFiveElementCounter(own, other);
        BgBlue.ActiveSelf = relation == FiveElementConflict.IsCountered;
        BgRed.ActiveSelf = relation == FiveElementConflict.Counter;
        BgWhite.ActiveSelf = relation == FiveElementConflict.None;
    }

    /// <summary>
    /// Shows an icon beside an enemy if its element beats the attacker's element, or if the attacker's element beats that of the enemy. Otherwise, hides the
    /// icon.
    /// </summary>
    public void SetFiveElementConflictArrow(Character charAttack, Character charTarget)
    {
        ResetElementConflictArrow();
        var relation = Tools.IsFiveElementCounter(charAttack.FiveElements, charTarget.FiveElements);
        if (charTarget.Faction != Faction.Monster || relation == FiveElementConflict.None) return;
        conflictCounterImage.ActiveSelf = relation == FiveElementConflict.Counter;
        conflictCounteredImage.ActiveSelf = relation == FiveElementConflict.IsCountered;
        swayRoutine = Start(Sway(charTarget));
    }

    public void ResetElementConflictArrow()
    {
        swayRoutine?.Stop();
        conflictCounterImage.ActiveSelf = conflictCounteredImage.ActiveSelf = false;
    }

    IEnumerator Sway(Character target)
    {
        for (var time = 0f; !target.IsDead; time += Clock.Delta)
        {
            var fraction = time / SwaySeconds % 2;
            var position = target.Appearance.hpObject.OrNull()?.Area.Min + advantagePosition ?? ToCanvas(target.Appearance.GetHpPosition());
            conflictGroup.AnchoredPosition = position + new Vector2(0, arrowYMovement * (Ease.InOutSine.At(fraction > 1 ? 2 - fraction : fraction) - 0.5f));
            yield return null;
        }
        ResetElementConflictArrow();
    }

    void Mark(RectTransform mark, FiveElements element)
    {
        mark.Object.ActiveSelf = element != FiveElements.Null;
        if (element != FiveElements.Null) mark.Position = elementIcons[element].Position;
    }

    /// <summary>Draws an arrow from each of the five elements to the element that it beats.</summary>
    void AddArrows(SceneObject template)
    {
        foreach (var (element, position) in elementIcons)
        {
            var (from, to) = (position.Position, elementIcons[element == FiveElements.Fire ? FiveElements.Metal : element + 1].Position);
            var arrow = template.Copy(template.Parent);
            arrow.Name = $"elementRedArrow_{element}";
            arrow.Transform.Position = (from + to) / 2;
            arrow.Transform.LocalRotation = Angles.RotationBetween(Vector3.UnitY, to - from);
            arrow.ActiveSelf = true;
        }
        template.ActiveSelf = false;
    }
}
