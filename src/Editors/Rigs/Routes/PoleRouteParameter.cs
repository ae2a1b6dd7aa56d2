/*
 * Holds pole weapon route values on a model; InitBattleConfigData resets them from RouteConfig.
 */
namespace Kelto.Editors.Rigs;

public sealed class PoleRouteParameter : BaseParameter
{
    public PoleWeaponConfig PoleWeaponConfig { get; set; } = new();

    public override void InitBattleConfigData() => PoleWeaponConfig = RecordCopy.Of(RouteConfig.poleWeaponConfig);
}
