namespace Kelto.Editors.Rigs;

/// <summary>Holds on a model that is worked on how it reaches its target. By itself it is that of a foe with ways of its own.</summary>
public class BaseParameter : Component
{
    /// <summary>What new ones begin with.</summary>
    public static BattleRouteConfig RouteConfig => ConfigTools.BattleRouteConfig;

    public virtual void InitBattleConfigData()
    {
    }
}
