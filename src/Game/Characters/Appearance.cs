namespace Kelto.BattleScene;

/// <summary>
/// Model, effects and sounds of a unit in a battle. The rules of the battle also work without them, for example in tests.
/// The folder <c>Battle/Action</c> adds the animations to this class, and <c>Battle/Hud</c> the health bar and the markers.
/// </summary>
public sealed partial class Appearance
{
    /// <summary>Height of a unit that has no model yet, in world units. It is used to place the health bar.</summary>
    const float DefaultHeight = 2;

    readonly Character unit;

    public Appearance(Character unit)
    {
        this.unit = unit;
        unit.Moved += position => model?.Transform.Position = position;
        unit.Turned += rotation => model?.Transform.Rotation = rotation;
        unit.MovedByTerrain += Carry;
    }

    public CharacterModel? model { get; set; }

    public SceneObject? SceneObject => model?.CharacterGameObject;

    /// <summary>The health bar above the unit. It is destroyed together with the model.</summary>
    public SceneObject? HealthBar { get; set; }

    /// <summary>True while the model exists. A defeated unit keeps its model until its defeat has been shown.</summary>
    public bool HasModel => model?.CharacterGameObject.OrNull() is not null;

    /// <summary>
    /// True if the unit runs past its target during its ultimate. The strike animation of such a unit contains an event with the name "pass".
    /// </summary>
    public bool RunsPastTarget => model?.Animator?.GetMarkerTime("Ultimate02", "pass") is not null;

    /// <summary>Returns the position of the health bar. The bar stays above the unit, even during a somersault.</summary>
    public Vector3 GetHpPosition()
    {
        if (model is null) return unit.Position + Vector3.UnitY * DefaultHeight;
        var (top, feet) = (model.GetEffectPosition(BodyParts.Hp), model.RootTransform.Position);
        return (top + feet + Vector3.UnitY * Vector3.Distance(top, feet)) / 2;
    }

    public Vector3 GetHipPosition() => model?.GetEffectPosition(BodyParts.Hip) ?? unit.Position + Vector3.UnitY * (DefaultHeight / 2);

    void Carry(Vector3 offset, float seconds)
    {
        if (model is not null) Tools.MoveBy(model.Transform, offset, seconds);
    }
}
