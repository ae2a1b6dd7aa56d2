namespace Kelto.BattleScene;

// Connects a unit to its model. The game logic never uses this.
public sealed partial class Character
{
    public Appearance Appearance => field ??= new Appearance(this);

    public CharacterModel? model => Appearance.model;
}
