namespace Kelto;

/// <summary>
/// The pictures and templates that many screens share. They are loaded once and then are at hand without waiting; before that, and where
/// there is none, the answer is null.
/// </summary>
public sealed partial class GameUISystem : Component
{
    static readonly string[] rarityPlates = ["UI_0013_17_00", "UI_0013_33_01", "UI_0013_33_01", "UI_0013_33_02", "UI_0013_33_03", "UI_0013_33_04"];

    static readonly string[] commonSprites =
    [
        .. rarityPlates, "UI_0013_01_09", "UI_0013_01_10", "UI_0031_01", "UI_0031_03",
        "UI_0001_040_01", "UI_0001_040_02", "UI_0001_040_03", "UI_0001_040_04", "UI_0001_040_05",
        "ch_soul_unuse", "ch_soul_used", "ch_soul_success", "ch_soul_gsuccess",
        "main_mail_btn_on", "main_mail_btn_off", "main_mail_title_on", "main_mail_title_off", "btn_a", "btn_a_gray", "btn_b",
        "UI_0025_01_01", "UI_0025_01_02", "UI_0025_02_01", "UI_0025_02_02", "UI_0025_04_01", "UI_0025_04_02", "UI_0025_07_01", "UI_0025_07_02",
        "UI_0025_30_01", "UI_0025_30_02", "UI_0025_14_01", "UI_0025_14_02", "UI_0025_28_01", "UI_0025_28_02",
        "party_list_btn_off", "party_list_btn_on", "recover_chframe_2", "recover_chframe_3", "recover_chframe_4", "recover_chframe_5",
        "UI_0017_000_01", "UI_0017_001_01", "UI_0017_002_01", "UI_0017_003_01", "UI_0017_004_01", "recover_frame",
        "UI_0018_001_02", "UI_0018_002_02", "UI_0018_003_02", "UI_0018_004_02", "UI_0018_001_01", "UI_0018_002_01", "UI_0018_003_01", "UI_0018_004_01", "party_empty",
    ];

    static readonly string[] commonTemplates =
    [
        "AccessorySlot", "CharacterSlot", "ItemSlot", "Slot", "InfoCost", "CostLine", "GPItem", "ItemBtnShop", "ShopTab", "Cost", "loginBonusItem",
    ];

    readonly Dictionary<string, Sprite?> sprites = [];
    readonly Dictionary<string, SceneObject?> templates = [];

    /// <summary>The icons of elements and weapons, which the login needs.</summary>
    public Task InitSprite_Login()
        => LoadSprites([.. Enum.GetValues<FiveElements>().Select(KeyOf), .. Enum.GetValues<WeaponType>().Select(KeyOf)]);

    /// <summary>Everything else. The tables of currencies and of experience must be there.</summary>
    public Task InitSprite() => Task.WhenAll(
        LoadSprites([.. commonSprites, .. CurrencyPreset.Instance.Datas.Select(row => row.icon), .. ExpTypePreset.Instance.Datas.Select(row => row.Icon)]),
        // Those of rooms that are still to be built are not there yet.
        Task.WhenAll(commonTemplates.Where(static name => Engine.Assets.Has<SceneObject>(name + ".prefab")).Select(async name
            => templates[name + ".prefab"] = await AddressableTools.LoadAssetAsync<SceneObject>(name + ".prefab", ReleaseMode.DontRelease))));

    public Sprite? GetWeaponTypeSprite(WeaponType i_weaponType) => GetCommonSprite(KeyOf(i_weaponType));

    public Sprite? GetFiveElementSprite(FiveElements i_element) => GetCommonSprite(KeyOf(i_element));

    /// <summary>The mark of a unit that is somewhere else.</summary>
    public Sprite? GetUsedStateSprite(bool bBlue) => GetCommonSprite(bBlue ? "UI_0013_01_10" : "UI_0013_01_09");

    /// <summary>What is behind a piece of furniture, with which one can do something or not.</summary>
    public Sprite? GetFurnitureBGSprite(bool bCanInteract) => GetCommonSprite(bCanInteract ? "UI_0031_03" : "UI_0031_01");

    public Sprite? GetItemSlotRarityBGSprite(int rarity) => GetCommonSprite(rarityPlates[Math.Clamp(rarity, 0, rarityPlates.Length - 1)]);

    public Sprite? GetAccessoryFEIconSprite(FiveElements fiveElements) => GetCommonSprite($"UI_0001_040_0{(int)fiveElements}");

    public Sprite? GetCurrencySprite(Currency i_currency) => GetCommonSprite(CurrencyPreset.Instance.Find((int)i_currency)?.icon);

    public Sprite? GetExpSprite(ExpType i_expType) => GetCommonSprite(ExpTypePreset.Instance.Find((int)i_expType)?.Icon);

    public Sprite? GetCommonSprite(string? i_address) => sprites.GetValueOrDefault(i_address ?? "");

    /// <summary>The sign of a reform, "UI_0025_01_02", or with "_off" behind it what it looks like while another is chosen.</summary>
    public Sprite? GetRefromSprite(string key) => GetCommonSprite(key.Replace("_02_off", "_01"));

    public Sprite? GetSpecialOfferSprite(ButtonState_Sprite key) => GetCommonSprite($"party_list_btn_{key}");

    public Sprite? GetSoulStoneOutLineSprite(string _key) => GetCommonSprite(_key);

    public Sprite? GetSoulSuccessSprite(string _key) => GetCommonSprite(_key);

    public Sprite? GetSpaRatitySprite(int key) => GetCommonSprite($"recover_chframe_{key}");

    /// <summary>A template by its name, "CharacterSlot".</summary>
    public SceneObject? GetSlotPrefab(string i_slotPrefabName) => GetCommonPrefab(i_slotPrefabName + ".prefab");

    /// <summary>A template by its key, "Cost.prefab".</summary>
    public SceneObject? GetCommonPrefab(string i_address) => templates.GetValueOrDefault(i_address);

    // Weapons that nobody carries as such share a sign.
    static string KeyOf(WeaponType type) => $"UI_0010_02_0{(type <= WeaponType.Magic ? (int)type : 0)}";

    static string KeyOf(FiveElements element) => $"UI_0010_01_0{(element == FiveElements.Null ? 6 : (int)element)}";

    Task LoadSprites(IEnumerable<string> keys) => Task.WhenAll(keys.Distinct().Where(key => key != "" && !sprites.ContainsKey(key))
        .Select(async key => sprites[key] = await AddressableTools.LoadAssetSpriteAsync(key, ReleaseMode.DontRelease)));
}
