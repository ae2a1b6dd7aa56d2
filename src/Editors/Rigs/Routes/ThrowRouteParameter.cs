/*
 * Holds throw weapon route values on a model; InitBattleConfigData resets them from RouteConfig.
 */
namespace Kelto.Editors.Rigs;

public sealed class ThrowRouteParameter : BaseParameter
{
    public ThrowWeaponConfig ThrowWeaponConfig { get; set; } = new();

    public override void InitBattleConfigData() => ThrowWeaponConfig = RecordCopy.Of(RouteConfig.throwWeaponConfig);
}
