namespace Kelto.BattleScene;

// This part of the class updates the unit's health bar, its square in the turn order, and the marker on the ground around it.
public sealed partial class Appearance
{
    /// <summary>Time in which a health or morale bar moves to its new value, in seconds.</summary>
    const float ChangeSeconds = 1;

    /// <summary>Sprites with the unit's portrait for the panels; null until the unit has a model.</summary>
    public AssetInfo? AssetInfo { get; set; }

    /// <summary>Health bar above the unit; null until the battle has created it.</summary>
    public HpObject? hpObject
    {
        get;
        set => (field, HealthBar) = (value, value.OrNull()?.Object);
    }

    /// <summary>Square with the unit's portrait in the list that shows the turn order; null until the battle has created it.</summary>
    public ActionSquare? actionSquare { get; set; }

    /// <summary>Object that marks the unit on the ground around its feet; null if it could not be loaded.</summary>
    public SceneObject? RangeObject { get; set; }

    public bool IsAimedAt => RangeObject.OrNull() is { ActiveSelf: true };

    public void SetCharacterRangeVisible(bool isVisible) => RangeObject.OrNull()?.ActiveSelf = isVisible;

    /// <summary>
    /// Updates the unit's health and morale in all panels. Call this method when the player sees the reason for the change, for example a hit.
    /// </summary>
    public void ExecuteHpFillAmountUpdate()
    {
        if (!unit.AreVitalsChanged) return;
        unit.AreVitalsChanged = false;
        hpObject.OrNull()?.UpdateHpFillAmount(unit.HpProportion, ChangeSeconds);
        hpObject.OrNull()?.SetUnyong(unit.GetUnyoungValue(), ChangeSeconds);
        Core.GetUI<ActionLineUI>()?.UpdateHpFillAmount(unit);
        Core.GetUI<BossUI>()?.UpdateHpFillAmount(unit);
        Core.GetUI<BossUI>()?.SetUnyong(unit, unit.GetUnyoungValue());
    }

    public void ShockActionSquare() => actionSquare.OrNull()?.Shock();

    public void ActionSquareRise() => actionSquare.OrNull()?.Rise();

    public void ActionSquareDrop() => actionSquare.OrNull()?.Drop();
}
