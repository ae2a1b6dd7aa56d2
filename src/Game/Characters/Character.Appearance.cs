namespace Kelto.BattleScene;

// This part of the class connects a unit to its model, effects and sounds. The rules of the battle do not use it.
public sealed partial class Character
{
    public Appearance Appearance => field ??= new Appearance(this);

    public CharacterModel? model => Appearance.model;
}
