namespace Kelto.BattleScene;

/// <summary>Paths of a unit with a heavy weapon. They are calculated like those of a short weapon.</summary>
public sealed class HeavyWeaponRT(Character character, HeavyWeaponConfig config) : ShortWeaponRT(character, config, config.closeRangeConfig)
{
    protected override string TooManyTargets => "重兵器點擊超過一隻";
}
