namespace Kelto;

/// <summary>Table of player levels: the experience that they need, and what they unlock.</summary>
public class PlayerExpPreset : Preset<PlayerExpPreset>
{
    public int needExp, totalExp, autoWood, autoAnimal, autoMetal, materialLimit;
}
