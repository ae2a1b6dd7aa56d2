namespace Kelto.BattleScene;

/// <summary>As with a short weapon.</summary>
public sealed class HeavyWeaponRT(Character character, HeavyWeaponConfig config) : ShortWeaponRT(character, config, config.closeRangeConfig)
{
    protected override string TooManyTargets => "重兵器點擊超過一隻";
}
