/*
 * Holds small arms route values on a model; InitBattleConfigData resets them from RouteConfig.
 */
namespace Kelto.Editors.Rigs;

public sealed class SmallRouteParameter : BaseParameter
{
    public SmallArmsConfig SmallArmsConfig { get; set; } = new();

    public override void InitBattleConfigData() => SmallArmsConfig = RecordCopy.Of(RouteConfig.smallArmsConfig);
}
