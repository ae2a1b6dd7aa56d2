namespace Kelto;

public static class RouteConfigs
{
    static BattleRouteConfig? config;

    static RouteConfigs() => Loop.Restarted += static () => config = null;

    extension(ConfigTools)
    {
        /// <summary>Settings for movement in battle. Throws an exception if <see cref="LoadBattleRouteConfig"/> has not ended yet.</summary>
        public static BattleRouteConfig BattleRouteConfig => config ?? throw new InvalidOperationException("BattleRouteConfig has not been loaded.");

        /// <summary>Loads the settings. If they are missing or damaged, battles use the default values.</summary>
        public static async Task LoadBattleRouteConfig()
        {
            const string key = "BattleRouteConfig.asset";
            var loaded = await AddressableTools.LoadAssetAsync<BattleRouteConfig>(key, ReleaseMode.DontRelease);
            if (loaded is null) Log.Error($"{key} cannot be loaded. Battles use default values instead.");
            config = loaded ?? new BattleRouteConfig();
        }
    }
}
