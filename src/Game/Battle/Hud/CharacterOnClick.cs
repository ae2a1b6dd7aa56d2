namespace Kelto.BattleScene;

/// <summary>Stores the unit to which a model belongs, so that a tap on the model selects the unit.</summary>
public sealed class CharacterOnClick : Component
{
    public Character? character { get; set; }
}
