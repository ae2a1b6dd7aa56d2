namespace Kelto.Editors.Rigs;

/// <summary>
/// Values for the movement of a model to its target, while an author edits them. Each weapon type has a subclass with its own values.
/// This class itself contains none, and is used for bosses.
/// </summary>
public class BaseParameter : Component
{
    /// <summary>Initial values for the movement of new models to their target.</summary>
    public static BattleRouteConfig RouteConfig => ConfigTools.BattleRouteConfig;

    public virtual void InitBattleConfigData()
    {
    }
}
