namespace Kelto;

/// <summary>What each level of the player asks and gives.</summary>
public class PlayerExpPreset : Preset<PlayerExpPreset>
{
    public int needExp, totalExp, autoWood, autoAnimal, autoMetal, materialLimit;
}
