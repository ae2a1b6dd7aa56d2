/*
 * Holds heavy weapon route values on a model; InitBattleConfigData resets them from RouteConfig.
 */
namespace Kelto.Editors.Rigs;

public sealed class HeavyRouteParameter : BaseParameter
{
    public HeavyWeaponConfig HeavyWeaponConfig { get; set; } = new();

    public override void InitBattleConfigData() => HeavyWeaponConfig = RecordCopy.Of(RouteConfig.heavyWeaponConfig);
}
