namespace Kelto.BattleScene;

// How the player confirms whom an ultimate is meant for.
public sealed partial class FunctionUI
{
    /// <summary>How far apart the places are that the button may take which lets an ultimate loose.</summary>
    const float ButtonStep = 66;

    /// <summary>How much of the canvas panels and tips take at its lower and upper edges.</summary>
    const float LowerPanels = 320, UpperPanels = 230;

    Button UltimateCheckButton = null!, UltimateCancelButton = null!;
    SceneObject ultimateCancelObject = null!;

    /// <summary>Where the button that lets an ultimate loose stands, from the middle of its target; null until it has found a place.</summary>
    Vector2? checkSide;

    public void SetUltimateCheckButtonActive(bool isActive)
    {
        UltimateCheckButton.Object.ActiveSelf = UltimateCancelButton.Object.ActiveSelf = isActive;
        checkSide = null;
    }

    public bool GetUltimateCheckButtonActive() => UltimateCheckButton.Object.ActiveInHierarchy;

    /// <summary>
    /// Both buttons as near to the target as they can be without lying on anybody whom the ultimate is about, and on as few others as possible. They stay on
    /// their side as long as that is free, so that they never leap away from a finger.
    /// </summary>
    void PlaceUltimateButtons(Character target)
    {
        var (check, cancel) = (UltimateCheckButton.Rect, UltimateCancelButton.Rect);
        var room = check.Size with { Y = check.Size.Y + cancel.Size.Y };
        var half = (rootUI!.Rect.Size - room) / 2;
        var (low, high) = (new Vector2(0, LowerPanels) - half, half - new Vector2(0, UpperPanels));
        var battle = BattleManager.GetInstance()!;
        List<Rect> people = [.. battle.Victims.Append(target).Append(battle.Fight.nowActionCharacter).OfType<Character>().Distinct().SelectMany(AreasOf)];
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

    /// <summary>The part of the canvas that somebody takes, from the mark under her feet to the bar over her head, and then the bar itself.</summary>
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
        return battle.Victims.Count > 1 ? $"對{target}等 {battle.Victims.Count} 人施展{skill}？" : $"對{target}施展{skill}？";
    }

    void Confirm()
    {
        Core.GetUI<ElementsUI>()?.Hide(false);
        Core.GetUI<ActionLineUI>()?.CloseSkillTalk_Scale();
        BattleManager.GetInstance()!.ConfirmAttack();
    }
}
