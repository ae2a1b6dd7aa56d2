namespace Kelto.BattleScene;

// This part of the class places the two buttons with which the player confirms or cancels an ultimate.
public sealed partial class FunctionUI
{
    /// <summary>Height of the panels at the lower edge of the screen, in canvas units. It includes the speech bubble with the name of the ultimate.</summary>
    const float LowerPanelsHeight = 372;

    /// <summary>Height of the instructions and health bars at the upper edge of the screen, in canvas units.</summary>
    const float UpperPanelsHeight = 230;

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
    /// Places the buttons that confirm and cancel an ultimate near its target. They cover no unit if possible. If there is too little room, they cover units
    /// that the ultimate does not hit, and only then other targets. The buttons only move when it is necessary. Otherwise, they could move away while the
    /// player touches them.
    /// </summary>
    void PlaceUltimateButtons(Character target)
    {
        var (check, cancel) = (UltimateCheckButton.Rect, UltimateCancelButton.Rect);
        var (size, canvas) = (check.Size with { Y = check.Size.Y + cancel.Size.Y }, rootUI!.Rect.Rect);
        var room = new Rect(canvas.Min + new Vector2(0, LowerPanelsHeight), canvas.Size - new Vector2(0, LowerPanelsHeight + UpperPanelsHeight));
        var battle = BattleManager.GetInstance()!;
        List<Rect> targetAreas = [.. GetAreas(target)];
        List<Rect> involved = [.. battle.PreviewedTargets.Append(battle.Fight.nowActionCharacter).OfType<Character>().SelectMany(GetAreas), .. targetAreas];
        List<Rect> units = [.. battle.Fight.Characters.StandingList.SelectMany(GetAreas), .. involved];
        var middle = targetAreas[0].Center;
        var area = PlaceAt(buttonOffset ?? Vector2.Zero);
        if (buttonOffset is null || involved.Exists(area.Touches))
        {
            var near = PlaceAt(Vector2.Zero);
            area = Find(units) ?? Find(involved) ?? Find(targetAreas) ?? near;
            buttonOffset = area.Center - middle;

            Rect? Find(List<Rect> taken) => FreeArea.FindNearest(near, taken, room);
        }
        check.AnchoredPosition = area.Center + new Vector2(0, cancel.Size.Y / 2);
        cancel.AnchoredPosition = area.Center - new Vector2(0, check.Size.Y / 2);

        Rect PlaceAt(Vector2 offset) => FreeArea.KeepInside(new Rect(middle + offset - size / 2, size), room);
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
