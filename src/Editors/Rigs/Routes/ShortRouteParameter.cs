/*
 * Holds short weapon route values on a model; InitBattleConfigData resets them from RouteConfig.
 */
namespace Kelto.Editors.Rigs;

public sealed class ShortRouteParameter : BaseParameter
{
    public ShortWeaponConfig ShortWeaponConfig { get; set; } = new();

    public override void InitBattleConfigData() => ShortWeaponConfig = RecordCopy.Of(RouteConfig.shortWeaponConfig);
}
