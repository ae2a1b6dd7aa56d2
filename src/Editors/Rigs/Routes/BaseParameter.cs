namespace Kelto.Editors.Rigs;

/// <summary>
/// Contains the route values of a model while an author edits it. The subclasses are for the weapon types; bosses use this class, because they have no such
/// values.
/// </summary>
public class BaseParameter : Component
{
    /// <summary>Initial values for new models.</summary>
    public static BattleRouteConfig RouteConfig => ConfigTools.BattleRouteConfig;

    public virtual void InitBattleConfigData()
    {
    }
}
