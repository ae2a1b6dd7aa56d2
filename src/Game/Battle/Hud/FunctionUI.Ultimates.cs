namespace Kelto.BattleScene;

// The buttons that confirm or cancel an ultimate.
public sealed partial class FunctionUI
{
    /// <summary>Distance between two positions that are checked for the buttons, in canvas units.</summary>
    const float ButtonStep = 66;

    /// <summary>Height of the panels at the lower edge, in canvas units.</summary>
    const float LowerPanels = 320;

    /// <summary>Height of the instructions and gauges at the upper edge, in canvas units.</summary>
    const float UpperPanels = 230;

    Button UltimateCheckButton = null!, UltimateCancelButton = null!;
    SceneObject ultimateCancelObject = null!;

    /// <summary>Position of the buttons, measured from the middle of the target; null before the first search.</summary>
    Vector2? checkSide;

    public void SetUltimateCheckButtonActive(bool isActive)
    {
        UltimateCheckButton.Object.ActiveSelf = UltimateCancelButton.Object.ActiveSelf = isActive;
        checkSide = null;
    }

    public bool GetUltimateCheckButtonActive() => UltimateCheckButton.Object.ActiveInHierarchy;

    /// <summary>
    /// Places both buttons near the target. They cover no unit that the ultimate hits, and as few others as possible.
    /// They stay at their position as long as it is free, so that they do not move away while the player touches them.
    /// </summary>
    void PlaceUltimateButtons(Character target)
    {
        var (check, cancel) = (UltimateCheckButton.Rect, UltimateCancelButton.Rect);
        var room = check.Size with { Y = check.Size.Y + cancel.Size.Y };
        var half = (rootUI!.Rect.Size - room) / 2;
        var (low, high) = (new Vector2(0, LowerPanels) - half, half - new Vector2(0, UpperPanels));
        var battle = BattleManager.GetInstance()!;
        List<Rect> people = [.. battle.PreviewedTargets.Append(target).Append(battle.Fight.nowActionCharacter).OfType<Character>().Distinct().SelectMany(AreasOf)];
        List<Rect> everybody = [.. battle.Fight.Characters.StandingList.SelectMany(AreasOf)];
        var near = AreasOf(target).First().Center;
        if (checkSide is not { } side || !IsFree(PlaceAt(side)))
        {
            checkSide = side = (from x in Enumerable.Range(-8, 17)
                from y in Enumerable.Range(-6, 13)
                let aside = new Vector2(x, y) * ButtonStep
                let area = new Rect(PlaceAt(aside) - room / 2, room)
                where !people.Exists(area.Touches)
                orderby everybody.Count(area.Touches), Vector2.DistanceSquared(area.Center, near)
                select aside).FirstOrDefault();
        }
        check.AnchoredPosition = PlaceAt(side) + new Vector2(0, cancel.Size.Y / 2);
        cancel.AnchoredPosition = PlaceAt(side) - new Vector2(0, check.Size.Y / 2);

        Vector2 PlaceAt(Vector2 aside) => Vector2.Clamp(near + aside, low, high);
        bool IsFree(Vector2 place) => !people.Exists(person => person.Touches(new Rect(place - room / 2, room)));
    }

    /// <summary>Returns the areas of a unit on the canvas: the body with the ring at its feet, and the health bar.</summary>
    IEnumerable<Rect> AreasOf(Character unit)
    {
        var (feet, head) = (PlaceOf(unit.Position), PlaceOf(unit.Position + Vector3.UnitY * unit.ColliderHeight));
        var breadth = MathF.Abs(PlaceOf(unit.Position + Eye.Transform.Right * unit.ColliderRadius).X - feet.X);
        yield return new Rect(feet - new Vector2(breadth), new Vector2(2 * breadth, breadth + head.Y - feet.Y));
        if (unit.Appearance.hpObject.OrNull() is { } bar) yield return bar.Area;
    }

    public void SetActiveUltimateCancelText(bool isActive) => ultimateCancelObject.ActiveSelf = isActive;

    static string DescribeUltimate(BattleManager battle)
    {
        var (skill, target) = (battle.Fight.nowActionCharacter?.UltimateSkill?.Name, battle.Fight.LastClickTarget?.Name);
        return battle.PreviewedTargets.Count > 1 ? $"對{target}等 {battle.PreviewedTargets.Count} 人施展{skill}？" : $"對{target}施展{skill}？";
    }

    void Confirm()
    {
        Core.GetUI<ElementsUI>()?.Hide(false);
        Core.GetUI<ActionLineUI>()?.CloseSkillTalk_Scale();
        BattleManager.GetInstance()!.ConfirmAttack();
    }
}
