namespace Kelto.BattleScene;

// What the interface shows of her.
public sealed partial class Appearance
{
    const float UsualHeight = 2, ChangeSeconds = 1;

    /// <summary>Her pictures; null before she has a model.</summary>
    public AssetInfo? AssetInfo { get; set; }

    /// <summary>Her bar overhead, and her place on the line of turns.</summary>
    public HpObject? hpObject { get; set; }

    /// <inheritdoc cref="hpObject"/>
    public ActionSquare? actionSquare { get; set; }

    /// <summary>The mark on the ground round her.</summary>
    public SceneObject? RangeObject { get; set; }

    /// <summary>Whoever has fallen by the rules still stands there until she is seen to fall.</summary>
    public bool IsThere => model?.CharacterGameObject.OrNull() is not null;

    /// <summary>Where her bar hangs: over her, also while she turns a somersault.</summary>
    public Vector3 GetHpPosition()
    {
        if (model is null) return unit.Position + Vector3.UnitY * UsualHeight;
        var (top, feet) = (model.GetEffectPosition(BodyParts.Hp), model.RootTransform.Position);
        return (top + feet + Vector3.UnitY * Vector3.Distance(top, feet)) / 2;
    }

    public Vector3 GetHipPosition() => model?.GetEffectPosition(BodyParts.Hip) ?? unit.Position + Vector3.UnitY * (UsualHeight / 2);

    public bool IsAimedAt => RangeObject.OrNull() is { ActiveSelf: true };

    public void SetCharacterRangeVisible(bool isVisible) => RangeObject.OrNull()?.ActiveSelf = isVisible;

    /// <summary>Lets everything that shows her health and her heart follow, once what has changed them is seen.</summary>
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
