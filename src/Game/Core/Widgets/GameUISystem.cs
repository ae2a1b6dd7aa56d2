using System.Reflection;

namespace Kelto;

/// <summary>
/// Sprites and templates that many screens share, and those that features list with <see cref="PreloadAttribute"/>. They are loaded once.
/// After that, screens get them without waiting. The result is null if the asset is not loaded yet or does not exist.
/// </summary>
public sealed partial class GameUISystem : Component
{
    static readonly string[] rarityPlates = ["UI_0013_17_00", "UI_0013_33_01", "UI_0013_33_01", "UI_0013_33_02", "UI_0013_33_03", "UI_0013_33_04"];

    static readonly string[] commonSprites =
        [.. rarityPlates, "UI_0001_040_01", "UI_0001_040_02", "UI_0001_040_03", "UI_0001_040_04", "UI_0001_040_05", "btn_a", "btn_a_gray", "btn_b"];

    /// <summary>
    /// Colors of the light effects around a unit, in the order of the unit's element in <see cref="FiveElements"/>. The first one, white, is for units without
    /// an element.
    /// </summary>
    static readonly Color[] lights =
        [Color.White, Color.Parse("#ffe28c"), Color.Parse("#9cecaa"), Color.Parse("#f7be6a"), Color.Parse("#86d0ff"), Color.Parse("#ff8a66")];

    readonly Dictionary<string, Sprite?> sprites = [];
    readonly Dictionary<string, SceneObject?> templates = [];
    Task? remainingAssets;

    /// <summary>Loads the icons of elements and weapons, which the login needs.</summary>
    public Task InitSprite_Login()
        => LoadSprites([.. Enum.GetValues<FiveElements>().Select(KeyOf), .. Enum.GetValues<WeaponType>().Select(KeyOf)]);

    /// <summary>
    /// Loads all sprites and templates that the login does not need, once. The tables of currencies and of experience types must be loaded before.
    /// </summary>
    public Task InitSprite() => remainingAssets ??= LoadRemainingAssets();

    /// <summary>Reloads all sprites and templates after the content has changed.</summary>
    public Task Reload()
    {
        sprites.Clear();
        templates.Clear();
        remainingAssets = null;
        return Task.WhenAll(InitSprite_Login(), InitSprite());
    }

    public Sprite? GetWeaponTypeSprite(WeaponType i_weaponType) => GetCommonSprite(KeyOf(i_weaponType));

    public Sprite? GetFiveElementSprite(FiveElements i_element) => GetCommonSprite(KeyOf(i_element));

    /// <summary>Returns the color of the light effects around a unit with this element.</summary>
    public static Color LightOf(FiveElements element) => lights[(int)element];

    public Sprite? GetItemSlotRarityBGSprite(int rarity) => GetCommonSprite(rarityPlates[Math.Clamp(rarity, 0, rarityPlates.Length - 1)]);

    public Sprite? GetAccessoryFEIconSprite(FiveElements fiveElements) => GetCommonSprite($"UI_0001_040_0{(int)fiveElements}");

    public Sprite? GetCurrencySprite(Currency i_currency) => GetCommonSprite(CurrencyPreset.Instance.Find((int)i_currency)?.icon);

    public Sprite? GetExpSprite(ExpType i_expType) => GetCommonSprite(ExpTypePreset.Instance.Find((int)i_expType)?.Icon);

    public Sprite? GetCommonSprite(string? i_address) => sprites.GetValueOrDefault(i_address ?? "");

    /// <summary>Returns a template by its name without the file extension, such as "CharacterSlot"; null if it is not loaded.</summary>
    public SceneObject? GetSlotPrefab(string i_slotPrefabName) => GetCommonPrefab(i_slotPrefabName + ".prefab");

    /// <summary>Returns a template by its full key, such as "Cost.prefab"; null if it is not loaded.</summary>
    public SceneObject? GetCommonPrefab(string i_address) => templates.GetValueOrDefault(i_address);

    // All weapon types after Magic share one icon.
    static string KeyOf(WeaponType type) => $"UI_0010_02_0{(type <= WeaponType.Magic ? (int)type : 0)}";

    static string KeyOf(FiveElements element) => $"UI_0010_01_0{(element == FiveElements.Null ? 6 : (int)element)}";

    Task LoadRemainingAssets()
    {
        var marked = typeof(GameUISystem).Assembly.GetTypes().SelectMany(static type => type.GetCustomAttribute<PreloadAttribute>()?.Keys ?? []).ToList();
        var (prefabs, pictures) = (marked.Where(static key => key.EndsWith(".prefab")), marked.Where(static key => !key.EndsWith(".prefab")));
        var currencies = CurrencyPreset.Instance.Datas.Select(static row => row.icon);
        var experience = ExpTypePreset.Instance.Datas.Select(static row => row.Icon);
        return Task.WhenAll(LoadSprites([.. commonSprites, .. pictures, .. currencies, .. experience]), LoadTemplates(prefabs));
    }

    Task LoadTemplates(IEnumerable<string> keys) => Task.WhenAll(keys
        .Select(async key => templates[key] = await AddressableTools.LoadAssetAsync<SceneObject>(key, ReleaseMode.DontRelease, i_isPacked: true)));

    Task LoadSprites(IEnumerable<string> keys) => Task.WhenAll(keys.Distinct().Where(key => key != "" && !sprites.ContainsKey(key))
        .Select(async key => sprites[key] = await AddressableTools.LoadAssetAsync<Sprite>(key, ReleaseMode.DontRelease, i_isPacked: true)));
}
