/*
 * Checks how settings are saved, loaded, corrected and replaced by defaults. Load writes raw text
 * to the settings file and calls LoadUserConfig; the tests then compare Config, the stored text
 * and the engine values that loading sets.
 */
namespace Kelto.Tests;

public sealed class ConfigToolsTests : IDisposable
{
    readonly World world = new();

    /// <summary>
    /// Hides System.IO.File within this class, so that type has to be written with its namespace.
    /// </summary>
    static string File => Path.Combine(DataFolder.Path, "UserConfig");

    static string Stored => SafeFile.Read(File, text => text)!;

    static UserConfig Config => ConfigTools.UserConfig!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void SavedSettingsAreLoadedAgain()
    {
        Load("{}");
        Config.battleSpeed = 1.5f;
        (Config.optionSetting.qualityLevel, Config.optionSetting.qualityData.FPSLimitLevel) = (3, 0);
        ConfigTools.SaveUserConfig();

        Assert.StartsWith("""{"optionSetting":{"IsShakeEffect":true,""", Stored);
        Assert.Contains(""","FPSLimitLevel":0,"AntiAliasing":3,"FPSLimit":30},"MSAA":true,"isBGMLevelChange":true,"bgmLevel":0.8,""", Stored);
        Assert.EndsWith(""","battleSpeed":1.5,"isDragControl":true}""", Stored);

        // This value isn't saved, so the 1.5 found afterwards must come from the file.
        Config.battleSpeed = 9;
        ConfigTools.LoadUserConfig();
        Assert.Equal((1.5f, 30), (Config.battleSpeed, Config.optionSetting.qualityData.FPSLimit));
    }

    [Fact]
    public void MissingAndInvalidSettingsAreCorrected()
    {
        Load("""{"battleSpeed": 2, "optionSetting": {"qualityLevel": 12, "qualityData": {"FPSLimitLevel": 7, "AntiAliasing": -1, "ShadowLevel": 1}, "bgmLevel": null, "voiceLevel": 7}}""");

        var options = Config.optionSetting;
        // Numbers out of range are pulled back, such as qualityLevel 12 to 3 and voiceLevel 7 to
        // 1. Null and missing values get defaults, while valid ones such as battleSpeed 2 stay.
        Assert.Equal((2, true, 0.8f, 3), (Config.battleSpeed, Config.isDragControl, options.bgmLevel, options.qualityLevel));
        Assert.Equal((60, 0, true), (options.qualityData.FPSLimit, options.qualityData.AntiAliasing, options.qualityData.HDR));
        Assert.Equal((ShadowQuality.Hard, 1, 1), (Quality.Shadows, Quality.Samples, options.voiceLevel));

        Load("""{"optionSetting": {"qualityLevel": 0}}""");
        Assert.Equal((30, 1), (Loop.TargetFrameRate, Quality.TextureReduction));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"battleSpeed": 2, "optionSet""")]
    public void CorruptedSettingsFileIsBackedUpAndReplaced(string damaged)
    {
        Load(damaged);

        // The second damaged text contains a battleSpeed of 2, but nothing is taken from a file
        // that can't be parsed as a whole.
        Assert.Equal(1, Config.battleSpeed);
        Assert.Contains("\"qualityLevel\":2,", Stored);
        Assert.Equal(damaged, System.IO.File.ReadAllText(File + ".aside"));
    }

    [Fact]
    public void MissingRouteSettingsAreReplacedByDefaults()
    {
        world.Run(ConfigTools.LoadBattleRouteConfig);
        // The missing asset is reported once, and loading still ends with usable values.
        Assert.Contains("BattleRouteConfig.asset", Assert.Single(world.TakeErrors()));
        Assert.Equal((2, 75), (ConfigTools.BattleRouteConfig.poleWeaponConfig.closeRangeOccurDis, ConfigTools.BattleRouteConfig.BattleCameraConfig.maxAngle));
    }

    static void Load(string fileContent)
    {
        Directory.CreateDirectory(DataFolder.Path);
        System.IO.File.WriteAllText(File, fileContent);
        ConfigTools.LoadUserConfig();
    }
}
