namespace Kelto;

public static class RouteConfigs
{
    static BattleRouteConfig? config;

    static RouteConfigs() => Loop.Restarted += static () => config = null;

    extension(ConfigTools)
    {
        /// <summary>There only after it was loaded.</summary>
        public static BattleRouteConfig BattleRouteConfig => config ?? throw new InvalidOperationException("BattleRouteConfig has not been loaded.");

        public static async Task LoadBattleRouteConfig()
            => config = await AddressableTools.LoadAssetAsync<BattleRouteConfig>("BattleRouteConfig.asset", ReleaseMode.DontRelease)
                ?? throw new InvalidDataException("The content has no BattleRouteConfig.");
    }
}
