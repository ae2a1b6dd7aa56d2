namespace Kelto;

public static partial class ConfigTools
{
    /// <summary>Null before it is loaded.</summary>
    public static BattleRouteConfig? BattleRouteConfig { get; private set; }

    /// <summary>Loads it once for the whole run.</summary>
    public static async Task LoadBattleRouteConfig()
        => BattleRouteConfig ??= await AddressableTools.LoadAssetAsync<BattleRouteConfig>("BattleRouteConfig.asset", ReleaseMode.DontRelease) ?? new BattleRouteConfig();
}
