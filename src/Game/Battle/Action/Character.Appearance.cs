namespace Kelto.BattleScene;

// The way from who she is to what is seen of her. The rules never take it.
public sealed partial class Character
{
    public Appearance Appearance => field ??= new Appearance(this);

    public CharacterModel? model => Appearance.model;
}
