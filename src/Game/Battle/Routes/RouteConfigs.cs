namespace Kelto;

public static class RouteConfigs
{
    static BattleRouteConfig? config;

    static RouteConfigs() => Loop.Restarted += static () => config = null;

    extension(ConfigTools)
    {
        /// <summary>Null before it is loaded.</summary>
        public static BattleRouteConfig? BattleRouteConfig => config;

        /// <summary>Loads it once for the whole run.</summary>
        public static async Task LoadBattleRouteConfig()
            => config ??= await AddressableTools.LoadAssetAsync<BattleRouteConfig>("BattleRouteConfig.asset", ReleaseMode.DontRelease) ?? new BattleRouteConfig();
    }
}
