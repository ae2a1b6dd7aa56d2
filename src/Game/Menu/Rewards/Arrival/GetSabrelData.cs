namespace Kelto;

/// <summary>A unit to be presented, with the assets of its presentation.</summary>
public sealed class GetSabrelData(SabrelPreset preset)
{
    static readonly string[] skies = ["come_jade", "come_jade", "come_jade", "come_blue", "come_violet", "come_gold"];

    public readonly SabrelPreset preset = preset;
    public readonly TalkLineBase TalkLine = new();
    Task? loading;

    public FiveElements Element { get; } = Enum.TryParse<FiveElements>(preset.fiveElements, out var element) ? element : FiveElements.Null;

    /// <summary>Template of the gate through which a new unit appears; null if the unit appears without a gate.</summary>
    public SceneObject? CameraPeepEffectPrefab { get; private set; }

    /// <summary>Pictures around the unit: the sky, the moon, and the wind of the unit's element behind and in front of it.</summary>
    public Sprite? Sky { get; private set; }

    public Sprite? Moon { get; private set; }

    public Sprite? WindBehind { get; private set; }

    public Sprite? WindInFront { get; private set; }

    /// <summary>Returns the asset key of the sky for a rarity.</summary>
    public static string GetSkyKey(int rarity) => skies[Math.Clamp(rarity, 0, skies.Length - 1)];

    /// <summary>Loads the assets once. Assets that are unavailable stay null.</summary>
    public Task Load() => loading ??= Fetch();

    async Task Fetch()
    {
        await AddressableTools.DownloadLabelsAsync(AddressableTools.LabelOf(preset.cg), AddressableTools.LoadUIType.Null);
        TalkLine.LoadCharacterLinePlot(preset.ID, TalkLineScene.Get, TalkLineState.Null, TalkLineRelationShip.General);
        var voice = TalkLine.LoadVoice(0);
        var gate = AddressableTools.LoadAssetAsync<SceneObject>(preset.firstTimePerformance);
        var element = Element.ToString().ToLowerInvariant();
        Sprite?[] pictures = await Task.WhenAll(new[] { GetSkyKey(preset.rarity), $"moon_{preset.rarity}", $"omen_{element}_far", $"omen_{element}_near" }
            .Select(static key => AddressableTools.LoadAssetSpriteAsync(key)));
        (Sky, Moon, WindBehind, WindInFront) = (pictures[0], pictures[1], pictures[2], pictures[3]);
        CameraPeepEffectPrefab = await gate;
        await voice;
    }
}
