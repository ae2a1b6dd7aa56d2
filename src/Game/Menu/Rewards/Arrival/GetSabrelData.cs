namespace Kelto;

/// <summary>A unit who is to be revealed, and what shows her.</summary>
public sealed class GetSabrelData(SabrelPreset preset)
{
    static readonly string[] skies = ["come_jade", "come_jade", "come_jade", "come_blue", "come_violet", "come_gold"];

    public readonly SabrelPreset preset = preset;
    public readonly TalkLineBase TalkLine = new();
    Task? loading;

    public FiveElements Element { get; } = Enum.TryParse<FiveElements>(preset.fiveElements, out var element) ? element : FiveElements.Null;

    /// <summary>How she comes for the first time; null where she is simply there.</summary>
    public SceneObject? CameraPeepEffectPrefab { get; private set; }

    /// <summary>What lies behind her, and the wind of her element before and behind her.</summary>
    public Sprite? Sky { get; private set; }

    public Sprite? Moon { get; private set; }

    public Sprite? WindBehind { get; private set; }

    public Sprite? WindBefore { get; private set; }

    /// <summary>The picture of the evening on which somebody of a rarity comes.</summary>
    public static string SkyOf(int rarity) => skies[Math.Clamp(rarity, 0, skies.Length - 1)];

    /// <summary>Fetches it, once. What cannot be had is left out.</summary>
    public Task Load() => loading ??= Fetch();

    async Task Fetch()
    {
        await AddressableTools.DownloadLabelsAsync(AddressableTools.LabelOf(preset.cg), AddressableTools.LoadUIType.Null);
        TalkLine.LoadCharacterLinePlot(preset.ID, TalkLineScene.Get, TalkLineState.Null, TalkLineRelationShip.General);
        var voice = TalkLine.LoadVoice(0);
        var gate = AddressableTools.LoadAssetAsync<SceneObject>(preset.firstTimePerformance);
        var element = Element.ToString().ToLowerInvariant();
        Sprite?[] pictures = await Task.WhenAll(new[] { SkyOf(preset.rarity), $"moon_{preset.rarity}", $"omen_{element}_far", $"omen_{element}_near" }
            .Select(static key => AddressableTools.LoadAssetSpriteAsync(key)));
        (Sky, Moon, WindBehind, WindBefore) = (pictures[0], pictures[1], pictures[2], pictures[3]);
        CameraPeepEffectPrefab = await gate;
        await voice;
    }
}
