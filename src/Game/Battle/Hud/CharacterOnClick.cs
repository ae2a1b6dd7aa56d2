namespace Kelto.BattleScene;

/// <summary>Tells whom the player has tapped.</summary>
public sealed class CharacterOnClick : Component
{
    public Character? character { get; set; }
}
