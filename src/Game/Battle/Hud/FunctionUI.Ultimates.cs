namespace Kelto.BattleScene;

// This part of the class places the two buttons with which the player confirms or cancels an ultimate.
public sealed partial class FunctionUI
{
    /// <summary>
    /// The buttons that confirm or cancel an ultimate are placed near its target. To find a free position, the code tries a grid of positions with this
    /// distance, in canvas units.
    /// </summary>
    const float ButtonStep = 66;

    /// <summary>Height of the panels at the lower edge of the screen, in canvas units. It includes the speech bubble with the name of the ultimate.</summary>
    const float LowerPanels = 372;

    /// <summary>Height of the instructions and health bars at the upper edge of the screen, in canvas units.</summary>
    const float UpperPanels = 230;

    Button UltimateCheckButton = null!, UltimateCancelButton = null!;
    SceneObject ultimateCancelObject = null!;

    /// <summary>
    /// Position of the buttons that confirm and cancel the ultimate, measured from the middle of the target, in canvas units. Null before a position was found.
    /// </summary>
    Vector2? buttonOffset;

    public void SetUltimateCheckButtonActive(bool isActive)
    {
        UltimateCheckButton.Object.ActiveSelf = UltimateCancelButton.Object.ActiveSelf = isActive;
        buttonOffset = null;
    }

    public bool GetUltimateCheckButtonActive() => UltimateCheckButton.Object.ActiveInHierarchy;

    /// <summary>
    /// Places the buttons that confirm and cancel an ultimate near its target. They cover no unit that the ultimate hits, and as few other units as possible.
    /// The buttons only move when it is necessary. Otherwise, they could move away while the player touches them.
    /// </summary>
    void PlaceUltimateButtons(Character target)
    {
        var (check, cancel) = (UltimateCheckButton.Rect, UltimateCancelButton.Rect);
        var room = check.Size with { Y = check.Size.Y + cancel.Size.Y };
        var half = (rootUI!.Rect.Size - room) / 2;
        var (low, high) = (new Vector2(0, LowerPanels) - half, half - new Vector2(0, UpperPanels));
        var battle = BattleManager.GetInstance()!;
        List<Rect> unitAreas = [.. battle.PreviewedTargets.Append(target).Append(battle.Fight.nowActionCharacter).OfType<Character>().Distinct().SelectMany(GetAreas)];
        List<Rect> units = [.. battle.Fight.Characters.StandingList.SelectMany(GetAreas)];
        var near = GetAreas(target).First().Center;
        if (buttonOffset is not { } side || !IsFree(PlaceAt(side)))
        {
            buttonOffset = side = (from x in Enumerable.Range(-8, 17)
                from y in Enumerable.Range(-6, 13)
                let aside = new Vector2(x, y) * ButtonStep
                let area = new Rect(PlaceAt(aside) - room / 2, room)
                where !unitAreas.Exists(area.Touches)
                orderby units.Count(area.Touches), Vector2.DistanceSquared(area.Center, near)
                select aside).FirstOrDefault();
        }
        check.AnchoredPosition = PlaceAt(side) + new Vector2(0, cancel.Size.Y / 2);
        cancel.AnchoredPosition = PlaceAt(side) - new Vector2(0, check.Size.Y / 2);

        Vector2 PlaceAt(Vector2 aside) => Vector2.Clamp(near + aside, low, high);
        bool IsFree(Vector2 position) => !unitAreas.Exists(unitArea => unitArea.Touches(new Rect(position - room / 2, room)));
    }

    /// <summary>Returns the two areas on the canvas that a unit needs: one for the body with the ring at its feet, and one for the health bar.</summary>
    IEnumerable<Rect> GetAreas(Character unit)
    {
        var (feet, head) = (ToCanvas(unit.Position), ToCanvas(unit.Position + Vector3.UnitY * unit.ColliderHeight));
        var width = MathF.Abs(ToCanvas(unit.Position + ViewCamera.Transform.Right * unit.ColliderRadius).X - feet.X);
        yield return new Rect(feet - new Vector2(width), new Vector2(2 * width, width + head.Y - feet.Y));
        if (unit.Appearance.hpObject.OrNull() is { } bar) yield return bar.Area;
    }

    public void SetActiveUltimateCancelText(bool isActive) => ultimateCancelObject.ActiveSelf = isActive;

    static string DescribeUltimate(BattleManager battle)
    {
        var (skill, target) = (battle.Fight.nowActionCharacter?.UltimateSkill?.Name, battle.Fight.LastClickTarget?.Name);
        return battle.PreviewedTargets.Count > 1 ? $"對{target}等 {battle.PreviewedTargets.Count} 個對象施展{skill}？" : $"對{target}施展{skill}？";
    }

    void Confirm()
    {
        Core.GetUI<ElementsUI>()?.Hide(false);
        Core.GetUI<ActionLineUI>()?.CloseSkillTalk_Scale();
        BattleManager.GetInstance()!.ConfirmAttack();
    }
}
