namespace Kelto.BattleScene;

/// <summary>Connects the model of a unit with the unit, so that a tap on the model selects it.</summary>
public sealed class CharacterOnClick : Component
{
    public Character? character { get; set; }
}
