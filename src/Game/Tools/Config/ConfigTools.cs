using Newtonsoft.Json;

namespace Kelto;

/// <summary>The player's settings on this device, and the settings in the content.</summary>
public static class ConfigTools
{
    static ConfigTools() => Loop.Restarted += static () => (UserConfig, GameConfig) = (null, null);

    /// <summary>The player's settings; null before <see cref="LoadUserConfig"/>.</summary>
    public static UserConfig? UserConfig { get; private set; }

    /// <summary>The settings in the content; null before <see cref="LoadGameConfig"/>.</summary>
    public static GameConfig? GameConfig { get; private set; }

    static string UserConfigPath => Path.Combine(DataFolder.Path, ConstData.USER_CONFIG);

    /// <summary>Loads the player's settings. Unsaved changes are lost. If the file is missing or corrupted, the defaults are used and saved.</summary>
    public static void LoadUserConfig()
    {
        if (UserConfig is not null && !IsUserConfig()) return;
        var stored = SafeFile.ReadOrSetAside(UserConfigPath, Parse);
        UserConfig = stored ?? new UserConfig();
        UserConfig.optionSetting.ApplyQuality();
        if (stored is null) SaveUserConfig();
    }

    public static void SaveUserConfig()
    {
        if (UserConfig is null) return;
        try
        {
            SafeFile.Write(UserConfigPath, JsonConvert.SerializeObject(UserConfig));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings could not be saved in {UserConfigPath}: {exception.Message}");
        }
    }

    public static bool IsUserConfig() => File.Exists(UserConfigPath);

    /// <summary>Deletes the file with the player's settings. The settings in memory stay.</summary>
    public static void DeleteUserConfig() => SafeFile.Delete(UserConfigPath);

    public static async Task LoadGameConfig()
        => GameConfig = await AddressableTools.LoadAssetAsync<GameConfig>("GameConfig.asset", ReleaseMode.DontRelease, i_isPacked: true)
            ?? throw new InvalidDataException("GameConfig.asset is missing in the content. Bake the content again.");

    static UserConfig Parse(string text)
    {
        var config = JsonConvert.DeserializeObject<UserConfig>(text, TableReader.Settings) ?? throw new InvalidDataException("The file is empty.");
        config.optionSetting.Clamp();
        return config;
    }
}
