namespace Kelto.MainScene;

/// <summary>Result card of an accessory that the player has just drawn.</summary>
public sealed class GachaSeikoResultItem : Component
{
    const int Rare = 4;
    const float AppearSeconds = 0.2f, DegreesPerSecond = 6;

    [Authored] public Image rarityImage = null!;
    [Authored("Card")] public Image cardImage = null!;
    [Authored("Lock")] public Image lockImage = null!;
    [Authored("FiveElement")] public Image fiveElementIcon = null!;
    [Authored("Level")] public Text levelText = null!;
    [Authored("NameBG/Text")] public Text nameText = null!;
    [Authored] public SceneObject[] stars = null!;

    /// <summary>Light behind accessories with four or five stars, and its sprite for each of the two.</summary>
    [Authored] public Image light = null!;
    [Authored] public Sprite rareLight = null!, rarestLight = null!;
    [Authored] public AudioClip sound = null!;

    public AccessoryPreset? preset;

    public async Task UpdateAllState(int PresetID)
    {
        preset = AccessoryPreset.Instance.Find(PresetID);
        await SetAccessoryImage(PresetID);
        SetLevel(0);
        SetName(preset?.name ?? "");
    }

    /// <param name="presetID">ID in <c>AccessoryPreset</c>; 0 shows an empty card.</param>
    public async Task SetAccessoryImage(int presetID)
    {
        if (presetID == 0)
        {
            cardImage.Sprite = await AddressableTools.LoadAssetSpriteAsync("UI_0013_17_00");
            return;
        }
        var pictures = GameManager.GetInstance()!.UISystem;
        var row = AccessoryPreset.Instance.DictID[presetID];
        fiveElementIcon.Sprite = pictures.GetAccessoryFEIconSprite(row.fiveElements);
        rarityImage.Sprite = pictures.GetItemSlotRarityBGSprite(row.rarity);
        light.Sprite = row.rarity > Rare ? rarestLight : rareLight;
        foreach (var (i, star) in stars.Index()) star.ActiveSelf = i < row.rarity;
        cardImage.Sprite = await AccessoryPreset.Instance.GetIconSprite(presetID);
    }

    /// <param name="level">Level as stored, counted from 0. The card shows it counted from 1.</param>
    public void SetLevel(int level) => levelText.Value = $"{Tools.GetSystemText(SystemText.Level)}{level + 1}";

    public void SetName(string name) => nameText.Value = StorageTools.Shorten(name);

    public void Hide() => Object.ActiveSelf = light.Object.ActiveSelf = false;

    /// <param name="number">Index of the card, counted from 0. Each further card plays its sound more quietly.</param>
    public void Appear(int number)
    {
        Object.ActiveSelf = true;
        light.Object.ActiveSelf = preset?.rarity >= Rare;
        var size = Transform.LocalScale;
        Transform.LocalScale = size * 0.7f;
        Transform.ScaleTo(size, AppearSeconds).With(Ease.OutBack);
        AudioController.Instance?.PlaySE(new AudioSetting { clip = sound, volumeCorrectionRatio = 1f / (1 + number) });
    }

    protected override void OnUpdate() => light.Transform.LocalAngles += new Vector3(0, 0, DegreesPerSecond * Clock.Delta);
}
